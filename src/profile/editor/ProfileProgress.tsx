import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { LinearGradient, Rect, Stop } from 'react-native-svg';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';

export function ProfileProgress({ score }: { readonly score: number | undefined }) {
  const t = useSocialText();
  const palette = useTheme().colors.semantic.profileEditorHome;
  const id = `progress${useId().replace(/\W/g, '')}`;
  const speech =
    score === undefined
      ? ({ accessibilityRole: 'text', 'aria-valuetext': t('暂不可用', 'ຍັງໃຊ້ບໍ່ໄດ້') } as const)
      : ({
          role: 'progressbar',
          'aria-valuemin': 0,
          'aria-valuemax': 100,
          'aria-valuenow': score,
        } as const);
  return (
    <View
      accessible
      {...speech}
      aria-label={t('资料完成度', 'ຄວາມຄົບຖ້ວນໂປຣໄຟລ໌')}
      testID="profile-editor-progress"
      style={styles.block}
    >
      <View style={[styles.track, { backgroundColor: palette.progressTrack }]}>
        {score ? (
          <Svg width="100%" height={4}>
            <LinearGradient id={id} x1="0" y1="0" x2="1" y2="0">
              <Stop offset={0} stopColor={palette.progressStart} />
              <Stop offset={1} stopColor={palette.progressEnd} />
            </LinearGradient>
            <Rect width={`${score}%`} height={4} rx={2} fill={`url(#${id})`} />
          </Svg>
        ) : null}
      </View>
      <Text center maxFontSizeMultiplier={1.4} style={[styles.text, { color: palette.label }]}>
        {t('资料完成度 ', 'ຄວາມຄົບຖ້ວນ ')}
        <Text bold style={[styles.text, { color: palette.progressValue }]}>
          {score === undefined ? '—' : `${score}%`}
        </Text>
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 4 },
  track: { height: 4, borderRadius: 2, overflow: 'hidden' },
  text: { fontSize: 10, lineHeight: 15 },
});
