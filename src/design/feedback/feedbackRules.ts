/** Whose message it is and for which visit to which screen. Any change makes it outdated. */
export type FeedbackScope = {
  readonly ownerEpoch: number;
  readonly routeEpoch: number;
  readonly routeKey: string;
};

export type FeedbackType = 'success' | 'error' | 'info' | 'warn';

type FeedbackAction = {
  label: string;
  /** May answer later; while it runs the message stays and its buttons rest. */
  onPress: () => unknown;
};

export type FeedbackOptions = {
  /** Capture it before an asynchronous write, so that a late result of a left screen is dropped. */
  scope?: FeedbackScope | undefined;
  /** One name for all messages of one operation: its success takes its errors away. */
  operationId?: string | undefined;
  dedupeKey?: string | undefined;
  outcome?: 'pending-confirmation' | (string & {}) | undefined;
  duration?: number | undefined;
  persistent?: boolean | undefined;
  /**
   * It tells of something that was left behind. So it waits as long as a modal covers it or the app is
   * out of sight, and goes along to the next screen.
   */
  outlastsScreen?: boolean | undefined;
  action?: FeedbackAction | undefined;
  testID?: string | undefined;
  context?: 'default' | 'dating' | undefined;
};

export type FeedbackItem = {
  readonly id: string;
  readonly message: string;
  readonly type: FeedbackType;
  readonly kind: 'toast';
  readonly scope: FeedbackScope;
  readonly options: FeedbackOptions;
  readonly createdAt: number;
  /** Milliseconds on screen; 0 stays until it is closed. */
  readonly duration: number;
  /** The item's action is running. */
  readonly busy: boolean;
};

export type FeedbackSnapshot = {
  readonly active: FeedbackItem | null;
  readonly queue: readonly FeedbackItem[];
  readonly paused: boolean;
  /** The confirmation that may show now: the one registered first. */
  readonly modalId: string | null;
  readonly screenReader: boolean;
};

export type FeedbackHandle = {
  readonly id: string;
  readonly close: () => void;
  readonly update: (message: string, type?: FeedbackType) => void;
};

const SHORT_MS = 4000;
const LONG_MS = 6000;
const WITH_ACTION_MS = 8000;
const LONG_MESSAGE = 80;

/** Somebody may be about to press its button, or has: it neither expires unseen nor gives way. */
export const protectedOpportunity = (item: Pick<FeedbackItem, 'busy' | 'options'>): boolean =>
  item.busy || item.options.action !== undefined;

export function priority(item: Pick<FeedbackItem, 'busy' | 'options' | 'type'>): number {
  if (protectedOpportunity(item)) return 4;
  if (item.type === 'error') return 3;
  if (item.type !== 'success' && item.options.outcome === 'pending-confirmation') return 3;
  return item.type === 'warn' ? 2 : 1;
}

export function durationFor(options: FeedbackOptions, message: string): number {
  if (options.persistent) return 0;
  const { duration } = options;
  const byLength = [...message].length > LONG_MESSAGE ? LONG_MS : SHORT_MS;
  const base =
    duration !== undefined && Number.isFinite(duration) && duration > 0 ? duration : byLength;
  return options.action ? Math.max(WITH_ACTION_MS, base) : base;
}

export const operationKey = (scope: FeedbackScope, operationId: string): string =>
  `${scope.ownerEpoch}:${scope.routeEpoch}:${scope.routeKey}:${operationId}`;

export function dedupeKeyOf(
  scope: FeedbackScope,
  message: string,
  type: FeedbackType,
  options: FeedbackOptions,
): string {
  const subject = options.dedupeKey ?? `${type}:${options.outcome ?? ''}:${message}`;
  return `${operationKey(scope, options.operationId ?? '')}:${subject}`;
}

/** Highest priority first; equals keep their order of arrival. */
export const byPriority = (items: readonly FeedbackItem[]): FeedbackItem[] =>
  [...items].sort((a, b) => priority(b) - priority(a));

/** Drops the least important item of a full waiting list, the newest among equals. */
export function withinLimit(items: readonly FeedbackItem[], limit: number): FeedbackItem[] {
  if (items.length <= limit) return [...items];
  const least = byPriority(items).at(-1);
  return items.filter((item) => item !== least);
}
