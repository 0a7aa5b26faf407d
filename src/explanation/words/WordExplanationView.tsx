import BookOpen from 'lucide-react-native/icons/book-open';
import History from 'lucide-react-native/icons/history';
import Star from 'lucide-react-native/icons/star';
import { KeyboardAvoidingView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { RoundButton } from '../../translation/common/RoundButton';
import { AppSafeAreaView, AppScrollView, AppTopAppBar } from '../../ui';
import { TOP_APP_BAR_ACTION_STYLE } from '../../ui/appBar/appBarLayout';
import { InkText } from '../common/InkText';
import { ExplanationInput } from './ExplanationInput';
import { Card, usePalette } from './ExplanationParts';
import { ExplanationResult } from './ExplanationResult';
import { explanationCopy } from './explanationCopy';
import type { WordExplanationViewProps } from './viewProps';

const COLUMN = 354;

export function WordExplanationView(props: WordExplanationViewProps) {
  const palette = usePalette();
  const { width } = useWindowDimensions();
  const t = explanationCopy[props.language];
  const result = props.state === 'result' ? props.result : null;

  let body = <ExplanationInput {...props} />;
  if (result) body = <ExplanationResult {...props} result={result} />;
  else if (props.state === 'unavailable') {
    body = (
      <Card style={styles.unavailable}>
        <BookOpen size={36} color={palette.primary} />
        <InkText variant="h3" bold center role="heading" color={palette.text}>
          {t.unavailableTitle}
        </InkText>
        <InkText center color={palette.secondary}>
          {props.feedback || t.unavailableMessage}
        </InkText>
      </Card>
    );
  }

  return (
    <AppSafeAreaView
      edges={['top', 'bottom']}
      testID="word-explanation-screen"
      style={[styles.fill, { backgroundColor: palette.background }]}
    >
      <AppTopAppBar
        title={t.title}
        onBack={props.onBack}
        backButtonTestID="word-explanation-back"
        style={{ backgroundColor: palette.background }}
        action={
          <View style={styles.actions}>
            <RoundButton
              label={t.favorites}
              testID="word-explanation-open-favorites"
              onPress={props.onOpenFavorites}
              style={TOP_APP_BAR_ACTION_STYLE}
            >
              <Star size={21} color={palette.text} />
            </RoundButton>
            <RoundButton
              label={t.history}
              testID="word-explanation-open-history-header"
              onPress={props.onOpenHistory}
              style={TOP_APP_BAR_ACTION_STYLE}
            >
              <History size={21} color={palette.text} />
            </RoundButton>
          </View>
        }
      />
      <KeyboardAvoidingView behavior="padding" style={styles.fill}>
        <AppScrollView
          key={result?.id}
          contentContainerStyle={[
            styles.body,
            { paddingHorizontal: Math.max(18, (width - COLUMN) / 2), paddingTop: result ? 31 : 16 },
          ]}
        >
          {body}
        </AppScrollView>
      </KeyboardAvoidingView>
    </AppSafeAreaView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  actions: { flexDirection: 'row' },
  body: { paddingBottom: 32, gap: 14 },
  unavailable: { alignItems: 'center', paddingVertical: 40 },
});
