/*
 * Catches what its descendants throw while rendering and draws a fallback in their place, so the
 * tree outside the boundary lives on. React first takes the new state from the error, then has it
 * logged once the fallback is committed. The caught error stays until a caller's fallback calls
 * reset; the default one offers no way back. Errors in event handlers or promises do not arrive
 * here.
 */
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { createLogger } from '../../core/logging/logger';
import { resolveThemeColors } from '../../design/theme/resolveThemeColors';
import { TYPOGRAPHY } from '../../design/typography/namedStyles';

interface ErrorBoundaryProps {
  readonly children?: ReactNode;
  /** Names the part of the app that fails alone. */
  readonly scope?: string;
  readonly fallback?: (error: unknown, reset: () => void) => ReactNode;
}

interface ErrorBoundaryState {
  /** Wrapped, since anything can be thrown, even nothing. */
  readonly caught: { readonly error: unknown } | null;
}

const log = createLogger('error-boundary');
/**
 * Resolved as the module loads and not through ThemeProvider, which may be the very part that
 * failed.
 */
const colors = resolveThemeColors();

export class ErrorBoundary extends Component<ErrorBoundaryProps, ErrorBoundaryState> {
  override state: ErrorBoundaryState = { caught: null };

  static getDerivedStateFromError(error: unknown): ErrorBoundaryState {
    return { caught: { error } };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo): void {
    // What is not an Error becomes text: a thrown null is logged as "null".
    const message = error instanceof Error ? error.message : String(error);
    log.error('render error', { scope: this.props.scope ?? 'root', message, componentStack });
  }

  /**
   * An arrow field keeps its this when handed to a fallback. The children mount afresh; if they
   * throw again, the fallback returns.
   */
  private readonly reset = () => this.setState({ caught: null });

  override render(): ReactNode {
    const { children, scope, fallback } = this.props;
    const { caught } = this.state;
    // Tests the wrapper, not the error: after throwing undefined it is { error: undefined }, which
    // is still truthy.
    if (!caught) return children;
    return fallback ? fallback(caught.error, this.reset) : <DefaultErrorFallback scope={scope} />;
  }
}

/** Stands in for providers that have failed themselves, so it uses none. */
export function DefaultErrorFallback({ scope = 'root' }: { readonly scope?: string | undefined }) {
  return (
    <View testID={`error-boundary-${scope}`} style={styles.area}>
      <TriangleAlert size={30} color={colors.error} />
      <Text accessibilityRole="header" style={styles.title}>
        应用出错了
      </Text>
      <Text style={styles.line}>暂时无法显示此页面</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  area: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    gap: 8,
    backgroundColor: colors.surface,
  },
  title: { ...TYPOGRAPHY.h3, fontWeight: '700', textAlign: 'center', color: colors.onSurface },
  line: { ...TYPOGRAPHY.bodySmall, textAlign: 'center', color: colors.onSurfaceVariant },
});
