/*
 * Lays a prepared photo out under a transform, whole or as a small square excerpt. The excerpt is
 * no separate picture: it works out a scale and an offset that bring the wanted rectangle into the
 * square, hands them to the same component that places the full photo, and lets the square cut off
 * the rest.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { images } from '../../platform/images';
import { PictureView } from '../../platform/PictureView';
import type { PhotoRect, PreparedImage } from '../../platform/recogniser/recogniserTypes';
import { type PhotoTransform, screenRect } from './cropGeometry';

export const placed = ({ x, y, width, height }: PhotoRect) =>
  ({ position: 'absolute', left: x, top: y, width, height }) as const;

interface PlacedPhotoProps {
  readonly image: PreparedImage;
  readonly transform: PhotoTransform;
  readonly label: string;
}

export function PlacedPhoto({ image, transform, label }: PlacedPhotoProps) {
  // Keeps one source object for as long as the URI stays the same, however often the transform
  // changes.
  const source = useMemo(() => images.source(image.uri), [image.uri]);
  const { width, height } = image;
  return (
    <View style={[placed(screenRect({ x: 0, y: 0, width, height }, transform)), styles.passive]}>
      <PictureView
        source={source}
        contentFit="fill"
        // The photo stays on this screen, and is not decoded anew at every step of a pinch.
        cachePolicy="none"
        allowDownscaling={false}
        accessible
        accessibilityLabel={label}
        style={styles.fill}
      />
    </View>
  );
}

const SIDE = 140;

/** A rectangle of the photo fitted into a square; its surroundings fill the rest. */
export function ImageExcerpt({ image, rect }: { image: PreparedImage; rect: PhotoRect | null }) {
  const { viewport } = useTheme().colors.semantic.hanziPhoto;
  // No rectangle, or one without any extent, stands for the whole photo. One side may be zero,
  // since the scale divides by the longer one.
  const part = rect && (rect.width > 0 || rect.height > 0) ? rect : { x: 0, y: 0, ...image };
  const scale = SIDE / Math.max(part.width, part.height);
  // Centres the part, then takes off its own place in the photo. For a part of 200 × 100 at (100,
  // 50) the scale is 0.7, x is 0 - 70 = -70 and y is 35 - 35 = 0, which leaves 35 points above and
  // below it.
  const x = (SIDE - part.width * scale) / 2 - part.x * scale;
  const y = (SIDE - part.height * scale) / 2 - part.y * scale;
  return (
    <View testID="hanzi-confirm-image" style={[styles.excerpt, { backgroundColor: viewport }]}>
      <PlacedPhoto image={image} transform={{ scale, x, y }} label="照片局部 / ສ່ວນຂອງຮູບ" />
    </View>
  );
}

const styles = StyleSheet.create({
  passive: { pointerEvents: 'none' },
  fill: { width: '100%', height: '100%' },
  excerpt: { width: SIDE, height: SIDE, borderRadius: 12, overflow: 'hidden' },
});
