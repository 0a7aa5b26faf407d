// The viewer's level and its slots, in words.
import type { TextPair } from '../../core/i18n/useText';

const NEWCOMER: TextPair = ['新人等级', 'ຜູ້ໃໝ່'];

/** The lowest level comes under two names. */
export const levelName = (name: string): TextPair =>
  name === '新人' || name === '新人等级' ? NEWCOMER : [name, name];

/** 0/1 */
export const slotShare = (used: number | undefined, limit: number | undefined): string =>
  `${used ?? '—'}/${limit ?? '—'}`;
