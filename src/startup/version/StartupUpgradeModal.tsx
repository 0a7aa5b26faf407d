import ArrowUp from 'lucide-react-native/icons/arrow-up';
import Download from 'lucide-react-native/icons/download';
import { useRef, useState } from 'react';
import { Modal, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useI18n } from '../../core/i18n/context';
import { fmt } from '../../core/i18n/languageProfile';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import type { FocusTarget } from '../../platform/accessibility';
import { OverlayHeading } from '../../ui/overlays/OverlayHeading';
import { focusOverlay } from '../../ui/overlays/overlayFocus';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { StartupLoadingScreen } from '../screens/StartupLoadingScreen';
import { ReleaseNotes } from './ReleaseNotes';
import { UpgradeRemarks } from './UpgradeRemarks';
import type { VersionDecision } from './versionDecision';

interface StartupUpgradeModalProps {
  readonly decision: VersionDecision;
  readonly opening: boolean;
  readonly simulated: boolean;
  readonly targetUnavailable: boolean;
  readonly openFailed: boolean;
  /** A later check failed; what was decided before stands. */
  readonly failed: boolean;
  readonly onUpgrade: () => unknown;
}

/** This version may not be used any more: there is no way past it but the upgrade. */
export function StartupUpgradeModal({ decision, ...state }: StartupUpgradeModalProps) {
  const { t, lang } = useI18n();
  const { semantic } = useTheme().colors;
  const { top, bottom } = useSafeAreaInsets();
  const heading = useRef<FocusTarget>(null);
  const colors = semantic.startupUpgrade;
  const copy = t.appVersion;
  const isLao = lang === 'lo';
  return (
    <View testID="app-version-gate" style={styles.screen}>
      <View aria-hidden style={[styles.screen, styles.untouchable]}>
        <StartupLoadingScreen colors={semantic.startup} lang={lang} />
      </View>
      <Modal
        visible
        transparent
        animationType="fade"
        statusBarTranslucent
        navigationBarTranslucent
        onRequestClose={() => {}}
        onShow={() => focusOverlay(heading)}
      >
        <View style={[styles.scrim, { backgroundColor: colors.scrim }]} />
        <ScrollView
          contentContainerStyle={[
            styles.middle,
            { paddingTop: top + 24, paddingBottom: bottom + 24 },
          ]}
        >
          <View
            aria-modal
            testID="startup-upgrade-modal"
            style={[
              styles.card,
              { backgroundColor: colors.surface },
              {
                boxShadow: [
                  { offsetX: 0, offsetY: 12, blurRadius: 32, color: `${colors.shadow}33` },
                ],
              },
            ]}
          >
            <View aria-hidden style={[styles.tile, { backgroundColor: colors.iconSurface }]}>
              <ArrowUp size={24} color={colors.primary} />
            </View>
            <OverlayHeading ref={heading} title={copy.required}>
              <AppText variant="h3" bold center isLao={isLao} style={{ color: colors.heading }}>
                {copy.required}
              </AppText>
            </OverlayHeading>
            <AppText variant="body" center isLao={isLao} style={{ color: colors.body }}>
              {copy.requiredDetail}
            </AppText>
            <VersionDetails decision={decision} />
            <UpgradeRemarks
              {...state}
              look={{ variant: 'caption', center: true }}
              color={colors.body}
            />
            <UpgradeButton {...state} />
          </View>
        </ScrollView>
      </Modal>
    </View>
  );
}

/** The step from one version to the next; a press tells more about it. */
function VersionDetails({ decision }: { decision: VersionDecision }) {
  const { t, lang } = useI18n();
  const colors = useTheme().colors.semantic.startupUpgrade;
  const [open, setOpen] = useState(false);
  const isLao = lang === 'lo';
  const look = { variant: 'caption', style: { color: colors.body } } as const;
  return (
    <>
      <AppPressable
        testID="app-version-details-toggle"
        accessibilityRole="button"
        aria-label={t.appVersion.notes}
        aria-expanded={open}
        onPress={() => setOpen(!open)}
        style={[styles.strip, { backgroundColor: colors.strip }]}
      >
        <AppText variant="caption" isLao={isLao} style={{ color: colors.muted }}>
          {fmt(t.appVersion.currentVersionCompact, { version: decision.current_version })}
        </AppText>
        <AppText variant="caption" style={{ color: colors.primary }}>
          {'→'}
        </AppText>
        <AppText variant="caption" medium isLao={isLao} style={{ color: colors.primaryPressed }}>
          {fmt(t.appVersion.latestVersionCompact, { version: decision.latest_version })}
        </AppText>
      </AppPressable>
      {open && (
        <View style={styles.details}>
          <ReleaseNotes decision={decision} text={look} heading={look} />
        </View>
      )}
    </>
  );
}

type UpgradeButtonProps = Pick<
  StartupUpgradeModalProps,
  'opening' | 'simulated' | 'targetUnavailable' | 'onUpgrade'
>;

function UpgradeButton({ opening, simulated, targetUnavailable, onUpgrade }: UpgradeButtonProps) {
  const { t, lang } = useI18n();
  const colors = useTheme().colors.semantic.startupUpgrade;
  const inactive = opening || targetUnavailable;
  const label = simulated ? t.appVersion.openSimulation : t.appVersion.upgradeNow;
  return (
    <AppPressable
      testID="app-version-upgrade"
      accessibilityRole="button"
      aria-label={label}
      aria-disabled={inactive}
      aria-busy={opening}
      disabled={inactive}
      feedback="none"
      onPress={() => void onUpgrade()}
      style={({ pressed }) => [
        styles.upgrade,
        { backgroundColor: pressed ? colors.primaryPressed : colors.primary },
        targetUnavailable && styles.withoutTarget,
        pressed && styles.pressed,
      ]}
    >
      {opening ? (
        <DelayedActivityIndicator size="small" color={colors.surface} />
      ) : (
        <View aria-hidden>
          <Download size={16} color={colors.surface} />
        </View>
      )}
      <AppText variant="h4" bold isLao={lang === 'lo'} style={{ color: colors.surface }}>
        {label}
      </AppText>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  untouchable: { pointerEvents: 'none' },
  scrim: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, opacity: 0.3 },
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  card: {
    width: '86%',
    maxWidth: 320,
    borderRadius: 16,
    padding: 20,
    gap: 12,
    alignItems: 'center',
  },
  tile: {
    width: 48,
    height: 48,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
  strip: {
    alignSelf: 'stretch',
    minHeight: 48,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 8,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 12,
  },
  details: { alignSelf: 'stretch', gap: 6 },
  upgrade: {
    alignSelf: 'stretch',
    minHeight: 48,
    marginTop: 4,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 12,
  },
  withoutTarget: { opacity: 0.5 },
  pressed: { transform: [{ scale: 0.98 }] },
});
