import Volume2 from 'lucide-react-native/icons/volume-2';
import VolumeX from 'lucide-react-native/icons/volume-x';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { textsFor } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable } from '../../ui/pressable/AppPressable';
import type { GameLanguage } from '../api/questionRecords';
import { useGameSoundEnabled } from './GameSoundProvider';
import { gameSoundEffects } from './gameSounds';

interface Props {
  readonly locale?: GameLanguage;
  readonly toolbar?: boolean;
}

export const GameSoundToggle = memo(function GameSoundToggle({
  locale = 'zh',
  toolbar = false,
}: Props) {
  const palette = useTheme().colors.semantic.courseUi;
  const on = useGameSoundEnabled();
  const { text } = textsFor(locale);
  const Icon = on ? Volume2 : VolumeX;
  return (
    <AppPressable
      accessibilityRole="switch"
      aria-checked={on}
      accessibilityLabel={on ? text('关闭游戏音效', 'ປິດສຽງເກມ') : text('开启游戏音效', 'ເປີດສຽງເກມ')}
      interactionSound={false}
      hitSlop={toolbar ? 0 : 8}
      style={toolbar ? styles.target : styles.badge}
      onPress={() => {
        gameSoundEffects.setEnabled(!on);
        if (!on) gameSoundEffects.play('tap');
      }}
    >
      <View style={[styles.badge, { backgroundColor: on ? palette.selected : palette.canvas }]}>
        <Icon size={17} color={on ? palette.primary : palette.muted} />
      </View>
    </AppPressable>
  );
});

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  target: { ...centred, width: 48, height: 48, borderRadius: 24 },
  badge: { ...centred, width: 32, height: 32, borderRadius: 10 },
});
