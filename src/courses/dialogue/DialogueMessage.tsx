import User from 'lucide-react-native/icons/user';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import { PlaybackGlyph } from '../../design/playback';
import { PlaybackPressable } from '../../ui/pressable/PlaybackPressable';
import { LessonText } from '../material/LessonText';
import { useDialogueColors } from './dialogueColors';
import { dialogueCopy as COPY, type DialogueMode } from './dialogueLines';

interface DialogueMessageProps {
  readonly role: string;
  readonly right: boolean;
  readonly original: string;
  readonly translation?: string | null | undefined;
  readonly phonetic?: string | null | undefined;
  readonly mode: DialogueMode;
  readonly available: boolean;
  readonly playing: boolean;
  readonly loading: boolean;
  readonly error: boolean;
  readonly onPlay: () => void;
  readonly onLongPress?: (() => void) | undefined;
  readonly actions?: ReactNode;
  /** Of the bubble's own texts. */
  readonly language?: LanguageCode | undefined;
  readonly originalLanguage?: LanguageCode | undefined;
  readonly layout?: 'alternating' | 'aligned' | undefined;
}

/** One line of a dialogue, as a bubble. */
export function DialogueMessage(props: DialogueMessageProps) {
  const { right, mode, playing, error, phonetic, actions } = props;
  const { language = 'zh', originalLanguage = 'lo', layout = 'alternating' } = props;
  const colors = useDialogueColors();
  const { pick } = textsFor(language);
  const alternating = layout === 'alternating';
  const filled = right || !alternating;
  const showsOriginal = mode === 'both' || mode === originalLanguage;
  const frame = playing ? colors.primary : 'transparent';
  const translation = (
    <LessonText colorVariant="secondary">{props.translation || pick(COPY.untranslated)}</LessonText>
  );
  return (
    <View style={[styles.row, right && alternating && styles.mirrored]}>
      <View
        aria-hidden
        style={[
          styles.avatar,
          { backgroundColor: filled ? colors.primary : colors.surfaceContainer },
        ]}
      >
        <User size={18} color={filled ? colors.onPrimary : colors.primary} />
      </View>
      <View style={styles.body}>
        <View style={[styles.speaker, right && styles.atEnd]}>
          <LessonText variant="caption" colorVariant="secondary">
            {props.role}
          </LessonText>
          {playing && (
            <View style={[styles.badge, { backgroundColor: colors.reply }]}>
              <LessonText variant="micro" color={colors.primary} aria-live="polite">
                {pick(COPY.playing)}
              </LessonText>
            </View>
          )}
        </View>
        <View
          style={[
            styles.bubble,
            {
              backgroundColor: right ? colors.reply : colors.neutral,
              borderColor: error ? colors.error : frame,
            },
          ]}
        >
          <View style={styles.top}>
            <View style={styles.body}>
              {showsOriginal ? (
                <LessonText variant="h3" onLongPress={props.onLongPress}>
                  {props.original}
                </LessonText>
              ) : (
                translation
              )}
            </View>
            <LineSound {...props} language={language} />
          </View>
          {showsOriginal && phonetic ? (
            <LessonText variant="caption" colorVariant="secondary">
              {phonetic}
            </LessonText>
          ) : null}
          {mode === 'both' && (
            <View style={alternating && [styles.ruled, { borderTopColor: colors.outlineVariant }]}>
              {translation}
            </View>
          )}
          {actions ? <View style={[styles.actions, styles.atEnd]}>{actions}</View> : null}
          {error && (
            <LessonText variant="caption" colorVariant="error" aria-live="polite">
              {pick(COPY.failed)}
            </LessonText>
          )}
        </View>
      </View>
    </View>
  );
}

function LineSound(line: DialogueMessageProps & { readonly language: LanguageCode }) {
  const { available, playing, loading, error } = line;
  const colors = useDialogueColors();
  const word =
    (!available && COPY.noSound) || (error && COPY.retry) || (playing ? COPY.pause : COPY.listen);
  const state =
    (!available && 'unavailable') ||
    (loading && 'loading') ||
    (error && 'error') ||
    (playing ? 'playing' : 'idle');
  return (
    <PlaybackPressable
      role="button"
      aria-label={`${line.original} ${textsFor(line.language).pick(word)}`}
      disabled={!available || loading}
      onPress={line.onPlay}
      style={[styles.sound, { backgroundColor: playing ? colors.primary : colors.surface }]}
    >
      <PlaybackGlyph
        iconOnly
        state={state}
        size={24}
        color={playing ? colors.onPrimary : colors.primary}
      />
    </PlaybackPressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  mirrored: { flexDirection: 'row-reverse' },
  avatar: {
    width: 34,
    height: 34,
    borderRadius: 17,
    alignItems: 'center',
    justifyContent: 'center',
  },
  body: { flex: 1, gap: 4 },
  speaker: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  atEnd: { justifyContent: 'flex-end' },
  badge: { paddingHorizontal: 6, borderRadius: 8 },
  bubble: { gap: 6, padding: 12, borderRadius: 16, borderWidth: 1.5 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  sound: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
  ruled: { paddingTop: 8, borderTopWidth: 1 },
  actions: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
});
