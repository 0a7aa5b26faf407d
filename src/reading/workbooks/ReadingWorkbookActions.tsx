import { useIsFocused } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useQueryClient } from '../../core/query';
import { useController } from '../../core/state/useController';
import { AppPressable } from '../../ui';
import type { AvailableWorkbook, Entry } from '../api/reviewRecords';
import { Copy } from '../frame/controls';
import { styles } from '../frame/styles';
import { useView } from '../frame/useView';
import { useReadingSession, useReviewSession } from '../session/useReadingSession';
import { useUnresolved } from '../session/useUnresolved';
import { type ActiveReadingRound, availableFor, hint, readActive } from './entries';
import { createEntryActions, type OpenRound, type WorkbookRead } from './entryActions';
import { useWorkbookRead } from './useWorkbookRead';

const ENTRIES = ['learn', 'review'] as const;

interface ActionsProps {
  book: AvailableWorkbook;
  onOpen: OpenRound;
  /** The entry of the round just finished. */
  continuation?: Entry;
}

/** A workbook's two ways in: new items, and those already practised. */
export function ReadingWorkbookActions({ book, onOpen, continuation }: ActionsProps) {
  const { copy, reviewCopy, palette } = useView();
  const client = useQueryClient();
  const focused = useIsFocused();
  const review = useReviewSession();
  const legacy = useReadingSession();
  const { model, account, deviceKey } = review;
  const pending = Boolean(review.state.pending || legacy.state.pending);
  const unresolved = useUnresolved(review.state, legacy.state);
  const { read: active } = useWorkbookRead(
    review,
    ['reading-entry-active', book.id, book.active_rounds],
    (signal) => readActive(book, deviceKey, signal),
  );

  const [state, actions] = useController(() => createEntryActions(book.id), [book.id]);
  const invalidate = (...reads: WorkbookRead[]) =>
    Promise.all(
      reads.map((read) =>
        client.invalidateQueries({ queryKey: [read, account, deviceKey, book.id] }),
      ),
    );
  useLayoutEffect(() => actions.follow({ model, deviceKey, focused, pending, onOpen, invalidate }));

  const busy = state.busy || review.state.busy || legacy.state.busy;
  const unknown = !model || !legacy.model || (book.active_rounds.length > 0 && active.isPending);
  return (
    <View style={styles.group}>
      {ENTRIES.map((entry) => (
        <EntryCard
          key={entry}
          entry={entry}
          book={book}
          active={active.data?.find((round) => round.entry === entry)}
          continues={entry === continuation}
          busy={busy}
          locked={busy || pending || unknown || !review.canSend}
          onPress={() => void actions.run(entry)}
        />
      ))}
      <Copy variant="caption" center color={palette.muted}>
        {reviewCopy.fixed}
      </Copy>
      {unresolved && (
        <Copy center colorVariant="secondary">
          {copy.unresolved}
        </Copy>
      )}
      {state.nothingToStart && (
        <Copy center colorVariant="secondary" aria-live="polite">
          {copy.noCandidates}
        </Copy>
      )}
      {!pending && (state.failed || active.isError) && (
        <Copy center colorVariant="error" accessibilityRole="alert" aria-live="polite">
          {state.failed ? copy.requestFailed : copy.loadFailed}
        </Copy>
      )}
    </View>
  );
}

interface EntryCardProps {
  entry: Entry;
  book: AvailableWorkbook;
  active: ActiveReadingRound | undefined;
  continues: boolean;
  busy: boolean;
  locked: boolean;
  onPress: () => void;
}

function EntryCard({ entry, book, active, continues, busy, locked, onPress }: EntryCardProps) {
  const { lang, entryCopy, colors, palette } = useView();
  const { text } = useText();
  const isLearn = entry === 'learn';
  const hasItems = availableFor(entry, book) > 0;
  const disabled = locked || (!hasItems && !active);
  const filled = !disabled && entry === (book.due_count > 0 ? 'review' : 'learn');
  const continued = isLearn ? entryCopy.continueLearn : entryCopy.continueReview;
  const label = continues ? continued : entryCopy[entry];
  const line = hint(entry, book, active, lang);
  return (
    <AppPressable
      testID={`reading-entry-${entry}`}
      accessibilityRole="button"
      accessibilityLabel={`${label}，${line}`}
      aria-disabled={disabled}
      aria-busy={busy}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.entry,
        {
          backgroundColor: filled ? palette.primary : colors.surface,
          borderColor: filled ? palette.primary : palette.outline,
          opacity: disabled ? 0.55 : 1,
        },
      ]}
    >
      <View style={styles.entryTitle}>
        <Copy variant="h2" bold color={filled ? palette.onPrimary : palette.ink}>
          {label}
        </Copy>
        {filled && hasItems && (
          <View style={[styles.entryBadge, { backgroundColor: palette.primaryContainer }]}>
            <Copy variant="caption" bold color={palette.primaryInk}>
              {text(isLearn ? '推荐' : '到期优先', 'ແນະນຳ')}
            </Copy>
          </View>
        )}
      </View>
      <Copy variant="bodySmall" center color={filled ? palette.onPrimary : palette.secondary}>
        {line}
      </Copy>
    </AppPressable>
  );
}
