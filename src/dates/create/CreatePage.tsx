import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { draftMessageText, validateDraft } from '../../social/dates/dateDraft';
import { dateBillLabel, dateTitleLabel } from '../../social/dates/dateLabels';
import { useFeedbackAlert } from '../../ui/confirm/useFeedbackAlert';
import { FooterHint, FormButtons } from '../page/buttons';
import { useDateTones } from '../page/DateText';
import { PageLayout } from '../page/PageLayout';
import { useDatesPage } from '../page/pageContext';
import { Badge, Card, Heading, Note, Txt } from '../page/pieces';
import { Row } from '../page/surfaces';
import { DatePlacePicker } from '../place/DatePlacePicker';
import { createCopy as copy, similarCopy } from './createCopy';
import { DatesCreateForm } from './DatesCreateForm';
import { DatesSimilarContent, SummaryLink } from './DatesSimilarContent';
import { hasPoint, isQuotaFull } from './draftChoices';
import { Caption } from './formPieces';
import { DateTimeRangePicker } from './time/DateTimeRangePicker';

/** The form of a new date, or the summary of one that is made from a cancelled date. */
export function CreatePage() {
  const { model, shown, isLao, pick, go, onAction, publish: send, ...state } = useDatesPage();
  const { draft, updateDraft, draftError } = state;
  const { warningSoft } = useDateTones();
  const { action } = useTheme().colors.semantic.stitchDatesForm;
  const feedback = useFeedbackAlert();
  const isSummary = shown === 'similarSummary';
  const isSimilar = Boolean(draft.sourceCancelledDateId);
  const choosePlace = () => go('placePicker');
  const viewMyDates = () => go('myDates');

  function showDraftError(fault: string): void {
    const message = draftMessageText(fault, isLao);
    state.setDraftError(message);
    feedback.error(pick(copy.checkDraft), message);
  }

  function publish() {
    const fault = validateDraft(draft);
    return fault ? showDraftError(fault) : send(draft);
  }

  const footer = (
    <>
      <FormButtons
        primary={{
          title: pick(isSimilar ? copy.publishSimilar : copy.publish),
          icon: isSimilar ? undefined : 'favorite',
          background: isSummary ? action : undefined,
          // Also for a date that another visit to this page has sent.
          loading: !onAction,
          onPress: publish,
        }}
        secondary={
          isSummary && isQuotaFull(model.level)
            ? { title: pick(copy.myDates), onPress: viewMyDates }
            : undefined
        }
      />
      {!isSummary && (
        <FooterHint icon="shield_lock" tone="positive" text={pick(copy.publicIsSafer)} />
      )}
    </>
  );
  return (
    <PageLayout footer={footer}>
      {hasPoint(draft) && <DraftMap />}
      {isSummary ? (
        <DatesSimilarContent
          draft={draft}
          level={model.level}
          onChoosePlace={choosePlace}
          onEdit={() => state.setSimilarForm(true)}
          timePicker={
            <DateTimeRangePicker
              similar
              hideLabel
              value={draft.timeText}
              onChange={(timeText) => updateDraft({ timeText })}
            />
          }
        />
      ) : (
        <>
          {isSimilar && <SimilarHead />}
          <DatesCreateForm
            publishing
            draft={draft}
            onChange={updateDraft}
            onChoosePlace={choosePlace}
            onViewMyDates={viewMyDates}
            level={model.level}
            viewer={model.viewer}
          />
        </>
      )}
      {draftError && (
        <Note title={pick(copy.checkDraft)} body={draftError} background={warningSoft} />
      )}
    </PageLayout>
  );
}

function DraftMap() {
  const { draft } = useDatesPage();
  return (
    <View testID="dates-draft-map" style={styles.map}>
      <DatePlacePicker
        readOnly
        latitude={draft.venueLatitude}
        longitude={draft.venueLongitude}
        placeName={draft.venue}
        showNavigation={false}
        height={180}
        onPick={() => {}}
      />
      {draft.venue !== '' && (
        <Txt size={14} weight={700}>
          {draft.venue}
        </Txt>
      )}
    </View>
  );
}

function SimilarHead() {
  const { draft, isLao, pick, setSimilarForm } = useDatesPage();
  const facts = [draft.format, draft.venue, dateBillLabel(draft.bill, isLao)];
  return (
    <View>
      <Card>
        <Row wrap>
          <Badge emphasis text={pick(similarCopy.newDate)} />
          <Caption>{pick(similarCopy.staysCancelled)}</Caption>
        </Row>
        <Heading>{dateTitleLabel(draft.activity, isLao)}</Heading>
        <Txt tone="secondaryText">{facts.filter(Boolean).join(' · ')}</Txt>
      </Card>
      <SummaryLink label={pick(similarCopy.toSummary)} onPress={() => setSimilarForm(false)} />
    </View>
  );
}

const styles = StyleSheet.create({ map: { gap: 4 } });
