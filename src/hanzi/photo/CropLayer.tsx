/*
 * Draws the crop frame over the photo and offers its corners as buttons. The box arrives already
 * turned into view points, so the outline, the guides at its thirds, the tag and the handles are
 * all laid out from that one rectangle. Nothing is kept here: a press or an accessibility action
 * on a handle goes out through nudge, and a changed frame comes back as a new box.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { PhotoRect } from '../../platform/recogniser/recogniserTypes';
import { HanziText } from '../views/HanziText';
import { PASSIVE_LAYER } from '../views/passiveLayer';
import type { CanvasView } from './canvasView';
import { CROP_CORNERS, cornerOf } from './cropGeometry';
import { placed } from './PlacedPhoto';
import { photoCopy } from './photoCopy';

const TAG_WIDTH = 150;
/**
 * Half of this is taken off a corner's x and y, so a corner at 100 puts its handle at 88 and the
 * handle's middle on the corner. With the hitSlop of 12 on each side the touch area is 48 wide.
 */
const HANDLE = 24;

interface CropLayerProps {
  /** In view points. */
  readonly box: PhotoRect;
  readonly viewportWidth: number;
  readonly busy: boolean;
  /**
   * A tap passes the corner alone; an accessibility action adds 'grow' or 'shrink'.
   */
  readonly nudge: CanvasView['nudge'];
}

export function CropLayer({ box, viewportWidth, busy, nudge }: CropLayerProps) {
  const palette = useTheme().colors.semantic.hanziPhoto;
  const { pick } = useText();
  const outline = { borderColor: palette.cropOutline };
  // Centres the tag over the box but keeps it in the viewport: with x 100, width 80 and a viewport
  // of 320 it starts at 65, while x 10 and width 60 give -35 and are held at 0. Above a box near
  // the top edge it stops at 4.
  const tag = {
    left: Math.max(0, Math.min(box.x + (box.width - TAG_WIDTH) / 2, viewportWidth - TAG_WIDTH)),
    top: Math.max(4, box.y - 30),
  };
  return (
    <>
      <View style={[PASSIVE_LAYER, { backgroundColor: palette.scrim }]}>
        <View
          testID="hanzi-crop-box"
          style={[placed(box), styles.box, outline, { backgroundColor: palette.cropFill }]}
        >
          <View style={[styles.guide, outline, { top: box.height / 3 }]} />
          <View style={[styles.guide, outline, { top: (box.height * 2) / 3 }]} />
        </View>
        <View style={[styles.tagRoom, tag]}>
          <View style={[styles.tag, { backgroundColor: palette.primary }]}>
            <HanziText size={11} color={palette.onPrimary} allowFontScaling={false}>
              {pick(photoCopy.cropTag)}
            </HanziText>
          </View>
        </View>
      </View>
      {CROP_CORNERS.map((corner) => {
        const { x, y } = cornerOf(box, corner);
        return (
          <Pressable
            key={corner}
            role="button"
            aria-label={pick(photoCopy[corner])}
            accessibilityHint={pick(photoCopy.handleHint)}
            accessibilityActions={[
              { name: 'increment', label: pick(photoCopy.grow) },
              { name: 'decrement', label: pick(photoCopy.shrink) },
            ]}
            onAccessibilityAction={({ nativeEvent }) =>
              nudge(corner, nativeEvent.actionName === 'decrement' ? 'shrink' : 'grow')
            }
            disabled={busy}
            hitSlop={12}
            testID={`hanzi-crop-${corner}`}
            onPress={() => nudge(corner)}
            style={[
              styles.handle,
              { left: x - HANDLE / 2, top: y - HANDLE / 2 },
              { backgroundColor: palette.surface, borderColor: palette.primary },
            ]}
          />
        );
      })}
    </>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: 2, borderStyle: 'dashed', borderRadius: 8 },
  guide: {
    position: 'absolute',
    left: 6,
    right: 6,
    borderTopWidth: 1,
    borderStyle: 'dashed',
    opacity: 0.3,
  },
  tagRoom: { position: 'absolute', width: TAG_WIDTH, alignItems: 'center' },
  tag: { paddingHorizontal: 10, paddingVertical: 2, borderRadius: 12 },
  handle: { position: 'absolute', width: HANDLE, height: HANDLE, borderRadius: 12, borderWidth: 3 },
});
