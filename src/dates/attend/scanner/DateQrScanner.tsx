import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { useText } from '../../../core/i18n/useText';
import { useController } from '../../../core/state/useController';
import { useLatest } from '../../../core/state/useLatest';
import { openAppSettings } from '../../../platform/appSettings';
import { onAppStateChange } from '../../../platform/appState';
import { loadQrCamera } from '../../../platform/qrCamera';
import type { QrCamera } from '../../../platform/qrCameraTypes';
import { AppButton, AppSafeAreaView, AppText, MaterialSymbol } from '../../../ui';
import { FeedbackModal } from '../../../ui/overlays/FeedbackModal';
import { OverlayHeading } from '../../../ui/overlays/OverlayHeading';
import { focusOverlay } from '../../../ui/overlays/overlayFocus';
import { useDateTones } from '../../page/DateText';
import { createQrScanner, mayRescan, type ScanTarget } from './qrScanner';
import { SCANNER_COPY as COPY, SCAN_FAILURES } from './scannerCopy';

interface DateQrScannerProps extends ScanTarget {
  readonly loadCamera?: () => Promise<QrCamera>;
}

/** Reads the other person's check-in code. Whatever goes wrong, typing it is one press away. */
export function DateQrScanner({ loadCamera = loadQrCamera, ...target }: DateQrScannerProps) {
  const palette = useDateTones();
  const { pick, isLao } = useText();
  const heading = useRef<View>(null);
  const latest = useLatest(target);
  const [{ camera, permission, asking, failure }, scanner] = useController(
    () =>
      createQrScanner({
        target: () => latest.current,
        loadCamera,
        openSettings: openAppSettings,
        onAppStateChange,
      }),
    [],
  );
  const lacksPermission = !failure && permission && !permission.granted;

  return (
    <FeedbackModal
      animationType="slide"
      onShow={() => focusOverlay(heading)}
      onRequestClose={target.onClose}
    >
      <SafeAreaProvider>
        <AppSafeAreaView
          edges={['top', 'right', 'bottom', 'left']}
          testID="dates-qr-scanner"
          style={[styles.fill, { backgroundColor: palette.surface }]}
        >
          <ScrollView contentContainerStyle={styles.column}>
            <OverlayHeading ref={heading} title={pick(COPY.title)}>
              <AppText variant="h3" isLao={isLao} bold center>
                {pick(COPY.title)}
              </AppText>
            </OverlayHeading>
            <View style={[styles.stage, { backgroundColor: palette.track }]}>
              {!failure && camera && permission?.granted ? (
                <camera.Viewfinder
                  testID="dates-qr-camera"
                  style={StyleSheet.absoluteFill}
                  onScan={scanner.scan}
                  onFailure={scanner.cameraFailed}
                />
              ) : (
                <>
                  <MaterialSymbol
                    name={failure ? 'error_outline' : 'qr_code_scanner'}
                    size={48}
                    color={failure ? palette.coral : palette.tertiaryText}
                  />
                  <AppText center aria-live="polite">
                    {pick(failure ? SCAN_FAILURES[failure] : COPY.hint)}
                  </AppText>
                </>
              )}
            </View>
            <AppText variant="bodySmall" isLao={isLao} colorVariant="secondary" center>
              {pick(COPY.serverDecides)}
            </AppText>
            {lacksPermission && (
              <AppButton
                context="dating"
                title={pick(permission.canAskAgain ? COPY.allow : COPY.openSettings)}
                disabled={asking}
                onPress={permission.canAskAgain ? scanner.askPermission : scanner.openSettings}
              />
            )}
            {mayRescan(failure) && (
              <AppButton context="dating" title={pick(COPY.rescan)} onPress={scanner.rescan} />
            )}
            <AppButton
              variant="secondary"
              title={pick(COPY.typeInstead)}
              onPress={target.onClose}
            />
          </ScrollView>
        </AppSafeAreaView>
      </SafeAreaProvider>
    </FeedbackModal>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { flexGrow: 1, padding: 20, gap: 14 },
  stage: {
    flexGrow: 1,
    minHeight: 240,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    padding: 24,
    borderRadius: 24,
    overflow: 'hidden',
  },
});
