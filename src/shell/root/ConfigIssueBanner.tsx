/*
 * Draws a strip over the top of the screen with the first configuration issue, or nothing if there
 * is none. It brings its own ThemeProvider because App mounts it beside AppProviders, not within,
 * and it lets touches through to what lies below.
 */
import { StyleSheet, View } from 'react-native';
import type { ConfigIssue } from '../../core/config/appConfig';
import { ThemeProvider } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useStartupInsets } from '../../startup/screens/startupInsets';

/** Tells whoever built the app what they forgot to set. */
export function ConfigIssueBanner({ issues }: { readonly issues: readonly ConfigIssue[] }) {
  const { top } = useStartupInsets();
  const [issue] = issues;
  // Must stay below the hook, which has to run at each render.
  if (!issue) return null;
  return (
    <ThemeProvider>
      <View testID="config-issue-banner" style={[styles.strip, { paddingTop: top + 2 }]}>
        <AppText variant="micro" colorVariant="error" center>
          {issue.message}
        </AppText>
      </View>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  strip: {
    position: 'absolute',
    top: 0,
    right: 0,
    left: 0,
    zIndex: 10_000,
    paddingBottom: 2,
    paddingHorizontal: 8,
    backgroundColor: 'rgba(255,59,48,0.08)',
    pointerEvents: 'none',
  },
});
