import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { loginCopy } from './loginCopy';

interface BusyCoverProps {
  readonly busy: boolean;
  readonly children?: ReactNode;
}

/** Puts its content out of reach, dimmed and blurred, while a sign-in runs. */
export function BusyCover({ busy, children }: BusyCoverProps) {
  const { lang } = useI18n();
  const { stitchLogin } = useTheme().colors.semantic;
  const text = loginCopy[lang].busy;
  return (
    <View style={[styles.fill, { backgroundColor: stitchLogin.background }]}>
      <View
        aria-hidden={busy}
        importantForAccessibility={busy ? 'no-hide-descendants' : 'auto'}
        style={[styles.fill, busy && styles.covered]}
      >
        {children}
      </View>
      {busy ? (
        <View
          accessible
          role="progressbar"
          aria-modal
          aria-busy
          aria-label={text}
          style={[styles.cover, { backgroundColor: stitchLogin.loadingSurface }]}
        >
          <DelayedActivityIndicator size={28} color={stitchLogin.primary} />
          <AppText m3Role="bodyLarge" style={{ color: stitchLogin.heading }}>
            {text}
          </AppText>
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  covered: { opacity: 0.35, pointerEvents: 'none', filter: [{ blur: 1.5 }] },
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
  },
});
