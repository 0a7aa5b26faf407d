/*
 * Connects the hub's view to navigation and advertising: it turns each entry into a route change
 * and hands the banner's state, feedback and visibility callback down.
 */
import { useRoute } from '@react-navigation/native';
import { useMemo } from 'react';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { useTabReady } from '../../navigation/readiness/useTabReady';
import { useAdvertising } from '../advertising/slot/useAdvertising';
import { TranslationHubView } from './TranslationHubView';

/** The home of translation: a main tab, or a page of its own where the tabs have none. */
export function TranslationHubScreen() {
  const navigation = useSocialNavigation();
  // Decided by the route's name. Only the page gets a back handler, and the view takes its
  // presence as the sign to use the page layout.
  const isPage = useRoute().name === 'TranslationHub';
  const goBack = useGoBack();
  const { banner, feedback, onVisibilityChanged } = useAdvertising();
  useTabReady('translate', true);

  // Kept stable while navigation is the same, so advertising updates that redraw this screen do
  // not defeat the memoised tools and favourites button below.
  const handlers = useMemo(
    () => ({
      onConversation: () => navigation.navigate('ConversationTranslate'),
      onProfessional: () => navigation.navigate('ProfessionalTranslate'),
      onFaceToFace: () => navigation.navigate('FaceToFaceTranslate'),
      onFavorites: () => navigation.navigate('TranslationFavorites'),
      onExplanation: () => navigation.navigate('WordExplanation'),
      onImage: () => navigation.navigate('ImageTranslation'),
    }),
    [navigation],
  );
  return (
    <TranslationHubView
      {...handlers}
      onBack={isPage ? goBack : undefined}
      advertising={banner}
      advertisingFeedback={feedback}
      onAdvertisingVisibilityChanged={onVisibilityChanged}
    />
  );
}
