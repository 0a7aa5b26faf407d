// An age range while it is edited: two texts, of which an empty one is no bound.
import type { TextPair } from '../../core/i18n/useText';

export const AGES = { minimum: 18, maximum: 100, step: 1 } as const;

export interface AgeTexts {
  readonly lower: string;
  readonly upper: string;
}

interface AgeBounds {
  readonly age_min?: number;
  readonly age_max?: number;
}

export const AGE_LABELS: Readonly<Record<keyof AgeTexts, TextPair>> = {
  lower: ['最低年龄', 'ອາຍຸຕ່ຳສຸດ'],
  upper: ['最高年龄', 'ອາຍຸສູງສຸດ'],
};

/**
 * Only a missing bound becomes an empty text.
 */
export const ageTexts = ({ age_min, age_max }: AgeBounds): AgeTexts => ({
  lower: String(age_min ?? ''),
  upper: String(age_max ?? ''),
});

/**
 * An empty text is falsy and spreads no member: '' and '40' give only `age_max: 40`. Nothing is
 * checked here, so '2e1' would become 20; `validPartnerAges` has to pass first.
 */
export const ageBounds = ({ lower, upper }: AgeTexts): AgeBounds => ({
  ...(lower && { age_min: Number(lower) }),
  ...(upper && { age_max: Number(upper) }),
});

/** The ends of the slider mean no bound. */
export const agesFromSlider = (min: number, max: number): AgeTexts => ({
  lower: min === AGES.minimum ? '' : String(min),
  upper: max === AGES.maximum ? '' : String(max),
});

export function validPartnerAges(lower: string, upper: string): boolean {
  const isAge = (text: string) =>
    /^[0-9]+$/.test(text) && Number(text) >= AGES.minimum && Number(text) <= AGES.maximum;
  const given = [lower, upper].filter((text) => text !== '');
  // Two empty texts pass, as `every` holds for an empty list. The order is compared only when both
  // are given, because Number('') is 0 and '30' with no upper bound would fail.
  return given.every(isAge) && (given.length < 2 || Number(lower) <= Number(upper));
}
