// What a meeting's card is made of, and the notices between such cards.
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { LinearGradient, Rect, Stop, Svg } from 'react-native-svg';
import { useText } from '../../core/i18n/useText';
import { publicImageCache } from '../../core/images/publicImageCache';
import { useCachedPublicImage } from '../../core/images/useCachedPublicImage';
import { useForegroundImageActivity } from '../../core/images/useForegroundImageActivity';
import { usePictureRecovery } from '../../core/images/usePictureRecovery';
import { useInstanceId } from '../../design/feedback/instanceId';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText, type AppTextProps } from '../../design/typography/AppText';
import { PictureView } from '../../platform/PictureView';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';

export const useCardTones = () => useTheme().colors.semantic.dateListCard;

interface CardTextProps extends AppTextProps {
  readonly size?: number;
  readonly tone?: keyof ReturnType<typeof useCardTones>;
  /** Draws the text as a chip on the soft form of a tone. */
  readonly chip?: 'rose' | 'sky' | 'neutral';
}

export function CardText({ size = 12, tone = 'muted', chip, style, ...text }: CardTextProps) {
  const { isLao } = useText();
  const tones = useCardTones();
  const ink = chip === 'neutral' ? 'body' : (chip ?? tone);
  const letters = {
    flexShrink: 1,
    fontSize: size,
    lineHeight: isLao ? Math.ceil(size * 1.75) : size * 1.5,
    color: tones[ink],
  };
  const ground = chip && [styles.chip, { backgroundColor: tones[`${chip}Soft`] }];
  return <AppText {...text} isLao={isLao} style={[letters, ground, style]} />;
}

/** Its secondary buttons would vanish on the pane's own grey. */
export function NoticeCard({ children }: { readonly children: ReactNode }) {
  const { surface } = useCardTones();
  return <View style={[styles.notice, { backgroundColor: surface }]}>{children}</View>;
}

interface HostAvatarProps {
  readonly dateId: string;
  readonly url: string | null | undefined;
}

export const HostAvatar = memo(function HostAvatar({ dateId, url }: HostAvatarProps) {
  const { neutralSoft, muted } = useCardTones();
  const uri = useCachedPublicImage(url);
  const activity = useForegroundImageActivity(uri);
  const { hasFailed, onError } = usePictureRecovery(uri);
  const circle = [styles.avatar, { backgroundColor: neutralSoft }];
  if (!uri || hasFailed) {
    return (
      <View style={circle}>
        <MaterialSymbol name="person" color={muted} />
      </View>
    );
  }
  return (
    <PictureView
      {...activity}
      onError={onError}
      source={publicImageCache.source(uri) ?? null}
      cachePolicy="memory-disk"
      recyclingKey={`${dateId}:${url}`}
      contentFit="cover"
      transition={0}
      style={circle}
    />
  );
});

/** Stretched over its parent, so that no card has to be measured and drawn a second time. */
export const RoseGradient = memo(function RoseGradient() {
  const { rose, pink } = useCardTones();
  const id = useInstanceId('apply');
  return (
    <Svg width="100%" height="100%" viewBox="0 0 1 1" preserveAspectRatio="none">
      <LinearGradient id={id} x1="0" y1="0" x2="1" y2="0">
        <Stop offset={0} stopColor={rose} />
        <Stop offset={1} stopColor={pink} />
      </LinearGradient>
      <Rect width={1} height={1} fill={`url(#${id})`} />
    </Svg>
  );
});

const styles = StyleSheet.create({
  notice: { gap: 10, borderRadius: 18, padding: 16, marginBottom: 12 },
  chip: { borderRadius: 6, paddingHorizontal: 6, paddingVertical: 1 },
  avatar: {
    width: 40,
    height: 40,
    borderRadius: 20,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
