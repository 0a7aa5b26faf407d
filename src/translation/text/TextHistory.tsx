import History from 'lucide-react-native/icons/rotate-ccw-clock';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { MemberText } from '../../ui/member/MemberFeedback';
import { DailyPlaybackButton } from './PlaybackButtons';
import type { TranslationSpeechState } from './speechState';
import { type TranslateCopy, translateCopy } from './translateCopy';
import {
  ACTIONS,
  type OnTranslateAction,
  type TextTranslationRecord,
  type TranslateScreenView,
} from './translateView';

const VERBS: Partial<Record<TranslationSpeechState, keyof TranslateCopy['history']['verbs']>> = {
  loading: 'cancel',
  playing: 'pause',
  buffering: 'pause',
  paused: 'resume',
  loadError: 'retry',
};

const historySpeechLabel = (
  { speechState, source }: TextTranslationRecord,
  { history }: TranslateCopy,
) => `${history.verbs[VERBS[speechState] ?? 'play']}${history.speech}${source}`;

interface TextHistoryProps {
  readonly view: TranslateScreenView;
  readonly onAction: OnTranslateAction;
}

export function TextHistory({ view, onAction }: TextHistoryProps) {
  const { colors } = useTheme();
  const { t, history, interfaceLanguage: language } = view;
  return (
    <View style={styles.section}>
      <MemberText variant="h3" bold role="heading">
        {t.history.title}
      </MemberText>
      {view.historyHint && (
        <MemberText variant="caption" colorVariant="secondary">
          {view.historyHint}
        </MemberText>
      )}
      {view.historyFeedback}
      {history.map((row) => (
        <Row key={row.id} row={row} language={language} onAction={onAction} />
      ))}
      {history.length === 0 && view.historyEmpty && (
        <View style={styles.empty}>
          <History size={28} color={colors.onSurfaceVariant} />
          <MemberText colorVariant="secondary" center>
            {t.history.empty}
          </MemberText>
        </View>
      )}
    </View>
  );
}

interface RowProps {
  readonly row: TextTranslationRecord;
  readonly language: LanguageCode;
  readonly onAction: OnTranslateAction;
}

const Row = memo(function Row({ row, language, onAction }: RowProps) {
  const { colors } = useTheme();
  const t = translateCopy[language];
  const isLao = language === 'lo';
  return (
    <View
      testID={`translation-history-${row.id}`}
      style={[styles.row, { borderColor: colors.outlineVariant }]}
    >
      <View style={styles.texts}>
        <AppText variant={row.target === 'zh' ? 'laoBody' : 'body'} bold>
          {row.source}
        </AppText>
        <AppText variant={row.target === 'lo' ? 'laoBody' : 'body'} colorVariant="secondary">
          {row.translation}
        </AppText>
      </View>
      <View style={styles.buttons}>
        {row.sourceHasAudio && (
          <DailyPlaybackButton
            testID={`translation-history-source-speech-${row.id}`}
            state={row.sourceSpeechState}
            label={t.original}
            accessibilityLabel={`${t.history.sourceSpeech}${row.source}`}
            isLao={isLao}
            onPress={() => onAction({ name: ACTIONS.historySourceSpeech, values: [], item: row })}
          />
        )}
        {row.hasAudio && (
          <DailyPlaybackButton
            testID={`translation-history-speech-${row.id}`}
            state={row.speechState}
            accessibilityLabel={historySpeechLabel(row, t)}
            isLao={isLao}
            onPress={() => onAction({ name: ACTIONS.historySpeech, values: [], item: row })}
          />
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  section: { gap: 4, marginTop: 12, paddingHorizontal: 4 },
  empty: { alignItems: 'center', gap: 8, paddingVertical: 32 },
  // Side by side where that leaves the text room to be read; else the buttons go under it.
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 8,
    paddingTop: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  texts: { flexGrow: 1, flexShrink: 1, flexBasis: 240, gap: 2, paddingBottom: 8 },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    flexShrink: 1,
    marginLeft: 'auto',
    justifyContent: 'flex-end',
  },
});
