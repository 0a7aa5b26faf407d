import Sparkles from 'lucide-react-native/icons/sparkles';
import { StyleSheet, View } from 'react-native';
import { textsFor } from '../../core/i18n/useText';
import type { GameKnowledgeItem } from '../api/knowledgeRecords';
import type { GameLanguage } from '../api/questionRecords';
import { GameAudioControls } from '../audio/GameAudioControls';
import { isAvailable } from '../audio/gamePlayer';
import { useGameAudioController } from '../audio/useGameAudio';
import { ArgonReveal } from '../kit/ArgonReveal';
import { AText } from '../kit/AText';
import { layout, useCoursePalette } from '../kit/look';
import { GameCard } from '../kit/surfaces';
import { clipOfItem } from './itemClips';
import { VocabularyDetails } from './VocabularyDetails';

interface GameKnowledgeCardProps {
  readonly item: GameKnowledgeItem;
  readonly language: GameLanguage;
  readonly locale: GameLanguage;
  readonly vocabulary?: boolean;
  readonly showPhonetics?: boolean;
  /** Reads the item again when one of its clips has run out. */
  readonly refresh?: () => Promise<GameKnowledgeItem | undefined>;
}

export function GameKnowledgeCard(props: GameKnowledgeCardProps) {
  const { item, language, locale, vocabulary = false, showPhonetics = true, refresh } = props;
  const palette = useCoursePalette();
  const controller = useGameAudioController(async (id) => clipOfItem(await refresh?.(), id));
  const card = item.details?.vocabularyCard;
  const lao = language === 'lo';
  return (
    <View style={styles.whole}>
      <ArgonReveal>
        <GameCard testID="game-knowledge-card">
          <View style={styles.head}>
            <AText center isLao={lao} style={vocabulary ? styles.largeWord : styles.word}>
              {item.text}
            </AText>
            {showPhonetics && Boolean(item.pronunciation) && (
              <AText center size={14} weight="700" color={palette.primary}>
                {`/${item.pronunciation}/`}
              </AText>
            )}
            <View style={[styles.meaning, { backgroundColor: palette.disabled }]}>
              <AText center size={16} isLao={!lao}>
                {item.meaning}
              </AText>
            </View>
          </View>
          {(vocabulary || isAvailable(item.audio)) && (
            <GameAudioControls
              id={item.id}
              audio={item.audio}
              locale={locale}
              controller={controller}
              vocabulary={vocabulary}
              slowEnabled
            />
          )}
          {card && <VocabularyDetails {...{ card, lao, locale, showPhonetics, controller }} />}
        </GameCard>
      </ArgonReveal>
      {card?.tip && (
        <View
          style={[
            styles.tip,
            { backgroundColor: palette.tipSurface, borderColor: palette.primarySoftOutline },
          ]}
        >
          <Sparkles size={16} color={palette.primary} />
          <AText weight="500" isLao={locale === 'lo'} style={layout.fill}>
            <AText color={palette.primary}>
              {textsFor(locale).text('Pelmora小贴士：', 'ຄຳແນະນຳຈາກPelmora: ')}
            </AText>
            {card.tip.text}
          </AText>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { gap: 12 },
  head: { alignItems: 'center', gap: 6 },
  word: { fontSize: 28, lineHeight: 44 },
  largeWord: { fontSize: 38, lineHeight: 59, letterSpacing: 0.95 },
  meaning: { borderRadius: 14, paddingHorizontal: 16, paddingVertical: 6, marginTop: 4 },
  tip: { flexDirection: 'row', gap: 8, padding: 14, borderRadius: 16, borderWidth: 1 },
});
