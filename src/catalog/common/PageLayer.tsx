import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { coveredPage } from '../../platform/coveredPage';

interface PageLayerProps {
  children?: ReactNode;
  /** False hides the layer; it keeps its state and its place in the list. */
  front?: boolean | undefined;
}

/** A whole screen in a pile of them. One that is not in front can't be seen, touched or read out. */
export function PageLayer({ children, front = true }: PageLayerProps) {
  return (
    <View {...coveredPage(!front)} style={[StyleSheet.absoluteFill, !front && styles.hidden]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ hidden: { opacity: 0, pointerEvents: 'none' } });
