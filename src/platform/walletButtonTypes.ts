import type { StyleProp, ViewStyle } from 'react-native';

export interface WalletButtonProps {
  onPress: () => void;
  disabled: boolean;
  testID: string;
  style: StyleProp<ViewStyle>;
}
