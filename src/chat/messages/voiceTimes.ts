import { twoDigits } from '../../core/i18n/twoDigits';

/** "1:05" */
export function voiceDuration(milliseconds: number): string {
  const seconds = Math.floor(milliseconds / 1000);
  return `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`;
}

/** The shortest message still counts one second. */
export const voiceSeconds = (milliseconds: number): number =>
  Math.max(1, Math.round(milliseconds / 1000));
