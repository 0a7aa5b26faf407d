import type { ColorValue, StyleProp, ViewStyle } from 'react-native';

// Without React Native's own types of react-native-svg, as in the browser check, the icons lose these inputs.
declare module 'lucide-react-native' {
  interface LucideProps {
    color?: ColorValue;
    fill?: ColorValue;
    strokeWidth?: string | number;
    style?: StyleProp<ViewStyle>;
  }
}
