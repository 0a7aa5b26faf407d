/*
 * Draws the conversation card and, under it, a wrapping grid of tool cards, two to a row. The grid
 * comes from one table whose rows name the copy, the colours and the handler to use, so a press
 * goes from a card through its row to the matching prop. The window width is passed in and sets
 * both the conversation card's layout and the width of the grid cards.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import Camera from 'lucide-react-native/icons/camera';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import FileText from 'lucide-react-native/icons/file-text';
import Mic from 'lucide-react-native/icons/mic';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { MemberText } from '../../ui/member/MemberFeedback';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { ConversationCard } from './ConversationCard';
import { hubGutter, useHubLook } from './useHubLook';

/**
 * The tool table refers to these by name, so renaming one means changing its row too.
 */
export interface ToolHandlers {
  readonly onConversation: () => void;
  readonly onProfessional: () => void;
  readonly onFaceToFace: () => void;
  readonly onExplanation: () => void;
  readonly onImage: () => void;
}

/**
 * Serves as the grid's gap and is also subtracted when card widths are worked out; if the two
 * differed, a pair of cards could overflow its row.
 */
const GAP = 12;

/**
 * Order here is order on screen. The literal types from "as const" let the compiler check that
 * each name has a copy text and a matching Hint, each hue a Surface and an Icon colour, and each
 * "on" a handler.
 */
const TOOLS = [
  { key: 'professional', Icon: FileText, name: 'professional', hue: 'blue', on: 'onProfessional' },
  { key: 'image', Icon: Camera, name: 'image', hue: 'purple', on: 'onImage' },
  { key: 'face-to-face', Icon: Mic, name: 'faceToFace', hue: 'green', on: 'onFaceToFace' },
  { key: 'explanation', Icon: BookOpen, name: 'explanation', hue: 'amber', on: 'onExplanation' },
] as const;

/** Memoised: the advertising slot redraws the hub often, and never these. */
export const TranslationTools = memo(function TranslationTools({
  width,
  ...handlers
}: ToolHandlers & { readonly width: number }) {
  const { copy, palette } = useHubLook();
  // At a width of 411.4 the gutters and gap leave 359.4, floored to 359, so each card is 179.5. At
  // 320 the narrow gutter applies: 320 - 32 - 12 = 276, or 138 each.
  const card = {
    // Rounded down: a window's width may be a fraction, and two cards must never miss one row by it.
    width: Math.floor(width - 2 * hubGutter(width) - GAP) / 2,
    backgroundColor: palette.surface,
    borderColor: palette.outline,
  };
  return (
    <View style={styles.tools}>
      <ConversationCard width={width} onPress={handlers.onConversation} />
      <View style={styles.grid}>
        {TOOLS.map(({ key, Icon, name, hue, on }) => (
          <AppPressable
            key={key}
            testID={`translation-entry-${key}`}
            role="button"
            aria-label={copy[name]}
            stateColor={palette.heroGlow}
            onPress={handlers[on]}
            style={[styles.card, card]}
          >
            <View style={styles.top}>
              <View style={[styles.tile, { backgroundColor: palette[`${hue}Surface`] }]}>
                <Icon size={20} color={palette[`${hue}Icon`]} />
              </View>
              <ChevronRight size={18} color={palette.muted} />
            </View>
            <MemberText variant="body" bold style={{ color: palette.heading }}>
              {copy[name]}
            </MemberText>
            <MemberText variant="caption" style={{ color: palette.muted }}>
              {copy[`${name}Hint`]}
            </MemberText>
          </AppPressable>
        ))}
      </View>
    </View>
  );
});

/**
 * Cards have a minimum height, not a fixed one, so longer hints or larger text can stretch them.
 */
const styles = StyleSheet.create({
  tools: { gap: GAP },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  card: {
    minHeight: 126,
    gap: 2,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    overflow: 'hidden',
  },
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginBottom: 12,
  },
  tile: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 13 },
});
