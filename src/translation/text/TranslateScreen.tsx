import ArrowLeftRight from 'lucide-react-native/icons/arrow-left-right';
import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { fmt } from '../../core/i18n/languageProfile';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { FavoriteButton } from '../../ui/favorite/FavoriteButton';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { MemberText } from '../../ui/member/MemberFeedback';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { GrowingInput } from '../common/GrowingInput';
import { RoundButton } from '../common/RoundButton';
import { ResultSpeechButton } from './PlaybackButtons';
import { TextHistory } from './TextHistory';
import {
  ACTIONS,
  type OnTranslateAction,
  type TranslateScreenAction,
  type TranslateScreenView,
} from './translateView';

interface TranslateScreenProps {
  readonly view: TranslateScreenView;
  readonly onAction: OnTranslateAction;
}

interface BlockProps {
  readonly view: TranslateScreenView;
  readonly isLao: boolean;
  /** Of the source and the target language. */
  readonly names: readonly [string, string];
  readonly act: (name: TranslateScreenAction['name'], ...values: string[]) => unknown;
}

/** Draws the text screen from its view model, and reports what is pressed by name. */
export function TranslateScreen({ view, onAction }: TranslateScreenProps) {
  const insets = useSafeAreaInsets();
  const { zh, lao } = view.t.format.languageNames;
  const block: BlockProps = {
    view,
    isLao: view.interfaceLanguage === 'lo',
    names: view.isZhToLao ? [zh, lao] : [lao, zh],
    act: (name, ...values) => onAction({ name, values }),
  };
  return (
    <ScreenContainer muted>
      <AppTopAppBar
        testID="translation-header"
        titleTestID="translation-header-title"
        title={view.t.title}
        onBack={() => block.act(ACTIONS.goBack)}
      />
      <KeyboardAvoidingView
        behavior="padding"
        keyboardVerticalOffset={insets.top}
        style={styles.fill}
      >
        <AppScrollView
          contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + 24 }]}
        >
          <DirectionBar {...block} />
          <InputCard {...block} />
          {view.translationFeedback}
          <ResultCard {...block} />
          {view.speechFeedback}
          <TextHistory view={view} onAction={onAction} />
          {view.footer}
        </AppScrollView>
      </KeyboardAvoidingView>
    </ScreenContainer>
  );
}

function DirectionBar({ view, names: [source, target], act }: BlockProps) {
  const { translation } = useTheme().colors.context;
  return (
    <View style={styles.direction}>
      <MemberText variant="h3" bold style={styles.fill}>
        {source}
      </MemberText>
      <RoundButton
        label={view.t.translate.swapTitle}
        disabled={view.loading}
        onPress={() => act(ACTIONS.swap)}
        style={{ backgroundColor: translation.container }}
      >
        <ArrowLeftRight size={20} color={translation.icon} />
      </RoundButton>
      <MemberText variant="h3" bold style={[styles.fill, styles.textAtEnd]}>
        {target}
      </MemberText>
    </View>
  );
}

function InputCard({ view, isLao, names: [source], act }: BlockProps) {
  const { colors } = useTheme();
  const { emphasis, onEmphasis } = colors.context.translation;
  const { t, loading, maxCharacters } = view;
  const off = loading || view.disabled;
  return (
    <View
      style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.outlineVariant }]}
    >
      <GrowingInput
        value={view.sourceText}
        onChangeText={(text) => act(ACTIONS.edit, text)}
        accessibilityLabel={view.inputLabel}
        placeholder={fmt(t.translate.inputPlaceholder, { lang: source })}
        readOnly={loading}
        maxLength={maxCharacters ? maxCharacters * 2 : 40_000}
        isLao={!view.isZhToLao}
        fontSize={18}
        lineHeight={view.isZhToLao ? 30 : 36}
        minHeight={72}
        maxHeight={220}
        style={styles.input}
      />
      {maxCharacters !== undefined && (
        <AppText variant="caption" colorVariant="secondary">
          {`${view.characterCount}/${maxCharacters}`}
        </AppText>
      )}
      <View style={styles.controls}>
        {view.result && view.sourceSpeech && (
          <ResultSpeechButton
            {...view.sourceSpeech}
            isLao={isLao}
            testID="translation-source-speech"
            onPress={() => act(ACTIONS.sourceSpeech)}
          />
        )}
        <AppPressable
          role="button"
          aria-busy={loading}
          disabled={off}
          onPress={() => act(ACTIONS.translate)}
          style={[styles.translate, { backgroundColor: emphasis, opacity: off ? 0.5 : 1 }]}
        >
          <MemberText variant="h4" bold style={{ color: onEmphasis }}>
            {loading ? t.translate.translating : t.translate.translate}
          </MemberText>
        </AppPressable>
      </View>
    </View>
  );
}

function ResultCard({ view, isLao, names: [, target], act }: BlockProps) {
  const { colors } = useTheme();
  const { containerStrong, icon } = colors.context.translation;
  if (!view.result) return null;
  const CopyGlyph = view.copied ? Check : Copy;
  return (
    <View
      testID="translation-result"
      style={[
        styles.card,
        styles.result,
        { backgroundColor: colors.surface, borderColor: containerStrong },
      ]}
    >
      <View style={styles.resultHeader}>
        <View style={styles.resultLabel}>
          <MemberText variant="caption" colorVariant="secondary">
            {fmt(view.t.translate.resultLabel, { lang: target })}
          </MemberText>
        </View>
        <RoundButton label={view.copyLabel} onPress={() => act(ACTIONS.copy)}>
          <CopyGlyph size={20} color={view.copied ? icon : colors.onSurfaceVariant} />
        </RoundButton>
        <FavoriteButton
          testID="translation-favorite"
          iconOnly
          size={24}
          selected={view.isFavorited}
          busy={view.favoriteBusy}
          error={view.favoriteError}
          onPress={() => act(ACTIONS.favorite)}
        />
      </View>
      <AppText variant={view.isZhToLao ? 'laoTitle' : 'h3'} bold aria-live="polite">
        {view.result.translation}
      </AppText>
      {view.speech && (
        <View style={styles.atEnd}>
          <ResultSpeechButton
            {...view.speech}
            isLao={isLao}
            testID="translation-speech"
            onPress={() => act(ACTIONS.speech)}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { gap: 12, paddingHorizontal: 16, paddingTop: 12 },
  direction: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  textAtEnd: { textAlign: 'right' },
  atEnd: { alignItems: 'flex-end' },
  card: { gap: 8, padding: 16, borderRadius: 20, borderWidth: 1 },
  input: { padding: 0 },
  controls: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  translate: {
    minWidth: 100,
    minHeight: 48,
    marginLeft: 'auto',
    paddingHorizontal: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    overflow: 'hidden',
  },
  result: { paddingTop: 4, borderWidth: 2 },
  resultHeader: { flexDirection: 'row', alignItems: 'flex-start', marginRight: -10 },
  resultLabel: { flex: 1, minHeight: 48, justifyContent: 'center' },
});
