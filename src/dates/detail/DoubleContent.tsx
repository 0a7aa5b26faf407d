import Pencil from 'lucide-react-native/icons/pencil';
import { StyleSheet } from 'react-native';
import type { Texts } from '../../core/i18n/useText';
import { dateConditionLabel } from '../../social/dates/dateLabels';
import type { DateGuest } from '../../social/dates/dateRecords';
import { AppPressable } from '../../ui';
import { SecondaryButton } from '../page/buttons';
import { useDateTones } from '../page/DateText';
import { type DatePageProps, useDatesPage } from '../page/pageContext';
import { ageRange, genderWord, personLine } from '../page/pageRules';
import { Card, Choice, Field, StatusRow, Txt } from '../page/pieces';
import { Glyph, Hairline, Row } from '../page/surfaces';
import { DatesDoubleOverview } from './DatesDoubleOverview';
import { friendCopy as copy } from './detailCopy';
import { fitsAges, pairFits, savedFriend, validFriend } from './detailRules';

const friendLine = (friend: DateGuest, { isLao, pick }: Texts) =>
  personLine({ ...friend, name: pick(copy.friend) }, isLao) + pick(copy.declared);

/** A 2v2 date and, for anybody but its host, the friend whom they would bring. */
export function DoubleContent({ date }: DatePageProps) {
  const page = useDatesPage();
  const { model, isLao, pick } = page;
  return (
    <>
      <DatesDoubleOverview
        date={date}
        hostLine={personLine(date.host, isLao)}
        guestLine={date.hostGuest ? friendLine(date.hostGuest, page) : pick(copy.undeclared)}
      />
      <Txt size={14} weight={700}>
        {pick(copy.bothAged) + ageRange(date, isLao)}
      </Txt>
      {!model.viewerIsHost && <FriendCard date={date} />}
    </>
  );
}

const WARNING = <Glyph name="info" size={20} tone="warning" />;

function FriendCard({ date }: DatePageProps) {
  const page = useDatesPage();
  const { model, guestEntry, editGuest, isLao, pick, text } = page;
  const { track, secondaryText } = useDateTones();
  const { applicant } = model;
  const friend = savedFriend(guestEntry);
  const hasApplied = Boolean(date.applicationStatus);
  const condition = dateConditionLabel(date, isLao);
  return (
    <Card testID="dates-friend-card">
      {applicant ? (
        <StatusRow
          icon={
            fitsAges(date, applicant.age) ? (
              <Glyph name="check" size={20} tone="positive" />
            ) : (
              WARNING
            )
          }
        >
          {pick(copy.account) + personLine(applicant, isLao)}
        </StatusRow>
      ) : (
        <Txt size={14}>{pick(copy.noProfile)}</Txt>
      )}
      {friend && (
        <Row spread>
          <StatusRow icon={<Glyph name="shield" size={20} tone="positive" />}>
            {friendLine(friend, page)}
          </StatusRow>
          {!hasApplied && (
            <AppPressable
              role="button"
              aria-label={pick(copy.edit)}
              onPress={() => editGuest({})}
              style={[styles.edit, { backgroundColor: track }]}
            >
              <Pencil size={18} color={secondaryText} />
            </AppPressable>
          )}
        </Row>
      )}
      {!friend && (hasApplied ? <Txt size={14}>{pick(copy.asApplied)}</Txt> : <FriendEditor />)}
      {friend &&
        applicant &&
        !hasApplied &&
        (pairFits(date, applicant, friend) ? (
          <StatusRow icon={<Glyph name="check_circle" size={20} tone="positive" />}>
            {text(`性别组合“${condition}”符合 · 可申请`, `ເພດກົງຕາມ “${condition}” · ສະໝັກໄດ້`)}
          </StatusRow>
        ) : (
          <StatusRow icon={WARNING}>{pick(copy.misfit)}</StatusRow>
        ))}
      <Hairline />
      <Txt size={12} lineHeight={18} tone="tertiaryText">
        {pick(copy.notJudged)}
      </Txt>
    </Card>
  );
}

function FriendEditor() {
  const { guestEntry, editGuest, isLao, pick } = useDatesPage();
  return (
    <>
      <Txt size={14} weight={700}>
        {pick(copy.yourFriend)}
      </Txt>
      <Row wrap>
        {(['male', 'female'] as const).map((gender) => (
          <Choice
            key={gender}
            label={genderWord(gender, isLao)}
            selected={guestEntry.gender === gender}
            onPress={() => editGuest({ gender })}
          />
        ))}
      </Row>
      <Field
        label={pick(copy.age)}
        placeholder={pick(copy.adult)}
        keyboardType="numeric"
        value={guestEntry.ageText}
        onChange={(ageText) => editGuest({ ageText })}
      />
      <SecondaryButton
        title={pick(copy.save)}
        disabled={!validFriend(guestEntry)}
        onPress={() => editGuest({ editing: false })}
      />
    </>
  );
}

const styles = StyleSheet.create({
  edit: { width: 48, height: 48, borderRadius: 24, alignItems: 'center', justifyContent: 'center' },
});
