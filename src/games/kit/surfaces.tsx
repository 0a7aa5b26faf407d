import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppText } from '../../design/typography/AppText';
import type { GameLanguage } from '../api/questionRecords';
import { AText } from './AText';
import { useCoursePalette } from './look';

interface SurfaceProps {
  readonly children?: ReactNode;
  readonly style?: StyleProp<ViewStyle>;
  readonly testID?: string | undefined;
}

export function ACard({ style, ...rest }: SurfaceProps) {
  const { cardOutline, surface, subtleShadow } = useCoursePalette();
  const colors = {
    borderColor: cardOutline,
    backgroundColor: surface,
    boxShadow: `0 1px 0 ${subtleShadow}`,
  };
  return <View {...rest} style={[styles.card, colors, style]} />;
}

export function GameCard({ style, ...rest }: SurfaceProps) {
  return <ACard {...rest} style={[styles.gameCard, style]} />;
}

export function APill({ children, coral, style }: SurfaceProps & { readonly coral?: boolean }) {
  const palette = useCoursePalette();
  return (
    <View
      style={[styles.pill, { backgroundColor: coral ? palette.error : palette.selected }, style]}
    >
      <AText size={11} color={coral ? palette.errorAction : palette.primary}>
        {children}
      </AText>
    </View>
  );
}

interface BadgeProps {
  readonly children: ReactNode;
  readonly locale?: GameLanguage;
}

export function GameBadge({ children, locale = 'zh' }: BadgeProps) {
  const { selected, link } = useCoursePalette();
  return (
    <View style={[styles.pill, { backgroundColor: selected }]}>
      <AppText m3Role="labelMedium" bold isLao={locale === 'lo'} style={{ color: link }}>
        {children}
      </AppText>
    </View>
  );
}

/** A rounded square that holds an icon or an emoji. */
export function IconBox(props: SurfaceProps & { readonly size: number; readonly color?: string }) {
  const { selected } = useCoursePalette();
  const { size, color = selected } = props;
  const box = { minWidth: size, minHeight: size, borderRadius: size / 3, backgroundColor: color };
  return <View style={[styles.box, box, props.style]}>{props.children}</View>;
}

const styles = StyleSheet.create({
  card: { borderWidth: 2, borderBottomWidth: 4, borderRadius: 16 },
  gameCard: { borderRadius: 24, padding: 20, gap: 16 },
  pill: { alignSelf: 'flex-start', borderRadius: 999, paddingHorizontal: 10, paddingVertical: 3 },
  box: { alignItems: 'center', justifyContent: 'center' },
});
