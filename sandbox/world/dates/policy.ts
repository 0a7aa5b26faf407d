/*
 * Holds the units of time, in milliseconds, and the figures that the rules for dates run on.
 * Figures ending in `_seconds` must be multiplied by `SECOND` before they meet a clock time: 1800
 * becomes 1,800,000. A `Policy` adds a version to them, and `lifecycleRuleOf` cuts it down to what
 * the app is told.
 */
import type { DateLifecycleRule } from '../../../src/social/dates/dateRecords';

export const SECOND = 1000;
export const MINUTE = 60 * SECOND;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

export const FIGURES = {
  confirm_seconds: 1800,
  late_cancel_seconds: 7200,
  check_in_before_seconds: 1800,
  check_in_after_seconds: 3600,
  check_in_radius_m: 200,
  check_in_accuracy_m: 100,
  sample_age_seconds: 120,
  code_seconds: 300,
  postpone_max_seconds: 3600,
  postpone_answer_seconds: 600,
  no_show_grace_seconds: 900,
  no_show_report_seconds: 86_400,
  no_show_defense_seconds: 172_800,
  no_show_appeal_seconds: 604_800,
  no_show_pause_seconds: 259_200,
  /** The limits of a newcomer. */
  concurrent_limit: 1,
  daily_limit: 1,
};

export type Figures = typeof FIGURES;

/** Never changed, only replaced: a date keeps the one under which it was confirmed. */
export interface Policy extends Readonly<Figures> {
  readonly version: number;
}

/**
 * The figures are passed on in seconds, unconverted.
 */
export function lifecycleRuleOf(policy: Policy): DateLifecycleRule {
  return {
    postpone_max_seconds: policy.postpone_max_seconds,
    no_show_grace_seconds: policy.no_show_grace_seconds,
    no_show_report_seconds: policy.no_show_report_seconds,
    no_show_defense_seconds: policy.no_show_defense_seconds,
    no_show_appeal_seconds: policy.no_show_appeal_seconds,
  };
}
