import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useController } from '../../core/state/useController';
import { useLatest } from '../../core/state/useLatest';
import type { DateSettingsSnapshot } from '../../social/dates/dateRecords';
import { useCanSend } from '../../startup/auth/useAccountScope';
import { AppButton } from '../../ui/button/AppButton';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { CardText, useCardTones } from './cardPieces';
import { MEETINGS_COPY as COPY, SORT_LABELS } from './meetingsCopy';
import { createSortBar, SORT_CHOICES, type SortBarPorts, shownChoice } from './sortBar';

interface MeetingsSortBarProps extends SortBarPorts {
  readonly snapshot: DateSettingsSnapshot | undefined;
}

export function MeetingsSortBar({ snapshot, ...ports }: MeetingsSortBarProps) {
  const { pick } = useText();
  const tones = useCardTones();
  const canSend = useCanSend();
  const latest = useLatest(ports);
  const [{ highlighted, saving, failed, pending }, bar] = useController(
    () =>
      createSortBar({
        onApplied: (...saved) => latest.current.onApplied(...saved),
        onReloadSettings: () => latest.current.onReloadSettings(),
      }),
    [],
  );
  const shown = snapshot && shownChoice(highlighted, snapshot.settings.sort);
  const disabled = !snapshot || pending !== null;

  return (
    <View>
      <AppScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.bar}
        contentContainerStyle={styles.chips}
      >
        {SORT_CHOICES.map((choice) => {
          const selected = choice === shown;
          const label = pick(SORT_LABELS[choice]);
          return (
            <AppPressable
              key={choice}
              testID={`meetings-sort-${choice}`}
              role="button"
              aria-label={label}
              aria-selected={selected}
              aria-busy={saving && choice === pending?.choice}
              disabled={disabled}
              hitSlop={{ top: 6, bottom: 6 }}
              onPress={() => void bar.choose(choice, snapshot)}
              style={[
                styles.chip,
                { backgroundColor: selected ? tones.rose : tones.surface },
                disabled && styles.dimmed,
              ]}
            >
              <CardText medium size={13} tone={selected ? 'onAccent' : 'body'}>
                {label}
              </CardText>
            </AppPressable>
          );
        })}
      </AppScrollView>
      {failed && (
        <View style={styles.failure}>
          <CardText role="alert" size={13} tone="body">
            {pick(COPY.sortFailed)}
          </CardText>
          {pending && (
            <AppButton
              variant="text"
              title={pick(COPY.sortRetry)}
              disabled={saving || !canSend}
              onPress={() => void bar.choose(pending.choice, snapshot)}
            />
          )}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexGrow: 0 },
  chips: { gap: 8, paddingHorizontal: 16, paddingVertical: 8 },
  chip: { minHeight: 32, justifyContent: 'center', borderRadius: 999, paddingHorizontal: 12 },
  dimmed: { opacity: 0.6 },
  failure: { alignItems: 'flex-start', paddingHorizontal: 16, paddingBottom: 8 },
});
