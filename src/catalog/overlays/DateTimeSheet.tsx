/*
 * Edits a draft of a day and a time on four small pages inside one form sheet. The pages share the
 * draft, and each change replaces one half of it and carries the other along. The page name picks
 * what is drawn and, through PARENT, where back leads. Nothing reaches the saved values until the
 * form is submitted, which works on the whole draft whichever page is showing.
 */
import type { ReactNode } from 'react';
import { formatLongDay } from '../../core/i18n/formatDate';
import { useText } from '../../core/i18n/useText';
import { AppButton, AppText } from '../../ui';
import { FormSheet } from '../../ui/feedback';
import { ChoiceRow } from '../../ui/overlays/ChoiceRow';
import { EdgeToEdge } from '../common/EdgeToEdge';
import { useDraft } from '../common/useDraft';
import { DateWheels } from '../pickers/DateWheels';
import { type DateString, daysFrom, noonOf, timeText } from '../pickers/dates';
import { StepBackButton } from '../pickers/StepBackButton';
import { TimeWheels } from '../pickers/TimeWheels';
import type { OverlaySheetProps } from './overlaySheet';
import { isSame } from './sampleValues';

/**
 * PARENT and the table of pages are both keyed by this type, so a new page does not compile until
 * it has a way back and something to draw.
 */
type Page = 'main' | 'day' | 'other' | 'time';

/** Where "back" leads; from the first page it leaves the sheet. */
const PARENT: Readonly<Record<Page, Page | null>> = {
  main: null,
  day: 'main',
  other: 'day',
  time: 'main',
};

interface DateTimeSheetProps extends OverlaySheetProps {
  /**
   * The page takes this date once when it mounts, so the list of days and the range of years stay
   * put while the sheet is in use.
   */
  today: Date;
}

/** A sheet with pages of its own: a day from a short list or from wheels, and a time. */
export function DateTimeSheet({
  open,
  saved,
  save,
  close,
  returnFocusRef,
  today,
}: DateTimeSheetProps) {
  const { text, lang } = useText();
  const visible = open === 'date';
  // The draft and the page name are both tied to visible; the draft starts from the saved moment
  // and the page from the main one.
  const [moment, setMoment] = useDraft(visible, saved.moment);
  const [page, setPage] = useDraft<Page>(visible, 'main');
  const { day, time } = moment;
  const longDay = (value: DateString) => formatLongDay(noonOf(value), lang);
  // Serves both the sheet's own back and the button in its content, so the two cannot disagree.
  // From the wheels it takes three steps to leave: other to day, day to main, and main closes the
  // sheet.
  const goBack = () => {
    const parent = PARENT[page];
    if (parent) setPage(parent);
    else close();
  };

  // Functions rather than elements, so only the current page is built, and it gets the pending
  // state of the form to disable its controls during a save.
  const pages: Record<Page, (disabled: boolean) => ReactNode> = {
    main: (disabled) => (
      <>
        <AppButton
          variant="secondary"
          title={`${text('日期', 'ວັນທີ')} · ${longDay(day)}`}
          disabled={disabled}
          onPress={() => setPage('day')}
          testID="overlay-date-select-day"
        />
        <AppButton
          variant="secondary"
          title={`${text('时间', 'ເວລາ')} · ${timeText(time)}`}
          disabled={disabled}
          onPress={() => setPage('time')}
          testID="overlay-date-select-time"
        />
      </>
    ),
    // A day picked with the wheels may lie outside these seven, and then no row is checked.
    day: (disabled) => (
      <>
        <EdgeToEdge role="radiogroup">
          {daysFrom(today, 7).map((choice, index) => (
            <ChoiceRow
              key={choice}
              title={longDay(choice)}
              checked={choice === day}
              disabled={disabled}
              onPress={() => {
                // Choosing a row finishes this step, so the draft changes and the main page
                // returns in one press.
                setMoment({ day: choice, time });
                setPage('main');
              }}
              testID={`overlay-date-day-${index}`}
            />
          ))}
        </EdgeToEdge>
        <AppButton
          variant="text"
          title={text('选择其他日期', 'ເລືອກວັນທີອື່ນ')}
          disabled={disabled}
          onPress={() => setPage('other')}
          testID="overlay-date-other"
        />
      </>
    ),
    // The wheels report while they are being turned, so this page stays open and repeats the day
    // in words below them. In 2030 the years would run from 2029 to 2040.
    other: (disabled) => (
      <>
        <DateWheels
          value={day}
          onChange={(value) => setMoment({ day: value, time })}
          minimumYear={today.getFullYear() - 1}
          maximumYear={today.getFullYear() + 10}
          disabled={disabled}
          testID="overlay-date"
        />
        <AppText>{longDay(day)}</AppText>
      </>
    ),
    time: (disabled) => (
      <TimeWheels
        value={time}
        onChange={(value) => setMoment({ day, time: value })}
        disabled={disabled}
        testID="overlay-time"
      />
    ),
  };
  return (
    <FormSheet
      visible={visible}
      kind="range"
      title={text('日期与时间', 'ວັນທີ ແລະ ເວລາ')}
      submitLabel={text('完成', 'ສຳເລັດ')}
      returnFocusRef={returnFocusRef}
      onBack={goBack}
      onClose={close}
      onSubmit={() => (isSame(moment, saved.moment) ? undefined : save({ moment }))}
      testID="overlay-date"
    >
      {(pending) => (
        <>
          {page !== 'main' && (
            <StepBackButton
              key={page}
              title={
                page === 'other'
                  ? text('返回日期选择', 'ກັບໄປເລືອກວັນທີ')
                  : text('返回日期与时间', 'ກັບໄປວັນທີ ແລະ ເວລາ')
              }
              disabled={pending}
              onPress={goBack}
              testID="overlay-date-back"
            />
          )}
          {pages[page](pending)}
        </>
      )}
    </FormSheet>
  );
}
