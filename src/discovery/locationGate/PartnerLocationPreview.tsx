import { useIsFocused } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { socialApi } from '../../social/api/socialApi';
import { Empty } from '../../social/kit/listStates';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { useSocialQuery } from '../../social/queries/useSocialQuery';
import { DeckViewport } from '../actions/DeckViewport';
import { DiscoveryPersonSkeleton } from '../actions/DiscoveryPersonSkeleton';
import { DiscoveryPersonPreview } from '../card/DiscoveryPersonPreview';
import { useCandidatePages, useCandidateProfile } from '../session/useCandidates';

/** The first person of the deck, as a still card behind the gate. */
export function PartnerLocationPreview({ active = true }: { readonly active?: boolean }) {
  const t = useSocialText();
  const live = useIsFocused() && active;
  const settings = useSocialQuery(['partner-settings'], socialApi.partnerSettings, live, true);
  const candidates = useCandidatePages(['partner-location-preview', settings.data], {
    mode: 'single',
    enabled: live && settings.data !== undefined,
  });
  const first = useCandidateProfile(candidates.items[0]);
  const second = useCandidateProfile(candidates.items[1]);

  function content(viewportHeight: number | undefined) {
    if (first.data) {
      return (
        <DiscoveryPersonPreview
          profile={first.data}
          nextProfile={second.data}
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
