import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { AvatarCircle } from '../../../ui/people/AvatarCircle';
import { usePalettes } from '../../conversation/usePalettes';
import type { RowScene } from './rowScene';

interface RowFrameProps {
  readonly scene: RowScene;
  readonly own: boolean;
  readonly withoutAvatar?: boolean;
  readonly children: ReactNode;
}

const AVATAR = 28;

/** Puts a bubble and what belongs to it on its author's side, next to their avatar. */
export function RowFrame({ scene, own, withoutAvatar = false, children }: RowFrameProps) {
  const ownGlyph = scene.lao ? 'ຂ' : '我';
  return (
    <View style={[styles.row, own && styles.ownRow]}>
      {!scene.dating && !withoutAvatar && (
        <View aria-hidden style={styles.avatar}>
          <AvatarCircle
            size={AVATAR}
            url={own ? scene.ownAvatar : scene.peerAvatar}
            fallbackGlyph={own ? ownGlyph : scene.peerName}
          />
        </View>
      )}
      <View style={[styles.column, own && styles.ownColumn]}>{children}</View>
    </View>
  );
}

export function useBubbleStyle({ dating, cancelled }: RowScene, own: boolean): ViewStyle[] {
  const palettes = usePalettes();
  const { chat } = palettes;
  const { ownBubble } = cancelled ? palettes.cancelled : dating ? palettes.date : chat;
  return [
    styles.bubble,
    own ? styles.ownCorner : styles.peerCorner,
    {
      backgroundColor: own ? ownBubble : chat.white,
      boxShadow: `0 1px 2px ${chat.shadows.bubble}`,
    },
  ];
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 8,
    paddingVertical: 5,
    paddingLeft: 12,
    paddingRight: 40,
  },
  ownRow: { flexDirection: 'row-reverse', paddingLeft: 40, paddingRight: 12 },
  avatar: { marginTop: 4 },
  column: { flex: 1, alignItems: 'flex-start', gap: 3 },
  ownColumn: { alignItems: 'flex-end' },
  bubble: { maxWidth: '100%', gap: 6, paddingHorizontal: 12, paddingVertical: 9, borderRadius: 18 },
  ownCorner: { borderTopRightRadius: 6 },
  peerCorner: { borderTopLeftRadius: 6 },
});
