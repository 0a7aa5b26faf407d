/*
 * Shows rows for dates, a time and a range, and opens a sheet for the one that is pressed. `open`
 * names the sheet in view, and the chosen values live here, so the rows and the sheets read the
 * same state. The date sheet writes straight into `dates`, the time sheet works on a draft until
 * it is done, and the range sheet keeps its own draft and hands back a whole filter. Each sheet is
 * given the row that opened it as the place to return focus to.
 */
import { useRef, useState } from 'react';
import type { View } from 'react-native';
import { formatLongDay } from '../../core/i18n/formatDate';
import { useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { AppButton, AppLayoutSection, AppListItem, AppStack, AppText } from '../../ui';
import { BottomSheet } from '../../ui/feedback';
import { Note } from '../common/Note';
import { useDraft } from '../common/useDraft';
import { DateWheels } from '../pickers/DateWheels';
import {
  type DateString,
  dateString,
  daysFrom,
  noonOf,
  type TimeOfDay,
  timeText,
} from '../pickers/dates';
import { FormList } from '../pickers/FormList';
import { TimeWheels } from '../pickers/TimeWheels';
import { type RangeFilter, RangeSheet } from './RangeSheet';

/**
 * The two dates that share one sheet. The names are also keys of `dates` and `rows`, so another
 * purpose needs an entry in both.
 */
type Purpose = 'date' | 'birthday';

/**
 * Three ways for a sheet to take effect: a date at each turn of a wheel, a time when it is done,
 * a range when it is applied.
 */
export function FormPickerExamples() {
  const { text, lang } = useText();
  // Taken once at mount, so the seven days on offer, the year limits and the latest birthday agree
  // with each other and do not shift between renders, even past midnight.
  const [today] = useState(() => new Date());
  // Kept in one record so that the shared sheet can read and write `dates[purpose]`. Each change
  // spreads the record first, or setting one date would drop the other.
  const [dates, setDates] = useState<Record<Purpose, DateString>>({
    date: dateString(today),
    birthday: '2000-01-01',
  });
  const [time, setTime] = useState<TimeOfDay>([9, 30]);
  // Replaced as a whole when the range sheet applies its draft, so the ages and the distance
  // belong to the same round of editing.
  const [range, setRange] = useState<RangeFilter>({ ages: [18, 35], distance: 20 });
  // A single value instead of a flag for each sheet, so two sheets cannot be open together. Null
  // means that none is.
  const [open, setOpen] = useState<Purpose | 'time' | 'range' | null>(null);
  // Outlives the closing of the sheet, which keeps its title on the way out.
  const [purpose, setPurpose] = useState<Purpose>('date');
  // The wheels write to this draft while the row goes on showing `time`. A sheet closed without
  // pressing the done button leaves a time of 9:30 as it was.
  const [timeDraft, setTimeDraft] = useDraft(open === 'time', time);
  // Keyed by the same names as `open`, which lets the shared date sheet find its row with
  // `rows[purpose]`. The hooks run in this fixed order on each render.
  const rows = {
    date: useRef<View>(null),
    birthday: useRef<View>(null),
    time: useRef<View>(null),
    range: useRef<View>(null),
  };
  // Changes nothing but which sheet is open. A date picked before closing stays picked, since it
  // took effect at the turn of the wheel.
  const close = () => setOpen(null);

  const longDay = (value: DateString) => formatLongDay(noonOf(value), lang);
  // Sets both in one handler, so the sheet appears with the title, value and limits that belong to
  // the pressed row.
  const openDate = (next: Purpose) => {
    setPurpose(next);
    setOpen(next);
  };
  // The year sets the limits of the date wheels. In 2025 a birthday may lie from 1925 to 2025 and
  // no later than today, while the other date may lie from 2024 to 2035.
  const [[youngest, oldest], year] = [range.ages, today.getFullYear()];
  return (
    <AppStack gap={LAYOUT_TOKENS.spacing.section}>
      <AppLayoutSection title={text('日期与时间', 'ວັນທີ ແລະ ເວລາ')}>
        <Note>{text('近期日期选择即生效，也可以选择其他日期。', 'ເລືອກວັນທີໃກ້ນີ້ ຫຼື ວັນທີອື່ນ.')}</Note>
        <FormList>
          {daysFrom(today, 7).map((day) => (
            <AppListItem
              key={day}
              kind="check"
              title={longDay(day)}
              selected={day === dates.date}
              onPress={() => setDates({ ...dates, date: day })}
              testID={`form-date-${day}`}
            />
          ))}
          <AppListItem
            ref={rows.date}
            kind="edit"
            title={text('选择其他日期', 'ເລືອກວັນທີອື່ນ')}
            value={longDay(dates.date)}
            valuePlacement="below"
            onPress={() => openDate('date')}
            testID="form-date-other"
          />
          <AppListItem
            ref={rows.birthday}
            kind="edit"
            title={text('出生日期', 'ວັນເກີດ')}
            value={longDay(dates.birthday)}
            valuePlacement="below"
            onPress={() => openDate('birthday')}
            testID="form-birthday"
          />
          <AppListItem
            ref={rows.time}
            kind="edit"
            title={text('时间', 'ເວລາ')}
            value={timeText(time)}
            valuePlacement="below"
            onPress={() => setOpen('time')}
            testID="form-time"
          />
        </FormList>
      </AppLayoutSection>

      <AppLayoutSection title={text('范围与距离', 'ຊ່ວງ ແລະ ໄລຍະທາງ')}>
        <FormList>
          <AppListItem
            ref={rows.range}
            kind="edit"
            title={text('年龄范围与距离上限', 'ຊ່ວງອາຍຸ ແລະ ໄລຍະທາງ')}
            value={`${youngest}–${oldest} ${text('岁', 'ປີ')} · ${range.distance} km`}
            onPress={() => setOpen('range')}
            testID="form-range-open"
          />
        </FormList>
        <Note m3Role="bodySmall" testID="form-range-saved">
          {`${text('已应用', 'ນຳໃຊ້ແລ້ວ')}: ${youngest}–${oldest} · ${range.distance} km`}
        </Note>
      </AppLayoutSection>

      <BottomSheet
        visible={open === 'date' || open === 'birthday'}
        kind="selection"
        title={purpose === 'birthday' ? text('出生日期', 'ວັນເກີດ') : text('选择日期', 'ເລືອກວັນທີ')}
        onClose={close}
        returnFocusRef={rows[purpose]}
        testID="form-date-picker"
      >
        <DateWheels
          value={dates[purpose]}
          onChange={(value) => setDates({ ...dates, [purpose]: value })}
          {...(purpose === 'birthday'
            ? { minimumYear: year - 100, maximumYear: year, maximumDate: dateString(today) }
            : { minimumYear: year - 1, maximumYear: year + 10 })}
        />
        <AppText m3Role="bodyMedium">{longDay(dates[purpose])}</AppText>
      </BottomSheet>

      <BottomSheet
        visible={open === 'time'}
        title={text('选择时间', 'ເລືອກເວລາ')}
        onClose={close}
        returnFocusRef={rows.time}
        testID="form-time-picker"
        footer={
          <AppButton
            size="large"
            title={text('完成', 'ສຳເລັດ')}
            onPress={() => {
              // The only step that carries the drafted time over to the row.
              setTime(timeDraft);
              close();
            }}
            testID="form-time-done"
          />
        }
      >
        <TimeWheels value={timeDraft} onChange={setTimeDraft} testID="form" />
      </BottomSheet>

      <RangeSheet
        visible={open === 'range'}
        applied={range}
        onApply={setRange}
        onClose={close}
        returnFocusRef={rows.range}
      />
    </AppStack>
  );
}
