/*
 * Shows the state of the user's shared position and lets them renew it or open the system
 * settings. The snapshot from useUserLocation drives the output, and renewing goes through the
 * manager on the same handle. As a date card it has a status row with its own relocate button;
 * elsewhere it shows a message and a plain button, and only when there is something to say. The
 * status row also follows a clock, because its wording depends on the time as well as the
 * snapshot.
 */
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useFeedback } from '../../design/feedback/useFeedback';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { openAppSettings } from '../../platform/appSettings';
import { Button } from '../../social/kit/Button';
import type { LocationSnapshot } from '../../social/location/locationSnapshot';
import { useUserLocation } from '../../social/location/UserLocationProvider';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { useServerClock } from '../common/useDateClock';
import { DateText } from '../page/DateText';
import { useFilterTones } from './DateFilterOptions';
import { LOCATION_COPY as COPY } from './filterCopy';
import { isSharing, locationMessage, locationStatusLine, positionExpiry } from './locationStatus';

interface LocationControlsProps {
  readonly purpose: 'dates';
  /**
   * Turns on the status row and keeps the controls visible even without a message or sharing.
   */
  readonly presentation?: 'dateCard';
  readonly disabled?: boolean;
}

/** How the shared position stands, and the ways to renew it. */
export function LocationControls({ presentation, disabled = false }: LocationControlsProps) {
  const { text, pick } = useText();
  const feedback = useFeedback();
  const { value: handle, snapshot } = useUserLocation();
  const sharing = isSharing(snapshot);
  // Null means no message, and the alert is then left out.
  const message = locationMessage(snapshot, text);
  const isCard = presentation === 'dateCard';
  // Without a handle there is no manager to ask for a new position, so nothing is drawn, not even
  // the card. This comes after the hooks above, which must run on each render.
  if (!handle || !(isCard || message || sharing)) return null;

  // A press counts only when the snapshot is ready, sharing is on and no earlier request is
  // running. The settings button does not need this: it watches disabled alone.
  const mayRelocate = !disabled && snapshot.ready && sharing && !snapshot.busy;
  // Shared by the card's row and the plain button, of which only one is drawn at a time.
  const relocate = () => void handle.manager.tick(false, true, false);
  // Opening the settings can fail; catching it here tells the user and avoids an unhandled
  // rejection.
  const openSettings = () =>
    void openAppSettings().catch(() => feedback.error(pick(COPY.settingsFailed)));

  return (
    <View style={styles.controls}>
      {isCard && <StatusRow snapshot={snapshot} mayRelocate={mayRelocate} onRelocate={relocate} />}
      {message !== null && (
        <DateText role="alert" size={12} tone="secondaryText">
          {message}
        </DateText>
      )}
      {!isCard && sharing && (
        <Button
          variant="secondary"
          title={pick(COPY.relocate)}
          disabled={!mayRelocate}
          loading={snapshot.busy}
          onPress={relocate}
        />
      )}
      {sharing && snapshot.issue === 'permission' && (
        <Button
          variant="ghost"
          title={pick(COPY.settings)}
          disabled={disabled}
          onPress={openSettings}
        />
      )}
    </View>
  );
}

interface StatusRowProps {
  readonly snapshot: LocationSnapshot;
  /**
   * Worked out by the parent, so the row's button follows the same condition as the plain one.
   */
  readonly mayRelocate: boolean;
  readonly onRelocate: () => void;
}

function StatusRow({ snapshot, mayRelocate, onRelocate }: StatusRowProps) {
  const { text, pick } = useText();
  const tones = useFilterTones();
  // The expiry goes to the clock because the status line is worded from now; the snapshot by
  // itself does not change as time passes.
  const now = useServerClock([positionExpiry(snapshot)]);
  // The button is left out when nothing is shared, but stays, faded, when a relocation just isn't
  // possible at the moment. Its hitSlop of 6 on each side makes the height of 32 a touch area of
  // 44.
  return (
    <View style={styles.row}>
      <View style={[styles.mark, { backgroundColor: tones.selected }]}>
        <MainTabIcon name="pin" size={18} color={tones.selectedInk} />
      </View>
      <View style={styles.lines}>
        <DateText weight={700}>{pick(COPY.title)}</DateText>
        <DateText size={12} color={tones.secondary}>
          {locationStatusLine(snapshot, now, text)}
        </DateText>
      </View>
      {isSharing(snapshot) && (
        <AppPressable
          role="button"
          aria-label={pick(COPY.relocate)}
          aria-busy={snapshot.busy}
          disabled={!mayRelocate}
          hitSlop={6}
          onPress={onRelocate}
          style={[styles.relocate, { borderColor: tones.line, opacity: mayRelocate ? 1 : 0.5 }]}
        >
          <DateText size={12} weight={500} color={tones.selectedInk}>
            {pick(COPY.relocate)}
          </DateText>
        </AppPressable>
      )}
    </View>
  );
}

/**
 * The texts take at most 80% of the row, and wrapping moves the button below them when space runs
 * out.
 */
const styles = StyleSheet.create({
  controls: { gap: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  mark: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  lines: { flexGrow: 1, maxWidth: '80%' },
  relocate: {
    minHeight: 32,
    maxWidth: '100%',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 16,
    paddingHorizontal: 12,
  },
});
