import type { TextStyle } from 'react-native';
import { AppText, type AppTextProps } from '../../design/typography/AppText';
import { hasLao } from '../../design/typography/scripts';
import { useCoursePalette } from './look';

export type ATextProps = AppTextProps & {
  size?: number | undefined;
  color?: string | undefined;
  weight?: TextStyle['fontWeight'];
};

const LINE_HEIGHTS: Record<number, number> = { 12: 16, 14: 20, 18: 28, 20: 28, 24: 32, 30: 36 };

export function AText({ size = 12, color, weight = '800', style, ...rest }: ATextProps) {
  const { ink } = useCoursePalette();
  const lao = rest.isLao || (typeof rest.children === 'string' && hasLao(rest.children));
  const lineHeight = lao ? 1.55 * size : (LINE_HEIGHTS[size] ?? 1.5 * size);
  return (
    <AppText
      variant="body"
      {...rest}
      style={[{ fontSize: size, lineHeight, fontWeight: weight, color: color ?? ink }, style]}
    />
  );
}
