import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import { usePalettes } from '../conversation/usePalettes';

interface MapTileProps {
  readonly height: number;
  /** How thick the two roads are. */
  readonly band: number;
  readonly children?: ReactNode;
}

/** A pin on a crossing. It is drawn, and shows no real place. */
export function MapTile({ height, band, children }: MapTileProps) {
  const { chat, map } = usePalettes();
  const road = { position: 'absolute', backgroundColor: chat.white } as const;
  return (
    <View style={[styles.tile, { height, backgroundColor: map.containerStrong }]}>
      <View style={[road, { left: 0, right: 0, height: band }]} />
      <View style={[road, { top: 0, bottom: 0, width: band }]} />
      <View style={[styles.pin, { backgroundColor: map.text, borderColor: chat.white }]}>
        <MaterialSymbol name="location_on" fill size={22} color={chat.white} />
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { borderRadius: 12, overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
  pin: {
    width: 42,
    height: 42,
    borderRadius: 21,
    borderWidth: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
