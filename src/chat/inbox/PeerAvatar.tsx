import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AvatarCircle } from '../../ui/people/AvatarCircle';
import { avatarTone } from './rowLook';

interface PeerAvatarProps {
  readonly url: string | undefined;
  readonly glyph: string;
  readonly size: number;
  readonly online: boolean;
  readonly dotTestID?: string;
}

export function PeerAvatar({ url, glyph, size, online, dotTestID }: PeerAvatarProps) {
  const { stitchChatList: palette, mainTabs } = useTheme().colors.semantic;
  const tone = avatarTone(glyph);
  return (
    <View>
      <AvatarCircle
        url={url}
        size={size}
        fallbackGlyph={glyph}
        fallbackBackgroundColor={palette[tone.background]}
        fallbackTextColor={palette[tone.letter]}
      />
      {online && (
        <View
          testID={dotTestID}
          style={[styles.dot, { backgroundColor: mainTabs.green, borderColor: palette.surface }]}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  dot: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 14,
    height: 14,
    borderRadius: 7,
    borderWidth: 2,
  },
});
