/*
 * Draws the logo as a square whose corners round by a quarter of its size: 40 gives a radius of
 * 10.
 */
import { Image } from 'react-native';

/** The app's mark, as start-up shows it. */
export function BrandLogo({ size = 40 }: { readonly size?: number | undefined }) {
  return (
    <Image
      source={require('../../../assets/startup-logo.png')}
      accessibilityRole="image"
      accessibilityLabel="Quorvelin"
      resizeMode="contain"
      style={{ width: size, height: size, borderRadius: size / 4 }}
    />
  );
}
