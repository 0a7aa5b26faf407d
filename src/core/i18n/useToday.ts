import { useState } from 'react';
import { useMinuteClock } from '../http/useMinuteClock';
import { useReadVisibility } from '../query';
import { calendarFields, dayNumber } from './calendar';
import { useI18n } from './context';

/**
 * A moment of the phone's present day, for lists that are worded once and kept. It is another one as
 * soon as the day is, or the phone's clock is set to another zone.
 */
export function useToday(): Date {
  const now = useMinuteClock(useReadVisibility());
  const { clockOffset } = useI18n();
  const day = `${dayNumber(calendarFields(now))} ${clockOffset}`;
  const [today, setToday] = useState({ day, date: new Date(now) });
  if (today.day !== day) setToday({ day, date: new Date(now) });
  return today.date;
}
