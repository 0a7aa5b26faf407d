import type { PressableProps } from 'react-native';

const ROLES = new Set(['checkbox', 'radio', 'switch', 'tab']);

const keyboard = {
  onKeyDown(event: KeyboardEvent) {
    const { key, repeat, target, currentTarget } = event;
    if (key !== ' ' || target !== currentTarget) return;
    // Else the page scrolls.
    event.preventDefault();
    if (!repeat) (currentTarget as HTMLElement).click();
  },
};

/** react-native-web lets the space bar press buttons only. */
export const pressedBySpace = (role: string | undefined): PressableProps | undefined =>
  role !== undefined && ROLES.has(role) ? (keyboard as PressableProps) : undefined;
