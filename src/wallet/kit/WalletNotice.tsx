/*
 * Shows a short message in a tinted box, with a symbol that fits its tone. One call to useTint
 * supplies ground, border and ink, so they change together.
 */
import { StyleSheet, View } from 'react-native';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import { layout } from './layout';
import { type Tone, useTint } from './tints';
import { WalletText } from './typography';

/**
 * Indexed by tone below, so a new Tone needs an entry here to pass the type check.
 */
const NOTICE_SYMBOLS = {
  warning: 'schedule',
  error: 'error_outline',
  success: 'check_circle',
  info: 'info',
} as const;

export function WalletNotice({
  children,
  tone = 'info',
  compact = false,
}: {
  children: string;
  tone?: Tone;
  compact?: boolean;
}) {
  const { container, color, text } = useTint(tone);
  // The live region lets screen readers announce a changed text without interrupting; an error
  // also gets the alert role. Compact drops the symbol as well as some padding, so the words alone
  // must then carry the meaning.
  return (
    <View
      aria-live="polite"
      role={tone === 'error' ? 'alert' : undefined}
      style={[
        styles.notice,
        compact && styles.compact,
        { backgroundColor: container, borderColor: color },
      ]}
    >
      {!compact && <MaterialSymbol name={NOTICE_SYMBOLS[tone]} size={18} color={text} />}
      <WalletText variant="caption" style={[layout.free, { color: text }]}>
        {children}
      </WalletText>
    </View>
  );
}

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 13,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
  },
  compact: { paddingVertical: 6, paddingHorizontal: 10 },
});
