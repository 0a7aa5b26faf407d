import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useQueryClient } from '../../core/query';
import { socialApi } from '../../social/api/socialApi';
import { Empty } from '../../social/kit/listStates';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { useUserLocation } from '../../social/location/UserLocationProvider';
import { socialKey } from '../../social/queries/socialKeys';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { useSocialQuery } from '../../social/queries/useSocialQuery';
import { useStartupReadOnly } from '../../startup/presentation/readOnly';
import type { PagedData } from '../../startup/snapshot/rules';
import { DeckViewport } from '../actions/DeckViewport';
import { DiscoveryPersonSkeleton } from '../actions/DiscoveryPersonSkeleton';
import { DiscoveryPersonPreview } from '../card/DiscoveryPersonPreview';
import { useCandidatePages, useCandidateProfile } from '../session/useCandidates';
import { isLocating } from './gateView';

/**
 * After a start nobody has access until the server is heard; meanwhile the stored deck stands in. The
 * server's own first page would bring back who was passed, so it waits until the gate stays shut.
 */
function useRestoredCandidates(settings: unknown, hasOthers: boolean) {
  const [isRestored] = useState(useStartupReadOnly());
  const [isOpening, setOpening] = useState(true);
  const locating = isLocating(useUserLocation().snapshot);
  if (isOpening && !locating) setOpening(false);
  const deckKey = socialKey(useSocialAccount(), 'discovery', 'single', settings);
  const deck = useQueryClient().getQueryData<PagedData>(deckKey);
  const standsIn = isRestored && (isOpening || !hasOthers);
  return standsIn ? deck?.pages.flatMap(({ items }) => items) : undefined;
}

/** The first person of the deck, as a still card behind the gate. */
export function PartnerLocationPreview({ active = true }: { readonly active?: boolean }) {
  const t = useSocialText();
  const live = useIsFocused() && active;
  const settings = useSocialQuery(['partner-settings'], socialApi.partnerSettings, live, true);
  const candidates = useCandidatePages(['partner-location-preview', settings.data], {
    mode: 'single',
    enabled: live && settings.data !== undefined,
  });
  const restored = useRestoredCandidates(settings.data, candidates.data !== undefined);
  const people = restored ?? candidates.items;
  const first = useCandidateProfile(people[0]);
  const second = useCandidateProfile(people[1]);
  // Out of sight the card stays as it was, so that a return to the tab need not build it anew.
  const [seen, setSeen] = useState({ first: first.data, second: second.data });
  const shown = live || first.data ? { first: first.data, second: second.data } : seen;
  if (shown.first !== seen.first || shown.second !== seen.second) setSeen(shown);

  function content(viewportHeight: number | undefined) {
    if (shown.first) {
      return (
        <DiscoveryPersonPreview
          profile={shown.first}
          nextProfile={shown.second}
          viewportHeight={viewportHeight}
        />
      );
    }
    if (settings.error || candidates.error || first.error) {
      return (
        <Text center colorVariant="secondary" style={styles.notice}>
          {t('推荐语伴暂不可用', 'ຍັງບໍ່ສາມາດແນະນຳເພື່ອນພາສາ')}
        </Text>
      );
    }
    if (live && candidates.data && candidates.items.length === 0) {
      return (
        <View style={styles.notice}>
          <Empty text={t('暂时没有合适的语伴', 'ຍັງບໍ່ມີເພື່ອນພາສາທີ່ເໝາະສົມ')} />
        </View>
      );
    }
    return <DiscoveryPersonSkeleton viewportHeight={viewportHeight} />;
  }

  return <DeckViewport scrollEnabled={false}>{content}</DeckViewport>;
}

const styles = StyleSheet.create({ notice: { padding: 16 } });
