/*
 * Draws the hub's large conversation card, with words and an enter pill on one side and two sample
 * greetings on the other. The window width and the font scale choose the layout. Below a scale of
 * 1.2 the bubbles stand beside the words with the tagline under them; from 1.2 up the bubbles go,
 * the words take the full width and the tagline moves in among them. The whole card is one button,
 * so the pill is drawing and has no press handling of its own.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import { Pressable, StyleSheet, View } from 'react-native';
import { AppText } from '../../design/typography/AppText';
import { useFontScale } from '../../design/typography/useFontScale';
import { MemberText } from '../../ui/member/MemberFeedback';
import { isNarrowHub, useHubLook } from './useHubLook';

/**
 * Used by the stylesheet and by the height sum in the card, which takes it off twice, so both have
 * to read the same constant.
 */
const PADDING = 20;

interface ConversationCardProps {
  /** Of the window. */
  readonly width: number;
  readonly onPress: () => void;
}

export function ConversationCard({ width, onPress }: ConversationCardProps) {
  const { copy, isLao, palette } = useHubLook();
  const scale = useFontScale();
  // Grows with the text: 168 at a scale of 1 or less, 216 at 1.2, 288 at 1.5. Math.max stops a
  // reduced font size from shrinking the card.
  const minHeight = Math.ceil(168 + Math.max(0, scale - 1) * 240);
  const largeText = scale >= 1.2;
  // A share of the width inside the padding. The bubbles flex into the rest, so a narrow window
  // leaves them 36% instead of 40%.
  const wordsWidth = largeText ? '100%' : isNarrowHub(width) ? '64%' : '60%';
  // Built once and placed in one of two spots, never both. It is right-aligned only under the
  // bubbles, to match their edge.
  const tagline = (
    <MemberText
      variant="micro"
      style={[{ color: palette.onHeroMuted }, !largeText && styles.atEnd]}
    >
      {copy.conversationTagline}
    </MemberText>
  );
  // The words get the card's height less its padding, 168 - 40 = 128 at scale 1, which gives the
  // spring room to push the pill to the bottom. The bubbles are hidden from screen readers, since
  // the button already carries a label.
  return (
    <Pressable
      testID="translation-conversation"
      role="button"
      aria-label={copy.conversation}
      onPress={onPress}
      style={({ pressed }) => [
        styles.card,
        { minHeight, backgroundColor: palette.hero, opacity: pressed ? 0.94 : 1 },
      ]}
    >
      <View style={[styles.glow, { backgroundColor: palette.heroGlow }]} />
      <View style={[styles.words, { width: wordsWidth, minHeight: minHeight - 2 * PADDING }]}>
        <MemberText variant={isLao ? 'h2' : 'h1'} bold style={{ color: palette.onHero }}>
          {copy.conversation}
        </MemberText>
        <MemberText variant="caption" style={{ color: palette.onHeroMuted }}>
          {copy.conversationHint}
        </MemberText>
        {largeText && tagline}
        <View style={styles.spring} />
        <View style={[styles.enter, { backgroundColor: palette.surface }]}>
          <MemberText variant="bodySmall" bold style={[styles.shrink, { color: palette.heroText }]}>
            {copy.enter}
          </MemberText>
          <ArrowRight size={16} color={palette.heroText} />
        </View>
      </View>
      {!largeText && (
        <View aria-hidden style={styles.bubbles}>
          <View style={[styles.bubble, styles.first, { backgroundColor: palette.surface }]}>
            <AppText variant="h4" style={{ color: palette.heroText }}>
              你好
            </AppText>
            <View style={[styles.dot, { backgroundColor: palette.star }]} />
          </View>
          <View style={[styles.bubble, styles.second, { backgroundColor: palette.heroBubble }]}>
            <AppText variant="h4" isLao style={{ color: palette.heroText }}>
              ສະບາຍດີ
            </AppText>
          </View>
          {tagline}
        </View>
      )}
    </Pressable>
  );
}

/**
 * The glow hangs over the top right corner by its negative offsets, and the card's hidden overflow
 * cuts it to the rounded edge.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', padding: PADDING, borderRadius: 24, overflow: 'hidden' },
  glow: { position: 'absolute', top: -70, right: -56, width: 200, height: 200, borderRadius: 100 },
  words: { gap: 4 },
  spring: { flexGrow: 1, minHeight: 6 },
  shrink: { flexShrink: 1 },
  enter: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 6,
    maxWidth: '100%',
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 999,
  },
  bubbles: { flex: 1, alignItems: 'flex-end', justifyContent: 'center', gap: 8, marginRight: -4 },
  bubble: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: 7,
    borderRadius: 16,
  },
  first: { marginRight: 22, borderBottomLeftRadius: 4 },
  second: { borderBottomRightRadius: 4 },
  dot: { width: 6, height: 6, borderRadius: 3 },
  atEnd: { textAlign: 'right' },
});
