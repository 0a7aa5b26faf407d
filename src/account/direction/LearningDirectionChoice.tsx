/*
 * Draws the choice between the two languages for registering, switching or just looking, and hands
 * the result to callbacks. The mode decides which cards are offered, what is selected at first and
 * which words are used; the rules for that are plain functions, and only the selection is kept as
 * state here. A press on a card changes the selection, and the confirm button turns it into a
 * direction with both languages, or asks for a new proof of identity when the old one has expired.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { type LanguageCode, oppositeLanguage } from '../../core/i18n/languageProfile';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useFontScale } from '../../design/typography/useFontScale';
import type { LearningDirection } from '../../startup/identity/schemas';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import {
  AuthActionButton,
  DirectionCard,
  DirectionLayout,
  DirectionNotice,
} from './DirectionParts';
import { directionCopy } from './directionCopy';
import {
  type ChoiceMode,
  confirmTitle,
  directionNote,
  firstSelection,
  offeredLanguages,
} from './directionRules';

/**
 * Chinese first, then Lao. Both lines are shown whatever the app's language is.
 */
const HEADINGS = {
  choose: ['你想学习哪种语言？', 'ເຈົ້າຢາກຮຽນພາສາໃດ?'],
  show: ['你的学习语言', 'ພາສາຮຽນຂອງເຈົ້າ'],
} as const;
/**
 * The back label when the caller gives none and the choice is not read-only. It speaks of
 * returning to the login, so a caller that was opened from elsewhere passes its own.
 */
const LEAVE = { zh: '取消并返回登录', lo: 'ຍົກເລີກ ແລະ ກັບໄປເຂົ້າລະບົບ' } as const;
/**
 * Pure decoration, hidden from screen readers: the first bar is always the active one.
 */
const STEPS = [1, 2, 3];

interface LearningDirectionChoiceProps {
  /** A submission is running: nothing can be pressed. */
  readonly busy: boolean;
  /**
   * Gets both languages, the native one being derived as the opposite of the chosen one. It is not
   * called while `expired` is set.
   */
  readonly onSelect: (direction: LearningDirection) => void;
  readonly onCancel: () => void;
  readonly cancelAccessibilityLabel?: string | undefined;
  /**
   * An empty string counts as no error: no notice is shown and the button keeps its normal title.
   */
  readonly error?: string | undefined;
  /** Who wants to register has to prove again who they are. */
  readonly expired?: boolean | undefined;
  /**
   * Takes the place of `onSelect` on the confirm button while `expired` is set.
   */
  readonly onReverify?: (() => void) | undefined;
  /**
   * Read once, when the component mounts. A caller that wants a later value to count has to
   * remount it with another key.
   */
  readonly initialSelected?: LanguageCode | null | undefined;
  readonly readOnly?: boolean | undefined;
  /** What the account learns now. */
  readonly currentDirection?: LanguageCode | null | undefined;
  /**
   * Ignored when `readOnly` is set.
   */
  readonly mode?: 'register' | 'switch' | undefined;
}

/** The full-screen choice of a language to learn. What comes of it is the caller's business. */
export function LearningDirectionChoice({
  busy,
  onSelect,
  onCancel,
  cancelAccessibilityLabel,
  error,
  expired = false,
  onReverify,
  initialSelected = null,
  readOnly = false,
  currentDirection = null,
  mode: ownMode = 'register',
}: LearningDirectionChoiceProps) {
  const { lang } = useI18n();
  const { languageSelection: palette } = useTheme().colors.semantic;
  const { height } = useWindowDimensions();
  // Read-only outranks the mode given, so the rules below need to look at one value only.
  const mode: ChoiceMode = readOnly ? 'readOnly' : ownMode;
  // The first selection may come from the phone's language when none is given, but never in
  // read-only mode, where a guess would look like a fact about the account.
  const [selection, select] = useState(() => firstSelection(mode, initialSelected));

  const copy = directionCopy[lang];
  const offered = offeredLanguages(mode, currentDirection);
  // A read-only choice marks the current direction itself and not the state, which was fixed at
  // mount and would miss a language that becomes known later.
  const marked = readOnly ? currentDirection : selection;
  // What is not on offer any more can't be confirmed unseen.
  const selected = offered.find((language) => language === selection);
  // Switching shares the heading of the read-only view, since the account may already have a
  // language.
  const heading = HEADINGS[mode === 'register' ? 'choose' : 'show'];
  const note = directionNote(mode, currentDirection);

  // An expired proof goes first and needs no selection. Otherwise the selection must still be on
  // offer: with 'lo' selected and the current language turning into 'zh' in switch mode, only 'zh'
  // is offered, `selected` is undefined and nothing is sent.
  const confirm = () => {
    if (expired) onReverify?.();
    else if (selected) {
      onSelect({ native_language: oppositeLanguage(selected), learning_language: selected });
    }
  };

  return (
    <DirectionLayout
      title={copy.title}
      lang={lang}
      busy={busy}
      onBack={onCancel}
      backLabel={cancelAccessibilityLabel ?? (readOnly ? copy.back : LEAVE[lang])}
      footer={
        // With nothing else on offer, a button to switch would only go back.
        readOnly || offered.length === 1 ? (
          <AuthActionButton title={copy.back} onPress={onCancel} />
        ) : (
          <ConfirmButton
            title={confirmTitle({ mode, busy, expired, failed: Boolean(error) }, lang)}
            bilingual={mode === 'register' && !busy && !expired && !error}
            busy={busy}
            disabled={busy || !(selected || expired)}
            onPress={confirm}
          />
        )
      }
    >
      <View style={[styles.content, { paddingTop: height < 650 ? 24 : 48 }]}>
        {!readOnly && (
          <View aria-hidden style={styles.steps}>
            {STEPS.map((step) => (
              <View
                key={step}
                style={[
                  styles.step,
                  { backgroundColor: step === 1 ? palette.stepActive : palette.stepInactive },
                ]}
              />
            ))}
          </View>
        )}
        <View style={styles.hero}>
          <View style={[styles.badge, { backgroundColor: palette.badgeSurface }]}>
            <MaterialSymbol name="translate" size={28} color={palette.badgeIcon} />
          </View>
          <AppText m3Role="headlineSmall" bold center role="heading" style={tint(palette.heading)}>
            {heading[0]}
          </AppText>
          <AppText m3Role="titleMedium" center style={tint(palette.body)}>
            {heading[1]}
          </AppText>
        </View>
        <View style={styles.note}>
          <AppText m3Role="bodySmall" center style={tint(palette.secondary)}>
            {note[0]}
          </AppText>
          <AppText m3Role="bodySmall" center style={tint(palette.secondary)}>
            {note[1]}
          </AppText>
        </View>
        <View accessibilityRole="radiogroup" accessibilityLabel={copy.title} style={styles.cards}>
          {offered.map((language) => (
            <DirectionCard
              key={language}
              language={language}
              lang={lang}
              bilingual
              registration
              selected={marked === language}
              disabled={!readOnly && (busy || expired)}
              onPress={readOnly ? undefined : () => select(language)}
            />
          ))}
        </View>
        {expired ? (
          <DirectionNotice error text={copy.expired} lang={lang} />
        ) : (
          Boolean(error) && <DirectionNotice error text={error ?? ''} lang={lang} />
        )}
      </View>
    </DirectionLayout>
  );
}

interface ConfirmButtonProps {
  /**
   * Passed to the button even when the bilingual text is drawn in its place, so it has to fit the
   * state by itself.
   */
  readonly title: string;
  /**
   * Draws one fixed text in both languages instead of the title. The caller sets it only for a
   * registration that is not busy, expired or failed, because the other titles exist in one
   * language at a time.
   */
  readonly bilingual: boolean;
  readonly busy: boolean;
  readonly disabled: boolean;
  readonly onPress: () => void;
}

/** Says what is going on even while it waits, so the spinner takes the arrow's place, not the text's. */
function ConfirmButton({ title, bilingual, busy, disabled, onPress }: ConfirmButtonProps) {
  const { languageSelection: palette } = useTheme().colors.semantic;
  // Grows with the user's font size but never shrinks below the normal height. At a scale of 1.5
  // the label is at least 56 * 1.5 - 16 = 68 high, which makes 84 with the button's own 16.
  const scale = Math.max(1, useFontScale());
  // The label and the icon are both drawn here, so they have to follow the disabled state
  // themselves.
  const ink = disabled ? palette.onDisabled : palette.onPrimary;
  return (
    <AuthActionButton
      title={title}
      disabled={disabled}
      onPress={onPress}
      style={{ backgroundColor: palette.primary }}
      disabledPalette={{ text: palette.onDisabled, background: palette.disabled }}
      labelContent={
        // The button adds 8 above and below its label.
        <View style={[styles.label, { minHeight: 56 * scale - 16 }]}>
          <AppText m3Role="titleMedium" center style={tint(ink)}>
            {bilingual ? '确认并开始学习 · ຢືນຢັນ' : title}
          </AppText>
        </View>
      }
      trailingIcon={
        busy ? (
          <DelayedActivityIndicator color={ink} />
        ) : (
          <MaterialSymbol name="arrow_forward" size={20} color={ink} />
        )
      }
    />
  );
}

const tint = (color: string) => ({ color });

const styles = StyleSheet.create({
  content: { gap: 20 },
  steps: { flexDirection: 'row', justifyContent: 'center', gap: 6 },
  step: { width: 28, height: 4, borderRadius: 2 },
  hero: { alignItems: 'center', gap: 4 },
  badge: {
    width: 64,
    height: 64,
    borderRadius: 32,
    marginBottom: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  note: { gap: 2 },
  cards: { gap: 12 },
  label: { justifyContent: 'center' },
});
