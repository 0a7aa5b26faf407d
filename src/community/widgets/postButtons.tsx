import { StyleSheet, View } from 'react-native';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { postComposerStyles as shared, usePostPalette } from './postComposerStyles';

interface PostPillButtonProps {
  readonly title: string;
  readonly label?: string | undefined;
  readonly disabled?: boolean | undefined;
  readonly busy?: boolean | undefined;
  readonly onPress: () => void;
  readonly testID?: string | undefined;
}

/** The one button that leads on from a page. */
export function PostPillButton({
  title,
  label = title,
  disabled,
  busy,
  ...press
}: PostPillButtonProps) {
  const { primary, onPrimary } = usePostPalette();
  const text = (
    <Text variant="bodySmall" bold style={{ color: onPrimary }}>
      {title}
    </Text>
  );
  return (
    <AppPressable
      {...press}
      role="button"
      aria-label={label}
      aria-busy={busy}
      disabled={disabled || busy}
      style={[shared.nextTarget, styles.rounded, disabled && !busy && shared.disabled]}
    >
      <View style={[shared.next, { backgroundColor: primary }]}>
        {busy ? <DelayedActivityIndicator color={onPrimary} fallback={text} /> : text}
      </View>
    </AppPressable>
  );
}

/** "Done" at the end of a top bar. */
export function PostDoneAction(press: Pick<PostPillButtonProps, 'disabled' | 'onPress'>) {
  const t = useSocialText();
  const { primary } = usePostPalette();
  return (
    <AppPressable
      {...press}
      role="button"
      style={[shared.action, press.disabled && shared.disabled]}
    >
      <Text bold style={[shared.actionText, { color: primary }]}>
        {t('完成', 'ສຳເລັດ')}
      </Text>
    </AppPressable>
  );
}

const styles = StyleSheet.create({ rounded: { borderRadius: 24 } });
