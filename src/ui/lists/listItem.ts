import type { ReactNode } from 'react';
import type { AccessibilityRole, AccessibilityState, AccessibilityValue } from 'react-native';
import { LIST_TOKENS } from '../../design/tokens';

export type ListItemKind =
  'information' | 'navigation' | 'edit' | 'action' | 'check' | 'radio' | 'checkbox' | 'switch';

/** The kinds a person turns on and off or chooses, with the role that says so. */
const CHOICE_ROLES: Partial<Record<ListItemKind, AccessibilityRole>> = {
  check: 'radio',
  radio: 'radio',
  checkbox: 'checkbox',
  switch: 'switch',
};

export const rowRole = (kind: ListItemKind): AccessibilityRole => CHOICE_ROLES[kind] ?? 'button';

export interface LeadingProps {
  leadingWidth?: number | undefined;
  leading?: ReactNode;
  icon?: string | undefined;
}

export function leadingSlotWidth({ leadingWidth, leading, icon }: LeadingProps): number {
  return leadingWidth ?? (leading ? LIST_TOKENS.avatar : icon ? LIST_TOKENS.icon : 0);
}

const NARROW_WINDOW = 360;
const LARGE_TEXT = 1.2;

export function isValueBelow(
  placement: 'auto' | 'below',
  windowWidth: number,
  fontScale: number,
): boolean {
  return placement === 'below' || windowWidth < NARROW_WINDOW || fontScale > LARGE_TEXT;
}

export interface RowTexts {
  title?: string | undefined;
  value?: string | undefined;
  description?: string | undefined;
  detail?: string | undefined;
  error?: string | undefined;
}

export function rowLines(
  { value, description, detail }: RowTexts,
  valueBelow: boolean,
  compact: boolean,
): keyof typeof LIST_TOKENS.height {
  if (detail) return 'triple';
  if (description || (value && valueBelow)) return 'double';
  return compact ? 'compact' : 'single';
}

export function rowLabel({ title, value, description, detail, error }: RowTexts): string {
  return [title, value, description, detail, error].filter(Boolean).join('，');
}

/** The caller's state with the row's own laid over it, in the form both platforms understand. */
export function rowAria(
  kind: ListItemKind,
  row: { blocked: boolean; loading: boolean; selected: boolean },
  state: AccessibilityState = {},
  value: AccessibilityValue = {},
) {
  return {
    'aria-disabled': row.blocked,
    'aria-busy': row.loading,
    'aria-checked': CHOICE_ROLES[kind] ? row.selected : state.checked,
    'aria-selected': state.selected,
    'aria-expanded': state.expanded,
    'aria-valuemin': value.min,
    'aria-valuemax': value.max,
    'aria-valuenow': value.now,
    'aria-valuetext': value.text,
  };
}
