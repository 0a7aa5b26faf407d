/*
 * Draws the playback controls for a clip in one of three forms: a tile for matching pairs, large
 * buttons with an optional slow one, or a plain button. `GameAudioControls` picks the form and
 * adds a message when the clip is unavailable or has failed. The forms keep no playback state:
 * they ask the shared controller for the state of an `id` at a given rate and hand presses back to
 * `controller.play`. The pair tile and the plain button also report a selection before they play.
 */
import Turtle from 'lucide-react-native/icons/turtle';
import Volume2 from 'lucide-react-native/icons/volume-2';
import { StyleSheet, View } from 'react-native';
import { PlaybackGlyph, playbackLabel } from '../../design/playback';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { AppButton } from '../../ui/button/AppButton';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import type { GameLanguage } from '../api/questionRecords';
import { AText } from '../kit/AText';
import { Tile } from '../kit/buttons';
import { gameRendererCopy } from '../kit/gameRendererCopy';
import { layout, useCoursePalette } from '../kit/look';
import { GameCard, IconBox } from '../kit/surfaces';
import { type Clip, isActiveState, isAvailable } from './gamePlayer';
import type { GameAudioController } from './useGameAudio';

interface GameAudioControlsProps {
  readonly audio: Clip;
  readonly id: string;
  readonly locale: GameLanguage;
  readonly controller: GameAudioController;
  readonly disabled?: boolean;
  readonly selected?: boolean;
  readonly onSelect?: () => void;
  readonly label?: string;
  /** Given only in lists of pairs. */
  readonly matched?: boolean;
  readonly vocabulary?: boolean;
  readonly hero?: boolean;
  readonly slowEnabled?: boolean;
  readonly argonPair?: boolean;
}

export function GameAudioControls(props: GameAudioControlsProps) {
  const { audio, id, locale, controller, hero } = props;
  const palette = useCoursePalette();
  const available = isAvailable(audio);
  const large = hero || props.vocabulary;
  // `matched` has three meanings: undefined is a clip outside a list of pairs, false one that is
  // still unpaired, true one that is done. So `argonPair` with `matched` false gives a pair tile,
  // but without `matched` it has no effect.
  const paired = props.argonPair && props.matched !== undefined;
  // The order decides: the pair tile wins over the large buttons, so `hero` on a paired clip gives
  // neither those nor the card around them.
  const Form = paired ? PairClip : large ? LargeButtons : PlainButton;
  const Frame = hero && !paired ? GameCard : View;
  // A hero clip without audio shows just an icon in place of its buttons. The message also covers
  // a clip that is available but failed; there the buttons stay, so it can be tried again.
  return (
    <Frame style={layout.tight}>
      {hero && !paired && !available ? (
        <View style={layout.centred}>
          <MaterialSymbol name="volume_up" size={36} color={palette.onDisabled} />
        </View>
      ) : (
        <Form {...props} />
      )}
      {(!available || controller.failed(id)) && (
        <AText
          aria-live="polite"
          size={paired ? 11 : 13}
          weight="500"
          center={large}
          color={palette.onError}
        >
          {gameRendererCopy[locale].audioUnavailable}
        </AText>
      )}
    </Frame>
  );
}

function PairClip(props: GameAudioControlsProps) {
  const { audio, id, controller, matched, label } = props;
  const palette = useCoursePalette();
  const copy = gameRendererCopy[props.locale];
  // A matched tile counts as idle whatever the controller says, so a clip still sounding when its
  // pair is made does not show as playing.
  const state = matched ? 'idle' : controller.state(id, 1);
  // Matched overrides selected, both in the look and in what is announced to assistive technology.
  const selected = Boolean(props.selected && !matched);
  return (
    <Tile
      tone={matched ? 'off' : selected ? 'selected' : 'plain'}
      accessibilityLabel={`${label ?? copy.audio} · ${copy.normal}`}
      aria-selected={selected}
      disabled={props.disabled || matched || !isAvailable(audio)}
      style={[layout.row, styles.pair, matched && styles.matched]}
      onPress={() => {
        // The selection is reported first and does not wait for the sound. The result of `play` is
        // not awaited, so slow loading can't hold back the choice.
        props.onSelect?.();
        void controller.play(id, audio, 1, true);
      }}
    >
      <IconBox size={36} color={matched ? palette.outline : palette.primary}>
        <PlaybackGlyph
          iconOnly
          state={state}
          size={18}
          color={matched ? palette.muted : palette.onPrimary}
        />
      </IconBox>
      <View style={layout.fill}>
        <AText>{label}</AText>
        <AText size={10} color={palette.muted}>
          {matched ? copy.matched : state === 'playing' ? '正在播放…' : '点击试听'}
        </AText>
      </View>
    </Tile>
  );
}

/**
 * Offers one clip at two rates. Each tile has its own state from the controller, so playing slowly
 * can light the slow tile while the normal one stays as it was. A failure is asked for by `id`
 * alone and changes the normal tile's label.
 */
function LargeButtons({
  audio,
  id,
  locale,
  controller,
  disabled,
  hero,
  slowEnabled,
}: GameAudioControlsProps) {
  const palette = useCoursePalette();
  const copy = gameRendererCopy[locale];
  const available = isAvailable(audio);
  const off = disabled || !available;
  // The same rate has to go into `state` and `play`, since the controller is asked about a clip at
  // a certain rate. The hero tile's text spells out 0.6x, so a new value here needs a new text
  // there.
  const slowRate = hero ? 0.6 : 0.65;
  const state = controller.state(id, 1);
  const slowState = controller.state(id, slowRate);
  // A hero tile is filled even when idle; a smaller one only while its clip is active at the
  // normal rate.
  const lit = hero || isActiveState(state);
  const slowLit = isActiveState(slowState);
  // `off` is tested first because a disabled hero tile is also `lit`, and would otherwise get the
  // ink meant for a filled tile.
  const ink = off ? palette.onDisabled : lit ? palette.onPrimary : palette.primary;
  // An active slow tile is toned 'selected' in the hero form and 'filled' in the small one, so
  // only the small one needs the ink for a filled ground.
  const slowInk = slowLit && !hero ? palette.onPrimary : palette.pathLabel;
  const size = hero ? 36 : 16;
  // The speaker icon stands for idle at both sizes and also for playing on the small tile; other
  // states go to `PlaybackGlyph`. The slow tile is left out without available audio, and otherwise
  // depends on `disabled` alone.
  return (
    <View style={[layout.wrap, styles.buttons]}>
      <Tile
        tone={off ? 'off' : lit ? 'filled' : 'plain'}
        accessibilityLabel={
          controller.failed(id)
            ? copy.audioUnavailable
            : playbackLabel(state, locale, { idle: copy.normal })
        }
        aria-busy={state === 'buffering'}
        disabled={off}
        style={hero ? [styles.hero, !off && { backgroundColor: palette.audio }] : styles.beside}
        onPress={() => void controller.play(id, audio, 1, true)}
      >
        {available && (state === 'idle' || (!hero && state === 'playing')) ? (
          <Volume2 size={size} color={ink} />
        ) : (
          <PlaybackGlyph
            state={available ? state : 'unavailable'}
            iconOnly={!hero}
            size={size}
            color={ink}
          />
        )}
        <AText color={ink}>{hero ? '点击播放' : '常速发音'}</AText>
      </Tile>
      {available && slowEnabled && (
        <Tile
          tone={slowLit ? (hero ? 'selected' : 'filled') : 'plain'}
          accessibilityLabel="慢速拆读"
          aria-busy={slowState === 'buffering'}
          disabled={disabled}
          style={[
            hero ? styles.slow : styles.beside,
            slowLit && { borderColor: palette.primaryEdge },
          ]}
          onPress={() => void controller.play(id, audio, slowRate, true)}
        >
          <Turtle size={hero ? 28 : 16} color={slowInk} />
          <AText size={hero ? 11 : 12} color={slowInk}>
            {hero ? '慢速 0.6x' : '慢速拆读'}
          </AText>
        </Tile>
      )}
    </View>
  );
}

/** How a button looks once its item has been paired. */
export function useMatchedLook(matched: boolean | undefined) {
  // Meant to be spread into a button's props. Spreading null adds nothing, so an unmatched button
  // keeps its usual colours.
  const { disabled, onDisabled } = useTheme().colors.semantic.colorSurface;
  return matched ? { disabledPalette: { background: disabled, text: onDisabled } } : null;
}

/**
 * Without available audio the button is not drawn at all. Outside a list the label, if given,
 * still stands; in a list nothing is left here but the message that the parent adds.
 */
function PlainButton(props: GameAudioControlsProps) {
  const { audio, id, locale, controller, label, matched, selected } = props;
  const copy = gameRendererCopy[locale];
  // False counts as being in a list too. There the label moves into the button as its idle wording
  // and the button takes the full width; elsewhere the label stands as text above it.
  const inList = matched !== undefined;
  const matchedLook = useMatchedLook(matched);
  return (
    <>
      {label !== undefined && !inList && (
        <AppText m3Role="labelLarge">{selected ? `${label} · ${copy.selected}` : label}</AppText>
      )}
      {isAvailable(audio) && (
        <AppButton
          {...matchedLook}
          variant="secondary"
          title={copy.normal}
          fullWidth={inList}
          style={!inList && label === undefined && styles.alone}
          disabled={props.disabled || matched}
          selected={selected && !matched}
          playback={{
            state: matched ? 'idle' : controller.state(id, 1),
            media: 'audio',
            objectLabel: matched ? `${label ?? copy.audio} · ${copy.matched}` : label,
            idleLabel: inList && label ? label : copy.normal,
          }}
          onPress={() => {
            // Selects before playing, as the pair tile does, but leaves out the fourth argument of
            // `play` that the tiles pass as true.
            props.onSelect?.();
            void controller.play(id, audio, 1);
          }}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  pair: { minHeight: 68 },
  matched: { opacity: 0.55, borderBottomWidth: 2 },
  buttons: { justifyContent: 'center', gap: 12 },
  beside: { minHeight: 42, flexDirection: 'row', gap: 6 },
  hero: { minWidth: 96, minHeight: 96, borderWidth: 0, borderRadius: 24, gap: 4 },
  slow: { minWidth: 80, minHeight: 80, paddingHorizontal: 6, borderRadius: 20, gap: 4 },
  alone: { alignSelf: 'center' },
});
