/*
 * Supplies the small notes under a pair's text: a caption line, and a button to try again whose
 * state is entirely the caller's.
 */
import { StyleSheet } from 'react-native';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { MemberText } from '../../../ui/member/MemberFeedback';
import { AppPressable } from '../../../ui/pressable/AppPressable';

/**
 * Leaving out `failure` gives the secondary colour, as for progress.
 */
export function Line({ text, failure }: { text: string; failure?: boolean }) {
  return (
    <MemberText variant="caption" colorVariant={failure ? 'error' : 'secondary'}>
      {text}
    </MemberText>
  );
}

interface RetryProps {
  readonly title: string;
  readonly label: string;
  readonly busy?: boolean;
  readonly onPress: () => void;
}

/**
 * `title` is what is seen and `label` what is read aloud, so the label can say more. While busy
 * the button is dimmed and disabled, so one failure cannot start two retries.
 */
export function Retry({ title, label, busy = false, onPress }: RetryProps) {
  const palette = useTheme().colors.semantic.stitchConversation;
  return (
    <AppPressable
      role="button"
      aria-label={label}
      aria-busy={busy}
      disabled={busy}
      onPress={onPress}
      style={[styles.retry, { backgroundColor: palette.targetBadge, opacity: busy ? 0.5 : 1 }]}
    >
      <MemberText variant="bodySmall" medium style={{ color: palette.primary }}>
        {title}
      </MemberText>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  retry: { minHeight: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
});
