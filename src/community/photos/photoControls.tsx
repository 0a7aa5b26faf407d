/*
 * Holds what several photo views share: the spoken name of a photo and a small labelled button to
 * lay over it. Both take their words from the caller, and the button takes only its colours from
 * the palette.
 */
import type { LucideIcon } from 'lucide-react-native';
import { StyleSheet } from 'react-native';
import type { TextChooser } from '../../core/i18n/useText';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { postComposerStyles, usePostPalette } from '../widgets/postComposerStyles';
import type { PostPhotoDraft } from './postPhotos';

/**
 * An empty alt text counts as none, so a photo without a description is still announced by its
 * number, which callers count from 1.
 */
export const photoLabel = ({ altText }: PostPhotoDraft, number: number, t: TextChooser) =>
  altText || t(`照片 ${number}`, `ຮູບ ${number}`);

interface PhotoBadgeProps {
  readonly icon: LucideIcon;
  readonly title: string;
  /**
   * What is announced in place of the title. It lets several badges with the same word differ, as
   * when each names its photo's number; left out, the title is used.
   */
  readonly label?: string | undefined;
  readonly disabled: boolean;
  readonly onPress: () => void;
}

/** A small button with a word, lying on a photo. */
export function PhotoBadge({ icon: Icon, title, label = title, ...press }: PhotoBadgeProps) {
  const { photoScrim, onViewer } = usePostPalette();
  return (
    <AppPressable
      {...press}
      role="button"
      aria-label={label}
      hitSlop={8}
      stateColor={onViewer}
      style={[
        styles.badge,
        { backgroundColor: photoScrim },
        press.disabled && postComposerStyles.disabled,
      ]}
    >
      <Icon size={16} color={onViewer} />
      <Text variant="caption" medium style={{ color: onViewer }}>
        {title}
      </Text>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  badge: {
    minHeight: 32,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 999,
  },
});
