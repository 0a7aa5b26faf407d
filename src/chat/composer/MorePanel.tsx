import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { AppText } from '../../design/typography/AppText';
import { hasLao } from '../../design/typography/scripts';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { usePalettes } from '../conversation/usePalettes';

/** Lies over the end of the conversation, on top of the composer. */
export function MorePanel({ children }: { readonly children: ReactNode }) {
  const { chat } = usePalettes();
  const narrow = useWindowDimensions().width < 360;
  return (
    <View
      style={[
        styles.panel,
        narrow ? styles.spread : styles.fromStart,
        { backgroundColor: chat.white, boxShadow: `0 -6px 16px ${chat.shadows.sheet}` },
      ]}
    >
      {children}
    </View>
  );
}

interface ComposerMoreActionProps {
  readonly caption: string;
  readonly glyph: MaterialSymbolName;
  readonly color: string;
  readonly onPress: () => void;
}

export function ComposerMoreAction({ caption, glyph, color, onPress }: ComposerMoreActionProps) {
  const { chat } = usePalettes();
  return (
    <AppPressable role="button" aria-label={caption} onPress={onPress} style={styles.action}>
      <View style={[styles.tile, { backgroundColor: chat.slate100 }]}>
        <MaterialSymbol name={glyph} color={color} />
      </View>
      <AppText variant="caption" isLao={hasLao(caption)} center style={{ color: chat.slate600 }}>
        {caption}
      </AppText>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: '100%',
    minHeight: 150,
    flexDirection: 'row',
    alignItems: 'flex-start',
    paddingTop: 24,
    paddingBottom: 12,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
  },
  spread: { justifyContent: 'space-evenly' },
  fromStart: { gap: 22, paddingHorizontal: 20 },
  action: { flexShrink: 1, alignItems: 'center', gap: 6, borderRadius: 18 },
  tile: {
    width: 76,
    height: 78,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
