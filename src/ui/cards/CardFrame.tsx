/*
 * Draws the frame shared by the card components and decides how its content can be touched. Props,
 * theme and surrounding surface go through `cardLook` for the measures and colours, while the
 * caller's style is split between the outer frame and the content. Inside the frame stands one of
 * three bodies: a playback pressable, a plain pressable or a view that is no control. The two
 * pressables share one set of props, so blocking, busy state, focus and role work alike in both.
 */
import { type ReactNode, useState } from 'react';
import {
  type ColorValue,
  type FocusEvent,
  Platform,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import {
  isWaitingState,
  type PlaybackPresentation,
  playbackState,
  spokenPlayback,
} from '../../design/playback/playbackState';
import { useTheme } from '../../design/theme/ThemeProvider';
import { CARD_TOKENS, createShadowStyle } from '../../design/tokens';
import { useKitText } from '../../design/typography/useKitText';
import { isFocusVisible } from '../../platform/focusVisible';
import { AppPressable } from '../pressable/AppPressable';
import { PlaybackPressable } from '../pressable/PlaybackPressable';
import { DelayedActivityIndicator } from '../states/DelayedActivityIndicator';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import {
  type CardDensity,
  type CardShape,
  type CardVariant,
  cardLook,
  splitCardStyle,
} from './cardLook';
import { useCardSurface } from './cardSurface';
import { mainTabSurface } from './mainTabSurface';

/** What the card plays when pressed. */
type CardPlayback = Pick<
  PlaybackPresentation,
  | 'state'
  | 'idleLabel'
  | 'objectLabel'
  | 'action'
  | 'restartOnResume'
  | 'cancelLoading'
  | 'pauseBuffering'
  | 'media'
> & { readonly audition?: boolean | undefined };

export interface CardFrameProps {
  children: ReactNode;
  /** "outlined" on a plain page, "plain" on a tinted one. */
  variant?: CardVariant | undefined;
  density?: CardDensity | undefined;
  /** Corner radius in place of the density's. */
  shape?: CardShape | undefined;
  /**
   * Blocks presses and dims the card. A card that is also busy is not dimmed.
   */
  disabled?: boolean | undefined;
  /**
   * Blocks presses like `disabled`, but keeps full opacity and reports the card as busy.
   */
  loading?: boolean | undefined;
  /** Given, the card is a checkbox. */
  selected?: boolean | undefined;
  /**
   * Without it the card is a plain view: neither `onPress` nor `playback` has any effect.
   */
  interactive?: boolean | undefined;
  onPress?: (() => void) | undefined;
  testID?: string | undefined;
  accessibilityLabel?: string | undefined;
  /** Makes the card a playback control. */
  playback?: CardPlayback | undefined;
  /** Language of the playback label. */
  isLao?: boolean | undefined;
  /** Places the card among others and arranges its content; its look stays its own. */
  style?: StyleProp<ViewStyle>;
  /**
   * Takes precedence over the background that the variant would give.
   */
  surfaceColor?: ColorValue | undefined;
  /**
   * Distance from the outer edge of the card to its content, in place of the density's padding.
   * The border is taken out of it, so 20 with a border of 1 leaves a padding of 19.
   */
  contentInset?: number | undefined;
  /** Any value selects the look of the main tabs. */
  appearance?: unknown;
}

export function CardFrame({
  children,
  disabled = false,
  loading = false,
  selected,
  interactive = false,
  onPress,
  testID,
  accessibilityLabel,
  playback,
  isLao,
  style,
  appearance,
  ...lookProps
}: CardFrameProps) {
  const { card, mainTabs } = useTheme().colors.semantic;
  const surface = useCardSurface();
  const { lang } = useKitText(isLao);
  const [focused, setFocused] = useState(false);

  const blocked = disabled || loading;
  // Waiting playback makes the card busy without blocking it, so a press still reaches the handler
  // while audio is being generated. `loading` does both.
  const busy = loading || (playback !== undefined && isWaitingState(playbackState(playback.state)));
  const look = cardLook(card, {
    ...lookProps,
    surface,
    disabled,
    busy,
    mainTabLook: Boolean(appearance),
  });
  // Flattening an absent style gives undefined, and the split needs an object to list the keys of.
  const own = splitCardStyle(StyleSheet.flatten(style) ?? {});
  // Parts get test IDs derived from the card's own: "card" gives "card-frame" and "card-content".
  // A card without an ID leaves its parts without one too.
  const named = (part: string) => testID && `${testID}-${part}`;

  // The box lies inside the frame's border, so it takes the inner radius. With the outer one its
  // clipped corners would not follow the border.
  const box = [
    styles.box,
    { gap: look.adjacent, padding: look.padding, borderRadius: look.innerRadius },
  ];
  const content = (
    <View testID={named('content')} style={[styles.content, { gap: look.gap }, own.content]}>
      {children}
    </View>
  );
  // Spread into whichever pressable is rendered. `selected` decides the role by being given at
  // all: `false` still makes an unchecked checkbox, and only undefined makes a button.
  const press = {
    testID,
    disabled: blocked,
    'aria-disabled': blocked,
    'aria-busy': busy,
    // The guard repeats what `disabled` asks for, so a blocked card does not run the handler even
    // if a press event reaches it.
    onPress: () => {
      if (!blocked) onPress?.();
    },
    // Not every focus counts: `isFocusVisible` judges the event, and its answer is what may show
    // the state border below.
    onFocus: (event: FocusEvent) => setFocused(isFocusVisible(event)),
    onBlur: () => setFocused(false),
    style: [box, styles.target],
    ...(selected === undefined
      ? { role: 'button' as const }
      : { role: 'checkbox' as const, 'aria-checked': selected, 'aria-selected': selected }),
  };

  // Later styles win. The caller's part comes first and `look.frame` last, so a caller cannot
  // change the width, radius, background, border or opacity. The main tab shadow and the elevated
  // shadow do not meet, because `cardLook` reports no elevation for the main tab look.
  return (
    <View
      testID={named('frame')}
      style={[
        own.frame,
        Boolean(appearance) && mainTabSurface(mainTabs),
        look.elevated && createShadowStyle('level1', card.shadow, Platform.OS),
        look.frame,
      ]}
    >
      {interactive && playback && (
        <PlaybackPressable {...press} accessibilityLabel={spokenPlayback(playback, lang)}>
          {content}
        </PlaybackPressable>
      )}
      {interactive && !playback && (
        <AppPressable
          {...press}
          accessibilityLabel={accessibilityLabel}
          stateColor={card.text}
          focusIndicator={false}
        >
          {content}
          {(selected !== undefined || loading) && (
            <Indicator selected={selected} loading={loading} color={card.text} />
          )}
        </AppPressable>
      )}
      {!interactive && (
        <View
          testID={testID}
          accessible={accessibilityLabel !== undefined}
          accessibilityLabel={accessibilityLabel}
          aria-disabled={disabled || undefined}
          style={box}
        >
          {content}
        </View>
      )}
      {(selected || (interactive && focused && !blocked)) && (
        <View
          aria-hidden
          testID={named('state-border')}
          style={[
            styles.stateBorder,
            // Out over the card's own border.
            { margin: -look.borderWidth, borderRadius: look.radius, borderColor: card.text },
          ]}
        />
      )}
    </View>
  );
}

interface IndicatorProps {
  /**
   * Undefined means that there is no choice to show, so the spinner stands without a symbol.
   */
  selected: boolean | undefined;
  loading: boolean;
  color: string;
}

/** Keeps its place while loading, so that the card never changes its size. */
function Indicator({ selected, loading, color }: IndicatorProps) {
  return (
    <View aria-hidden style={styles.indicator}>
      {selected !== undefined && (
        <MaterialSymbol
          name={selected ? 'check_circle' : 'radio_button_unchecked'}
          color={color}
          style={loading && styles.invisible}
        />
      )}
      {loading && (
        <View style={styles.spinner}>
          <DelayedActivityIndicator color={color} />
        </View>
      )}
    </View>
  );
}

/**
 * The spinner and the state border are laid over their parents with absolute positions, so showing
 * or hiding them moves nothing. The state border also lets touches through; otherwise it would
 * cover the pressable beneath it.
 */
const styles = StyleSheet.create({
  // Grows with a card that its caller made taller.
  box: { flexGrow: 1, flexDirection: 'row', overflow: 'hidden' },
  target: { minHeight: CARD_TOKENS.touch },
  content: { flex: 1, minWidth: 0 },
  indicator: {
    width: CARD_TOKENS.indicator,
    minHeight: CARD_TOKENS.indicator,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  invisible: { opacity: 0 },
  spinner: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
  },
  stateBorder: {
    ...StyleSheet.absoluteFill,
    borderWidth: CARD_TOKENS.stateBorder,
    pointerEvents: 'none',
  },
});
