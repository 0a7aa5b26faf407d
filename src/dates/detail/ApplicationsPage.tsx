import { StyleSheet, View } from 'react-native';
import { onServerClock } from '../../core/http/serverClock';
import { dateConditionLabel, genderLabel } from '../../social/dates/dateLabels';
import type { DateApplication } from '../../social/dates/dateRecords';
import { AppButton } from '../../ui';
import { DatesConfirmationNotice } from '../page/confirmationNotices';
import { useDateTones } from '../page/DateText';
import { PageLayout } from '../page/PageLayout';
import { type DatePageProps, useDatesPage } from '../page/pageContext';
import { ageRange, hasMapPoint, personLine } from '../page/pageRules';
import { Card, Heading, LoadingCard, Note, Txt } from '../page/pieces';
import { Glyph, Pill, Row } from '../page/surfaces';
import { DatesApplicantCard, DatesApplicationsOverview } from './applicationCards';
import { APPLICATION_STATUS_TAGS, applicationsCopy as copy, detailCopy } from './detailCopy';
import { applicationFits, reviewState } from './detailRules';

/** Where a host chooses whom to meet. */
export function ApplicationsPage({ date }: DatePageProps) {
  const { model, now, pick, text } = useDatesPage();
  const { accepting, choosing, status } = reviewState(date, model, onServerClock(now));
  const [first, second] = model.applications;
  const who = (!second && first?.person.name) || '申请方';
  const isUnconfirmed = date.status === 'open' || date.status === 'awaiting_confirm';
  return (
    <PageLayout>
      {!hasMapPoint(date) && <Note title={pick(copy.old)} body={pick(copy.oldBody)} />}
      <DatesApplicationsOverview
        status={pick(status)}
        title={pick(choosing ? copy.choose : copy.review)}
        format={date.format}
      />
      <Applications date={date} accepting={accepting} />
      {isUnconfirmed && (
        <Row style={styles.closing}>
          <Glyph name="info" size={16} tone="tertiaryText" />
          <Txt size={12} lineHeight={18} tone="tertiaryText">
            {text(
              `接受申请后，${who}仍需最终确认；此时不会直接形成约会承诺。`,
              'ຫຼັງຮັບຄຳຂໍ ຜູ້ສະໝັກຍັງຕ້ອງຢືນຢັນຂັ້ນສຸດທ້າຍ; ຕອນນີ້ຍັງບໍ່ເປັນຄຳໝັ້ນນັດ.',
            )}
          </Txt>
        </Row>
      )}
    </PageLayout>
  );
}

interface ApplicationsProps extends DatePageProps {
  readonly accepting: boolean;
}

function Applications(props: ApplicationsProps) {
  const { model, pick } = useDatesPage();
  if (model.applicationsLoading) {
    return <LoadingCard label={pick(copy.loading)} animating={model.applicationsFetching} />;
  }
  const failure = model.applicationsError && (
    <Card>
      <Heading size={18}>{pick(copy.failed)}</Heading>
      <Txt tone="secondaryText">{pick(copy.failedBody)}</Txt>
    </Card>
  );
  if (model.applications.length === 0) {
    return failure || <Note title={pick(copy.empty)} body={pick(copy.emptyBody)} />;
  }
  return (
    <>
      {failure}
      {model.applications.map((application) => (
        <Application key={application.id} {...props} application={application} />
      ))}
    </>
  );
}

function Application(props: ApplicationsProps & { readonly application: DateApplication }) {
  const { date, accepting, application } = props;
  const { isLao, pick, text, onAction } = useDatesPage();
  const { track } = useDateTones();
  const { id, status, person, guest } = application;
  const { completed, noShows } = person;
  const fits = applicationFits(date, application);
  const condition = `${dateConditionLabel(date, isLao)} ${ageRange(date, isLao)}`;
  return (
    <DatesApplicantCard
      id={id}
      name={person.name}
      personLabel={personLine(person, isLao)}
      reliability={
        completed === undefined || noShows === undefined
          ? undefined
          : text(
              `已完成 ${completed} 次 · 爽约 ${noShows} 次`,
              `ສຳເລັດ ${completed} ຄັ້ງ · ຜິດນັດ ${noShows} ຄັ້ງ`,
            )
      }
    >
      {guest && (
        <Txt>
          {text(
            `同行朋友：${genderLabel(guest.gender)} · ${guest.age}岁`,
            personLine({ ...guest, name: 'ໝູ່ຮ່ວມທາງ' }, true),
          )}
        </Txt>
      )}
      {status === 'accepted' && date.status === 'awaiting_confirm' && (
        <DatesConfirmationNotice value={application} timeZone={date.timeZone} />
      )}
      {status === 'confirm_expired' && <Txt weight={700}>{pick(copy.timedOut)}</Txt>}
      <Row wrap>
        <Pill tone={status === 'confirmed' ? 'positive' : 'neutral'}>
          {pick(APPLICATION_STATUS_TAGS.get(status) ?? [status ?? '', status ?? ''])}
        </Pill>
        <Pill tone={fits ? 'action' : 'warning'} icon={fits ? 'favorite' : undefined}>
          {`${pick(fits ? copy.fits : copy.toCheck)}：${condition}`}
        </Pill>
      </Row>
      <Row wrap>
        <View style={styles.button}>
          <AppButton
            variant="secondary"
            title={pick(detailCopy.conversation)}
            disabled={!onAction}
            onPress={() => onAction?.('openConversation', { applicationId: id })}
            style={{ backgroundColor: track }}
          />
        </View>
        {accepting && status === 'applied' && (
          <View style={styles.button}>
            <AppButton
              context="dating"
              testID={`dates-applications-accept-${id}`}
              title={pick(copy.accept)}
              disabled={!onAction}
              onPress={() => onAction?.('accept', { applicationId: id })}
            />
          </View>
        )}
      </Row>
    </DatesApplicantCard>
  );
}

const styles = StyleSheet.create({
  closing: { paddingHorizontal: 4 },
  /** Side by side while both labels fit, else one above the other. */
  button: { flexGrow: 1, maxWidth: '100%' },
});
