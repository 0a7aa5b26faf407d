/*
 * Shows text cut to a number of lines and offers a button when the full text is taller. It finds
 * this out by laying out a second, invisible copy without a line limit and comparing the two
 * heights. Layout events feed the heights into state, and the button flips `expanded`, which
 * removes both the limit and the copy.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AppTextProps } from '../../design/typography/AppText';
import type { TextColorVariant } from '../../design/typography/textColors';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';

interface ExpandableSocialTextProps {
  readonly content: string;
  readonly lines: number;
  readonly expandLabel: string;
  /** Without it an expanded text stays whole. */
  readonly collapseLabel?: string | undefined;
  /**
   * Removes the clamp, the hidden copy and the button, whatever labels are given.
   */
  readonly alwaysExpanded?: boolean | undefined;
  readonly testID?: string | undefined;
  /**
   * Goes to both the visible text and the copy; a style on just one would make their heights
   * incomparable.
   */
  readonly textProps?: AppTextProps | undefined;
  readonly actionColor?: TextColorVariant | undefined;
}

/** A clamped text that offers the rest only when there is one. Key it by its content. */
export function ExpandableSocialText({
  content,
  lines,
  expandLabel,
  collapseLabel,
  alwaysExpanded = false,
  testID,
  textProps,
  actionColor = 'secondary',
}: ExpandableSocialTextProps) {
  const [expanded, setExpanded] = useState(false);
  // Zero means not measured yet, so no button appears before the first layout.
  const [shownHeight, setShownHeight] = useState(0);
  const [wholeHeight, setWholeHeight] = useState(0);

  const clamped = !alwaysExpanded && !expanded;
  // The extra point absorbs fractional layout differences: 60 against 60.5 is not cut, 60 against
  // 100 is.
  const isCut = shownHeight > 0 && wholeHeight > shownHeight + 1;
  // Gives a label or a falsy value, and the falsy value leaves the button out.
  const action = clamped ? isCut && expandLabel : !alwaysExpanded && collapseLabel;
  return (
    <View>
      <View onLayout={({ nativeEvent }) => setShownHeight(nativeEvent.layout.height)}>
        <Text {...textProps} testID={testID} numberOfLines={clamped ? lines : undefined}>
          {content}
        </Text>
      </View>
      {clamped && (
        // Clipped, or a long copy would lengthen the page that scrolls around it.
        <View aria-hidden style={styles.hidden}>
          <View
            style={styles.copy}
            onLayout={({ nativeEvent }) => setWholeHeight(nativeEvent.layout.height)}
          >
            <Text {...textProps} testID={testID && `${testID}-measurement`}>
              {content}
            </Text>
          </View>
        </View>
      )}
      {action ? (
        <AppPressable role="button" onPress={() => setExpanded(!expanded)} style={styles.action}>
          <Text variant="bodySmall" medium colorVariant={actionColor}>
            {action}
          </Text>
        </AppPressable>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  hidden: {
    ...StyleSheet.absoluteFill,
    opacity: 0,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  copy: { position: 'absolute', top: 0, right: 0, left: 0 },
  action: { minHeight: 48, minWidth: 48, alignSelf: 'flex-start', justifyContent: 'center' },
});
