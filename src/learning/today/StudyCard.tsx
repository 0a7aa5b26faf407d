import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { AppButton } from '../../ui/button/AppButton';
import { AppCard } from '../../ui/cards/AppCard';
import { LaoText } from '../../ui/symbols/LaoText';
import { useTapShield } from '../../ui/tapShield/useTapShield';
import { isLinkExpired, playbackOf } from '../data/audioLink';
import { answerLines } from '../data/materialTexts';
import { useScreenPlayer } from '../data/useScreenPlayer';
import { STUDY_OUTCOMES, type StudyOutcome, type TodayStudyItem } from './studyApi';
import { todayStudyCopy } from './todayStudyCopy';

interface StudyCardProps {
  readonly item: TodayStudyItem;
  readonly revealed: boolean;
  /** A rating is being saved. */
  readonly busy: boolean;
  /** The deck is being read. */
  readonly checking: boolean;
  readonly reveal: () => void;
  readonly rate: (outcome: StudyOutcome) => void;
  /** Reads the deck again, which renews its links. */
  readonly refresh: () => void;
}

export function StudyCard({ item, revealed, busy, checking, reveal, ...props }: StudyCardProps) {
  const { colors } = useTheme();
  const navigation = useSocialNavigation();
  const { lang } = useI18n();
  const copy = todayStudyCopy[lang];
  const player = useScreenPlayer();
  useTapShield(revealed);
  const { contentId, material } = item;
  const link = playbackOf(material.audio);
  const reading = material.romanization || material.phonetic;
  const answers = [...new Set(answerLines(material))];
  const playing = player.state === 'playing';

  function play(): void {
    if (playing) player.pause();
    else if (link && isLinkExpired(link)) props.refresh();
    else if (link) void player.load(link.url);
  }

  return (
    <View style={styles.column}>
      <AppCard
        shape="xl"
        surfaceColor={colors.semantic.mainTabs.canvas}
        contentInset={20}
        testID="study-card"
        style={styles.face}
      >
        {material.language === 'lo' ? (
          <LaoText center variant="laoDisplay" testID="study-display">
            {material.display}
          </LaoText>
        ) : (
          <AppText center variant="display" testID="study-display">
            {material.display}
          </AppText>
        )}
        {reading ? (
          <AppText center colorVariant="learning">
            {reading}
          </AppText>
        ) : null}
        <AppButton
          variant="ghost"
          title={playing ? copy.pause : copy.play}
          leadingIcon={link && <MainTabIcon name="volume" color={colors.learning} />}
          disabled={!link || busy}
          loading={player.state === 'loading'}
          onPress={play}
          style={styles.centred}
        />
        {!link && (
          <AppText center m3Role="bodySmall" colorVariant="secondary">
            {copy.noAudio}
          </AppText>
        )}
        {player.error ? (
          <AppText role="alert" center m3Role="bodySmall" colorVariant="error">
            {copy.audioError}
          </AppText>
        ) : null}
        {revealed && (
          <View style={[styles.answer, { borderColor: colors.outlineVariant }]}>
            {answers.map((line) => (
              <AppText key={line} center m3Role="titleLarge">
                {line}
              </AppText>
            ))}
            {answers.length === 0 && (
              <AppText center colorVariant="secondary">
                {copy.meanings}
              </AppText>
            )}
            <AppButton
              variant="ghost"
              title={copy.detail}
              disabled={busy}
              onPress={() => navigation.navigate('Knowledge', { contentId })}
              style={styles.centred}
            />
          </View>
        )}
      </AppCard>

      {revealed ? (
        <View style={styles.ratings}>
          {STUDY_OUTCOMES.map((outcome) => (
            <View key={outcome} style={styles.rating}>
              <AppButton
                variant={outcome === 'again' ? 'danger' : 'secondary'}
                context="learning"
                title={copy[outcome]}
                disabled={busy || checking}
                onPress={() => {
                  player.release();
                  props.rate(outcome);
                }}
              />
            </View>
          ))}
        </View>
      ) : (
        <AppButton context="learning" title={copy.reveal} onPress={reveal} />
      )}
      {busy && (
        <AppText center aria-live="polite" m3Role="bodySmall" colorVariant="secondary">
          {copy.saved}
        </AppText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 16 },
  face: { gap: 6 },
  centred: { alignSelf: 'center' },
  answer: { gap: 6, marginTop: 4, paddingTop: 20, borderTopWidth: 1 },
  ratings: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  rating: { flexBasis: '45%', flexGrow: 1 },
});
