// What the maps and lists of places are drawn with: glyphs, captions and the look of what floats.
import type { LucideIcon } from 'lucide-react-native';
import Building from 'lucide-react-native/icons/building';
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import Coffee from 'lucide-react-native/icons/coffee';
import Fuel from 'lucide-react-native/icons/fuel';
import Hotel from 'lucide-react-native/icons/hotel';
import MapPin from 'lucide-react-native/icons/map-pin';
import ShoppingBag from 'lucide-react-native/icons/shopping-bag';
import Utensils from 'lucide-react-native/icons/utensils';
import Wine from 'lucide-react-native/icons/wine';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { GOOGLE_MAP_VISUAL_COLORS as COLORS } from '../../design/theme/colorSets';
import { AppText, type AppTextProps } from '../../design/typography/AppText';
import { type PlaceKind, placeKind } from './placeRules';

const GLYPHS: Readonly<Record<PlaceKind, LucideIcon>> = {
  coffee: Coffee,
  food: Utensils,
  bar: Wine,
  cinema: Clapperboard,
  hotel: Hotel,
  fuel: Fuel,
  shop: ShoppingBag,
  building: Building,
  other: MapPin,
};

export function placeGlyph(type?: string, color: string = COLORS.surface, size = 17) {
  const Glyph = GLYPHS[placeKind(type)];
  return <Glyph color={color} size={size} />;
}

export function GlyphDisc({ children }: { readonly children: ReactNode }) {
  return <View style={styles.disc}>{children}</View>;
}

export function PlaceTitle({ style, ...text }: AppTextProps) {
  return <AppText m3Role="titleSmall" bold {...text} style={[styles.title, style]} />;
}

export function PlaceCaption({ style, ...text }: AppTextProps) {
  return <AppText m3Role="bodySmall" {...text} style={[styles.caption, style]} />;
}

/** Lifts what floats over the map. */
export const FLOATING = {
  backgroundColor: COLORS.surface,
  shadowColor: COLORS.shadow,
  shadowOffset: { width: 0, height: 2 },
  shadowOpacity: 0.16,
  shadowRadius: 6,
  elevation: 3,
} as const;

const styles = StyleSheet.create({
  disc: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLORS.tealSurface,
  },
  title: { flexShrink: 1, color: COLORS.ink },
  caption: { flexShrink: 1, color: COLORS.secondary },
});
