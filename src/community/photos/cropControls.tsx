/*
 * Draws the crop frame over a photo and, below it, the buttons for its shape and position. Both
 * parts read the same editing state and change it only through the editing object, so dragging and
 * stepping end in the same limits. The frame is placed by geometryOf, which derives it from image,
 * stage, ratio and offset on each render.
 */
import { useState } from 'react';
import { PanResponder, StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { Text } from '../../social/kit/Text';
import { AppPressable, type AppPressableProps } from '../../ui/pressable/AppPressable';
import { postComposerStyles as shared, usePostPalette } from '../widgets/postComposerStyles';
import { geometryOf, type PhotoEditing, type PhotoEditingState } from './photoEditing';

/**
 * Width divided by height, so 4:3 lies flat and 3:4 stands upright. The keys serve as button
 * titles.
 */
const RATIOS = { '1:1': 1, '4:3': 4 / 3, '3:4': 3 / 4, '16:9': 16 / 9 };
/**
 * The numbers are directions and not distances: x grows to the right and y downwards, and the
 * controller decides how far one step goes.
 */
const NUDGES: readonly [TextPair, across: number, down: number][] = [
  [['向左', 'ຊ້າຍ'], -1, 0],
  [['向右', 'ຂວາ'], 1, 0],
  [['向上', 'ຂຶ້ນ'], 0, -1],
  [['向下', 'ລົງ'], 0, 1],
];

interface CropProps {
  readonly state: PhotoEditingState;
  readonly editing: PhotoEditing;
}

export function CropFrame({ state, editing }: CropProps) {
  const { text: t } = useText();
  const { onViewer: borderColor, photoScrim } = usePostPalette();
  // The responder is made once and kept, so a drag survives the renders that it causes. Its
  // handlers would see only the props of the first render, which is why they ask the editing
  // object for the current snapshot.
  const [drag] = useState(() => {
    let start = state.offset;
    return PanResponder.create({
      onStartShouldSetPanResponder: () => !editing.getSnapshot().processing,
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant: () => {
        // Starts from the limited offset, where the frame is really drawn, and not from a stored
        // one that a smaller stage may have put out of reach.
        start = geometryOf(editing.getSnapshot()).offset;
      },
      // dx and dy count from the start of the gesture, so they are added to the starting offset.
      // From x 20, moves reporting 5 and then 15 give 25 and 35; adding to the latest offset would
      // give 40.
      onPanResponderMove: (_, { dx, dy }) => editing.moveTo({ x: start.x + dx, y: start.y + dy }),
    });
  });
  // A shadow without blur or shift, spread outwards, darkens what lies around the frame and leaves
  // the inside clear.
  const shade = [{ offsetX: 0, offsetY: 0, spreadDistance: 1000, color: photoScrim }];
  return (
    <View
      {...drag.panHandlers}
      accessible
      testID="post-crop-region"
      aria-label={t('裁剪区域，可拖动调整', 'ພື້ນທີ່ຕັດຮູບ')}
      style={[styles.frame, geometryOf(state).frame, { borderColor, boxShadow: shade }]}
    >
      <View style={[styles.third, styles.middleColumn, { borderColor }]} />
      <View style={[styles.third, styles.middleRow, { borderColor }]} />
    </View>
  );
}

/** The ratios, and steps for whoever cannot drag. */
export function CropRows({ state: { ratio, processing }, editing }: CropProps) {
  const { text: t, pick } = useText();
  // null stands for the picture's own proportions. It is compared with the state like the numbers
  // are, so this button is selected from the start.
  const ratios = [[t('原图', 'ຕົ້ນສະບັບ'), null] as const, ...Object.entries(RATIOS)];
  return (
    <View style={processing && shared.disabled}>
      <View style={styles.row}>
        {ratios.map(([title, value]) => (
          <CropButton
            key={title}
            title={title}
            aria-selected={value === ratio}
            disabled={processing}
            onPress={() => editing.chooseRatio(value)}
          />
        ))}
      </View>
      <View style={styles.row}>
        {NUDGES.map(([words, across, down]) => (
          <CropButton
            key={words[0]}
            title={pick(words)}
            aria-label={t('裁剪区域', 'ຍ້າຍກອບ ') + pick(words)}
            disabled={processing}
            onPress={() => editing.nudge(across, down)}
          />
        ))}
      </View>
    </View>
  );
}

function CropButton({ title, ...press }: AppPressableProps & { readonly title: string }) {
  const { onViewer, viewer, toolbar } = usePostPalette();
  // Read from the same prop that is passed on to the button, so look and announced state agree.
  // The step buttons leave it undefined and get the plain colours.
  const selected = press['aria-selected'];
  return (
    <AppPressable
      {...press}
      role="button"
      hitSlop={4}
      stateColor={onViewer}
      style={[styles.button, shared.centred, { backgroundColor: selected ? onViewer : toolbar }]}
    >
      <Text variant="bodySmall" medium style={{ color: selected ? viewer : onViewer }}>
        {title}
      </Text>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  frame: { position: 'absolute', borderWidth: 2 },
  third: { position: 'absolute', opacity: 0.6, pointerEvents: 'none' },
  middleColumn: {
    top: 0,
    bottom: 0,
    left: '33.33%',
    right: '33.33%',
    borderLeftWidth: 1,
    borderRightWidth: 1,
  },
  middleRow: {
    left: 0,
    right: 0,
    top: '33.33%',
    bottom: '33.33%',
    borderTopWidth: 1,
    borderBottomWidth: 1,
  },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 12,
    paddingTop: 8,
  },
  button: { minWidth: 52, minHeight: 40, paddingHorizontal: 10, borderRadius: 999 },
});
