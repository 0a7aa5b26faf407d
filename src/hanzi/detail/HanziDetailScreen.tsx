import { type RouteProp, useFocusEffect, useIsFocused, useRoute } from '@react-navigation/native';
import Bookmark from 'lucide-react-native/icons/bookmark';
import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import Share2 from 'lucide-react-native/icons/share-2';
import { useCallback, useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { usePlaybackController } from '../../core/audio/useAudioPlayback';
import { useText } from '../../core/i18n/useText';
import { useAutomaticReadRecovery } from '../../core/query';
import { useController } from '../../core/state/useController';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useGoBack } from '../../navigation/back/useGoBack';
import type { RootParams } from '../../navigation/routes/params';
import { usePlaybackState } from '../../pinyin/usePlaybackState';
import { copyText } from '../../platform/clipboard';
import { shareText } from '../../platform/share';
import { IconAction } from '../../ui/appBar/IconAction';
import { lookupHanzi } from '../data/hanziApi';
import { useHanziHistoryRecord } from '../data/useHanziHistoryRecord';
import { DetailStrokeStage } from '../strokes/DetailStrokeStage';
import { DictionaryPage, PageColumn } from '../views/DictionaryPage';
import { DictionaryPanel } from '../views/DictionaryPanel';
import { FailureLine, HanziText, LargeCharacter } from '../views/HanziText';
import { createCharacterDetail, type DetailState } from './characterDetail';
import { Definitions } from './Definitions';
import { DetailBookmark } from './DetailBookmark';
import { DetailFooter } from './DetailFooter';
import { DETAIL_FAILURES, detailCopy } from './detailCopy';
import { entryView } from './entryView';
import { PracticePanel } from './PracticePanel';
import { Readings } from './Readings';
import { ReferenceSection } from './ReferenceSection';

export function HanziDetailScreen() {
  const palette = useTheme().colors.semantic.hanziDetail;
  const { pick, isLao } = useText();
  const character = useRoute<RouteProp<RootParams, 'HanziDetail'>>().params.character.trim();
  const focused = useIsFocused();
  const goBack = useGoBack('HanziDictionary');
  const player = usePlaybackController({ releaseOnBackground: true });
  const playback = usePlaybackState(player);
  const [state, detail] = useController(
    () =>
      createCharacterDetail(character, {
        lookup: lookupHanzi,
        player,
        copy: copyText,
        share: shareText,
      }),
    [character, player],
  );
  useFocusEffect(
    useCallback(() => {
      void detail.load();
      return detail.leave;
    }, [detail]),
  );
  useAutomaticReadRecovery(state.readError, detail.read);
  const { entry, panel, actionError } = state;
  const view = entry && entryView(entry, state.chosenLabel);
  const record = useHanziHistoryRecord(entry);
  const scroll = useRef<ScrollView>(null);
  const [referencesOpen, setReferencesOpen] = useState(false);

  function toggleReferences(): void {
    setReferencesOpen(!referencesOpen);
    if (!referencesOpen) requestAnimationFrame(() => scroll.current?.scrollToEnd());
  }
  function leave(): void {
    void player.release();
    goBack();
  }
  const closePanel = () => detail.show(null);

  const actions = (
    <View style={styles.actions}>
      {entry?.id ? (
        <DetailBookmark contentId={entry.id} />
      ) : (
        <IconAction
          label={pick(detailCopy.bookmark)}
          disabled={!entry}
          testID="hanzi-detail-bookmark"
          onPress={() => detail.show('bookmark')}
        >
          <Bookmark size={22} color={palette.secondary} />
        </IconAction>
      )}
      <IconAction
        label={pick(detailCopy.share)}
        disabled={!entry}
        testID="hanzi-detail-share"
        onPress={() => void detail.share()}
      >
        <Share2 size={20} color={palette.secondary} />
      </IconAction>
      <IconAction
        label={pick(detailCopy.more)}
        disabled={!entry}
        testID="hanzi-detail-more"
        onPress={toggleReferences}
      >
        <EllipsisVertical size={22} color={palette.secondary} />
      </IconAction>
    </View>
  );

  return (
    <DictionaryPage
      testID="hanzi-detail-screen"
      background={palette.surface}
      bar={{ title: pick(detailCopy.title), onBack: leave, action: actions }}
      overlays={
        panel === 'practice' ? (
          <PracticePanel character={character} onClose={closePanel} />
        ) : (
          <DictionaryPanel
            visible={panel === 'bookmark'}
            title={pick(detailCopy.bookmark)}
            lao={isLao}
            onClose={closePanel}
          >
            <HanziText>{pick(detailCopy.noBookmark)}</HanziText>
          </DictionaryPanel>
        )
      }
    >
      <PageColumn maxWidth={390} scrollRef={scroll}>
        {entry && view ? (
          <>
            <Readings view={view} state={state} detail={detail} playback={playback} />
            {focused && panel !== 'practice' && (
              <DetailStrokeStage key={character} character={character} graphics={view.graphics} />
            )}
            <Definitions
              entry={entry}
              view={view}
              copied={state.copied}
              onCopy={() => void detail.copy()}
            />
            <ReferenceSection entry={entry} open={referencesOpen} onToggle={toggleReferences} />
            {record.error && (
              <HanziText size={12} color={palette.secondary}>
                {pick(detailCopy.notRecorded)}
              </HanziText>
            )}
          </>
        ) : (
          <WithoutEntry character={character} state={state} />
        )}
        {actionError && <FailureLine>{pick(DETAIL_FAILURES[actionError])}</FailureLine>}
      </PageColumn>
      <DetailFooter
        canPractise={entry !== null}
        onLeave={leave}
        onPractise={() => detail.show('practice')}
      />
    </DictionaryPage>
  );
}

function WithoutEntry({ character, state }: { character: string; state: DetailState }) {
  const palette = useTheme().colors.semantic.hanziDetail;
  const { pick } = useText();
  const words = state.loading
    ? detailCopy.loading
    : state.failure && DETAIL_FAILURES[state.failure];
  return (
    <View style={styles.alone}>
      <LargeCharacter
        size={96}
        color={palette.heading}
        numberOfLines={1}
        testID="hanzi-detail-character"
        style={styles.character}
      >
        {character}
      </LargeCharacter>
      <HanziText center color={palette.secondary} aria-live="polite">
        {words ? pick(words) : ''}
      </HanziText>
    </View>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row' },
  alone: { gap: 12, paddingVertical: 96 },
  character: { lineHeight: 136 },
});
