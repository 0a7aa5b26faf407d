/*
 * Walks the playback controls through their display states, so that each look can be seen without
 * real audio. The buttons, the card and the plain pressable in the first section all move one
 * shared step counter, from which the current state is derived. The second section shows the
 * states side by side, and pressing one there jumps the counter to it.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { PlaybackDisplayState } from '../../src/design/playback/playbackState';
import { useTheme } from '../../src/design/theme/ThemeProvider';
import {
  AppButton,
  AppLayoutSection,
  AppPage,
  AppPressableCard,
  AppStack,
  AppText,
  LaoText,
  MaterialSymbol,
} from '../../src/ui';
import { useMemberLanguage } from '../../src/ui/member/useMemberLanguage';
import { PlaybackPressable } from '../../src/ui/pressable/PlaybackPressable';
import { preview } from './preview';

/**
 * The order is the order of the walk. The values also serve as list keys and are looked up with
 * indexOf, so each may stand here only once.
 */
const STATES: PlaybackDisplayState[] = [
  'idle',
  'loading',
  'playing',
  'paused',
  'ended',
  'error',
  'unavailable',
];

export function Playback() {
  const { text, isLao } = useMemberLanguage();
  const { colors } = useTheme();
  const [step, setStep] = useState(0);
  // The counter itself never wraps, only this lookup does: with seven states, step 7 gives index 0
  // and shows 'idle' again.
  const state = STATES[step % STATES.length];
  // Counts on from wherever the step is. After a jump to 'error' at index 5, the next press shows
  // 'unavailable' at index 6.
  const next = () => setStep(step + 1);
  const sentence = { state, objectLabel: text('例句', 'ປະໂຫຍກຕົວຢ່າງ') };
  // Spread into three buttons that differ only in variant or shape, so they stay in the same
  // state. The card takes the same playback object directly.
  const play = { title: sentence.objectLabel, playback: sentence, isLao, onPress: next };

  return (
    <AppPage title={text('播放', 'ການຫຼິ້ນສຽງ')} isLao={isLao}>
      <AppStack gap={24}>
        <AppLayoutSection title={text('每按一次换一个状态', 'ກົດແຕ່ລະເທື່ອປ່ຽນສະຖານະ')} isLao={isLao}>
          <AppButton {...play} />
          <AppButton {...play} variant="outlined" />
          <AppButton {...play} shape="circle" />
          <AppPressableCard playback={sentence} isLao={isLao} onPress={next}>
            <LaoText m3Role="titleMedium">ຂ້ອຍຢາກກິນເຝີ</LaoText>
            <AppText colorVariant="secondary">我想吃米粉</AppText>
          </AppPressableCard>
          <PlaybackPressable
            role="button"
            aria-label={text('慢速', 'ຊ້າ')}
            onPress={next}
            style={{
              flexDirection: 'row',
              alignItems: 'center',
              gap: 8,
              padding: 12,
              borderRadius: 12,
            }}
          >
            <MaterialSymbol name="volume_up" color={colors.primary} />
            <AppText isLao={isLao}>{text('慢速', 'ຊ້າ')}</AppText>
          </PlaybackPressable>
        </AppLayoutSection>
        <AppLayoutSection title={text('全部状态', 'ທຸກສະຖານະ')} isLao={isLao}>
          <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 8 }}>
            {STATES.map((each) => (
              <AppButton
                key={each}
                title={each}
                variant="secondary"
                shape="pill"
                playback={{ state: each }}
                isLao={isLao}
                onPress={() => setStep(STATES.indexOf(each))}
              />
            ))}
          </View>
        </AppLayoutSection>
      </AppStack>
    </AppPage>
  );
}

export default preview(Playback);
