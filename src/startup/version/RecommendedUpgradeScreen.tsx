import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useI18n } from '../../core/i18n/context';
import { AppText } from '../../design/typography/AppText';
import type { FocusTarget } from '../../platform/accessibility';
import { AppButton } from '../../ui/button/AppButton';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { OverlayHeading } from '../../ui/overlays/OverlayHeading';
import { focusOverlay } from '../../ui/overlays/overlayFocus';
import { ReleaseNotes } from './ReleaseNotes';
import { UpgradeRemarks } from './UpgradeRemarks';
import type { Upgrade } from './useUpgrade';
import type { VersionDecision } from './versionDecision';

interface RecommendedUpgradeScreenProps {
  readonly decision: VersionDecision;
  readonly upgrade: Upgrade;
  readonly onLater: () => void;
}

/** Whoever puts it off goes on where they were: it is a window over the app's screens. */
export function RecommendedUpgradeScreen({
  decision,
  upgrade: { target, opening, openFailed, open },
  onLater,
}: RecommendedUpgradeScreenProps) {
  const { t, lang } = useI18n();
  const { bottom } = useSafeAreaInsets();
  const heading = useRef<FocusTarget>(null);
  const copy = t.appVersion;
  const isLao = lang === 'lo';
  return (
    <FeedbackModal
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={() => {}}
      onShow={() => focusOverlay(heading)}
    >
      <ScreenContainer testID="app-version-gate">
        <AppScrollView contentContainerStyle={[styles.column, { paddingBottom: 24 + bottom }]}>
          <OverlayHeading ref={heading} title={copy.recommended}>
            <AppText variant="h2" bold isLao={isLao}>
              {copy.recommended}
            </AppText>
          </OverlayHeading>
          <AppText variant="body" isLao={isLao}>
            {copy.recommendedDetail}
          </AppText>
          <ReleaseNotes
            decision={decision}
            text={{ variant: 'body', colorVariant: 'secondary' }}
            heading={{ variant: 'h4' }}
          />
          <UpgradeRemarks
            simulated={target?.simulated ?? false}
            targetUnavailable={!target}
            openFailed={openFailed}
            look={{ variant: 'bodySmall' }}
          />
          <View style={styles.actions}>
            <AppButton
              title={target?.simulated ? copy.openSimulation : copy.upgrade}
              loading={opening}
              disabled={!target}
              onPress={open}
              testID="app-version-upgrade"
            />
            <AppButton
              variant="ghost"
              title={copy.later}
              onPress={onLater}
              testID="app-version-later"
              style={styles.later}
            />
          </View>
        </AppScrollView>
      </ScreenContainer>
    </FeedbackModal>
  );
}

const styles = StyleSheet.create({
  column: {
    flexGrow: 1,
    justifyContent: 'center',
    width: '100%',
    maxWidth: 560,
    alignSelf: 'center',
    padding: 24,
    gap: 12,
  },
  actions: { marginTop: 12, gap: 8 },
  later: { alignSelf: 'center' },
});
