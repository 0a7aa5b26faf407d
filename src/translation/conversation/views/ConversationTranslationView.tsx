/*
 * Lays out the conversation screen: a top bar, the history and the composer. All state comes in
 * through `view` and all actions go back through its callbacks, so nothing is stored here. The
 * selection drives the bar, which shows the translation direction while nothing is selected and
 * the selection's count and delete button otherwise. The history gets fewer props than the
 * composer, so that typing does not redraw it.
 */
import ArrowLeftRight from 'lucide-react-native/icons/arrow-left-right';
import Trash from 'lucide-react-native/icons/trash';
import { KeyboardAvoidingView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { fmt, type LanguageCode, oppositeLanguage } from '../../../core/i18n/languageProfile';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { AppTopAppBar } from '../../../ui/appBar/AppTopAppBar';
import { AppSafeAreaView } from '../../../ui/layout/AppSafeAreaView';
import { MemberText } from '../../../ui/member/MemberFeedback';
import { DelayedActivityIndicator } from '../../../ui/states/DelayedActivityIndicator';
import { RoundButton } from '../../common/RoundButton';
import { conversationCopy } from '../conversationCopy';
import { ConversationComposer } from './ConversationComposer';
import { ConversationHistory } from './ConversationHistory';
import type { ConversationViewProps } from './viewProps';

const EDGES = ['top', 'right', 'bottom', 'left'] as const;
/** From here on, both language names fit in large text. */
const ROOMY_WIDTH = 340;

/**
 * A new prop that changes while typing must also be taken out of `settled`, or the history will be
 * drawn again at each keystroke.
 */
export function ConversationTranslationView(view: ConversationViewProps) {
  const { colors } = useTheme();
  // Without what changes from key to key, the memoised list is left alone.
  const { draft, canSend, feedback, feedbackError, ...settled } = view;
  // The top bar stands outside the keyboard-avoiding area, so it stays put while the history gives
  // up height and the composer rises.
  return (
    <AppSafeAreaView edges={EDGES} style={[styles.fill, { backgroundColor: colors.surface }]}>
      <TopBar {...view} />
      <KeyboardAvoidingView behavior="padding" style={styles.fill}>
        <ConversationHistory {...settled} />
        <ConversationComposer {...view} />
      </KeyboardAvoidingView>
    </AppSafeAreaView>
  );
}

/**
 * One back control serves two purposes: with nothing selected it calls `onBack`, otherwise
 * `onExitSelection`. Both are blocked while a deletion runs.
 */
function TopBar({ language, target, selectedIds, deleting, ...view }: ConversationViewProps) {
  const { colors } = useTheme();
  const copy = conversationCopy[language];
  const n = selectedIds.length;
  // The mode is derived from the number of selected ids, so clearing the selection is enough to
  // bring the normal bar back.
  if (n === 0) {
    return (
      <AppTopAppBar
        title={copy.title}
        titleAlignment="center"
        titleContent={
          <ConversationDirection language={language} target={target} onSwap={view.onSwap} />
        }
        onBack={view.onBack}
        backDisabled={deleting}
      />
    );
  }
  // During a deletion the delete button is disabled as well, which keeps a second press from
  // sending the same request again.
  return (
    <AppTopAppBar
      title={fmt(copy.selected, { n })}
      titleAlignment="start"
      navigationIcon="close"
      backAccessibilityLabel={copy.exitSelection}
      onBack={view.onExitSelection}
      backDisabled={deleting}
      action={
        <RoundButton
          label={fmt(copy.deleteSelected, { n })}
          disabled={deleting}
          busy={deleting}
          onPress={view.onDeleteSelected}
        >
          {deleting ? (
            <DelayedActivityIndicator color={colors.error} />
          ) : (
            <Trash size={22} color={colors.error} />
          )}
        </RoundButton>
      }
    />
  );
}

/**
 * Reads from left to right as source, swap, target. Only the target is passed in; the source is
 * its opposite, so the two names cannot be the same language.
 */
function ConversationDirection({
  language,
  target,
  onSwap,
}: Pick<ConversationViewProps, 'language' | 'target' | 'onSwap'>) {
  const palette = useTheme().colors.semantic.stitchConversation;
  // Comes from a hook, so the size cap is worked out again when the window is resized or turned.
  const { width } = useWindowDimensions();
  const copy = conversationCopy[language];
  // The Lao names begin alike: cut short, they would be the same.
  const largest = width < ROOMY_WIDTH ? 1 : 1.2;
  // Both names are written in the interface language, which is why the line height depends on
  // `language` and not on `of`. With a cap of 1.2 the 18 point name grows to 21.6 at most; on a
  // window narrower than 340 it stays at 18.
  const name = (of: LanguageCode) => (
    <MemberText
      role="heading"
      bold
      numberOfLines={1}
      maxFontSizeMultiplier={largest}
      style={[styles.name, { color: palette.heading, lineHeight: language === 'lo' ? 28 : 26 }]}
    >
      {copy.languageNames[of]}
    </MemberText>
  );
  return (
    <View style={styles.direction}>
      {name(oppositeLanguage(target))}
      <RoundButton label={copy.swap} onPress={onSwap}>
        <View style={[styles.swap, { backgroundColor: palette.swap }]}>
          <ArrowLeftRight size={18} color={palette.primary} />
        </View>
      </RoundButton>
      {name(target)}
    </View>
  );
}

/**
 * The names may shrink, so a tight row shortens them before it squeezes the swap button.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  direction: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    maxWidth: '100%',
    marginVertical: -4,
  },
  name: { flexShrink: 1, fontSize: 18 },
  swap: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 17 },
});
