import { type DimensionValue, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';

interface BoneProps {
  readonly width: DimensionValue;
  readonly height: number;
}

/** A grey pill that keeps the place of something still loading. */
export function Bone({ width, height }: BoneProps) {
  const { fill } = useTheme().colors.semantic.mainTabs;
  return (
    <View aria-hidden style={{ width, height, borderRadius: height / 2, backgroundColor: fill }} />
  );
}
