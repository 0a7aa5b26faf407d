// What a piece of the app needs around it, and switches for language and text size above it.
import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { I18nProvider, useI18n } from '../../src/core/i18n/I18nProvider';
import { ToastHost } from '../../src/design/feedback/ToastHost';
import { DEFAULT_THEME_ID, ThemeProvider, useTheme } from '../../src/design/theme/ThemeProvider';
import { useFontScale } from '../../src/design/typography/useFontScale';
import { loadBrowserFonts } from '../../src/platform/fonts';
import { reportScrollPhases } from '../../src/platform/scrollPhases';
import { AppPressable, AppText } from '../../src/ui';
import { FeedbackAlertHost } from '../../src/ui/confirm/FeedbackAlertHost';
import { PaymentChoiceHost } from '../../src/ui/payment/PaymentChoiceHost';

// This and the next call run once, when the module is first loaded, and so before any preview is
// rendered.
loadBrowserFonts();
reportScrollPhases();

/** Makes a screen one that `npm run preview` can show. */
export const preview = (Screen: ComponentType) => () => (
  <PreviewFrame>
    <Screen />
  </PreviewFrame>
);

/**
 * The order of nesting matters. The switches read both theme and language and so must sit inside
 * both providers, as must the screen. The hosts come after the screen as siblings, so messages,
 * confirmations and the payment choice have somewhere to appear even though no screen renders them
 * itself.
 */
function PreviewFrame({ children }: { children: ReactNode }) {
  return (
    <SafeAreaProvider>
      <ThemeProvider initialThemeId={DEFAULT_THEME_ID}>
        <I18nProvider>
          <Switches />
          <View style={styles.fill}>{children}</View>
          <ToastHost />
          <FeedbackAlertHost />
          <PaymentChoiceHost />
        </I18nProvider>
      </ThemeProvider>
    </SafeAreaProvider>
  );
}

function Switches() {
  // Any language other than 'lo' leads to the button for Lao, so there is always one way to
  // switch.
  const { lang, setInterfaceLanguage } = useI18n();
  // Read from the font scale in use instead of kept as state, so the button offers the opposite of
  // what is in effect. A scale of exactly 1 counts as normal and offers 200%.
  const isLarge = useFontScale() > 1;
  const { surfaceContainer } = useTheme().colors;
  return (
    <View style={[styles.switches, { backgroundColor: surfaceContainer }]}>
      {lang === 'lo' ? (
        <Switch label="中文" onPress={() => setInterfaceLanguage('zh')} />
      ) : (
        <Switch label="ລາວ" onPress={() => setInterfaceLanguage('lo')} />
      )}
      {isLarge ? (
        <Switch label="100%" onPress={() => setTextSize('100%')} />
      ) : (
        <Switch label="200%" onPress={() => setTextSize('200%')} />
      )}
    </View>
  );
}

/**
 * Its label ignores font scaling, so the switches keep their size while the screen below grows.
 */
function Switch({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <AppPressable role="button" onPress={onPress} style={styles.switch}>
      <AppText allowFontScaling={false} m3Role="labelLarge">
        {label}
      </AppText>
    </AppPressable>
  );
}

/** The app takes the size of the root element for the system's text size. */
function setTextSize(size: string) {
  // A percentage on the root element refers to the browser's own default size, so 200% doubles
  // that and 100% restores it.
  document.documentElement.style.fontSize = size;
  // Changing a style does not fire a resize event by itself. It is sent by hand, after the new
  // size is set, so that listeners measure the new value and not the old one.
  window.dispatchEvent(new Event('resize'));
}

/**
 * The flexible fill gives the screen the height that the row of switches leaves over.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  switches: { flexDirection: 'row', justifyContent: 'flex-end' },
  switch: { minWidth: 64, minHeight: 40, alignItems: 'center', justifyContent: 'center' },
});
