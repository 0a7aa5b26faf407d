/*
 * Shows the discovery tab, with language partners and date offers as two sections under one
 * header. `useDiscoverySections` decides which section is shown and which are rendered, and the
 * header and both panes take their state from it. Rendered sections lie on top of each other, and
 * the one not shown is hidden instead of unmounted. Reads follow the same choice, so a hidden
 * section stays mounted without loading.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { type ReactNode, useMemo } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { ReadVisibilityProvider } from '../../core/query';
import { useTheme } from '../../design/theme/ThemeProvider';
import { usePartnerLocationAccess } from '../../discovery/locationGate/locationAccess';
import { DiscoverySession } from '../../discovery/session/DiscoverySession';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { FeatureAccess } from '../../navigation/features/FeatureAccess';
import { tabReadiness } from '../../navigation/readiness/tabReadiness';
import type { DiscoverySection, TabParams } from '../../navigation/routes/params';
import { OUT_OF_REACH } from '../../platform/browserStyles';
import { type SocialLoad, SocialLoadScope } from '../../social/queries/SocialLoadScope';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { HeaderButton } from '../../ui/appBar/HeaderButton';
import { MainTabBackground } from '../../ui/gradient/MainTabBackground';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { MeetingsPane } from './MeetingsPane';
import { READINESS_TARGETS, useDiscoverySections } from './useDiscoverySections';

/**
 * The order of the header tabs.
 */
const SECTIONS = ['users', 'dates'] as const;

const LABELS = { users: ['语伴', 'ເພື່ອນພາສາ'], dates: ['邀约', 'ພົບກັນ'] } as const;

/**
 * The account key is the React key, so a change of account mounts the content anew and no section
 * state or open filter carries over. `params` is absent when the tab is opened without a section,
 * which leaves `requested` undefined.
 */
export function DiscoveryTabScreen() {
  const { params } = useRoute<RouteProp<TabParams, 'discover'>>();
  return <DiscoveryTabContent key={useAccountScope().key} requested={params?.section} />;
}

function DiscoveryTabContent({ requested }: { readonly requested: DiscoverySection | undefined }) {
  const { text, pick } = useText();
  const { socialCanvas } = useTheme().colors.semantic.mainTabs;
  const navigation = useSocialNavigation();
  // Without location access the create and filter buttons stay visible but disabled. The sections
  // get the same flag.
  const { allowed } = usePartnerLocationAccess();
  const sections = useDiscoverySections(requested, allowed);
  const { shown, openFilters, closeFilters } = sections;
  // Memoised so that consumers of the scope see a new value only when the shown section changes,
  // not on every render of the header or a filter. Loading is enabled for "users" alone; on
  // "dates" the session stays mounted with its loads switched off.
  const usersLoad = useMemo<SocialLoad>(
    () => ({ enabled: shown === 'users', priority: 'visible' }),
    [shown],
  );

  // The title, the selected tab and the create button all follow `shown`, so they cannot disagree.
  // Creating is offered on "dates" only, while the filter button serves both sections. Each pane
  // receives its own part of the section state but the same two filter callbacks.
  return (
    <ScreenContainer
      testID="discovery-tab"
      background={<MainTabBackground tone="social" />}
      style={{ backgroundColor: socialCanvas }}
    >
      <AppTopAppBar
        testID="discovery-channel-header"
        variant="tab"
        appearance="mainTabs"
        title={pick(LABELS[shown])}
        style={styles.bar}
        titleTabsTheme="dating"
        titleTabs={SECTIONS.map((section) => ({
          title: pick(LABELS[section]),
          selected: section === shown,
          testID: `discovery-section-${section}`,
          // Choosing a section changes the state held by the hook and does not navigate.
          onPress: () => sections.choose(section),
        }))}
        action={
          <>
            {shown === 'dates' && (
              <HeaderButton
                glyph="plus"
                testID="discovery-create"
                aria-label={text('发起约会', 'ເລີ່ມນັດພົບ')}
                disabled={!allowed}
                onPress={() => navigation.navigate('DatesFlow', { page: 'create' })}
              />
            )}
            <HeaderButton
              glyph="filter"
              testID="discovery-filter"
              aria-label={text('筛选设置', 'ຕົວກອງ')}
              disabled={!allowed}
              onPress={openFilters}
            />
          </>
        }
      />
      <View style={styles.body}>
        {sections.isRendered('users') && (
          <Scene section="users" shown={shown}>
            <SocialLoadScope value={usersLoad}>
              <FeatureAccess feature="discoverySingle">
                <DiscoverySession
                  mode="single"
                  embedded
                  {...sections.stateOf('users')}
                  onRequestFilters={openFilters}
                  onCloseFilters={closeFilters}
                />
              </FeatureAccess>
            </SocialLoadScope>
          </Scene>
        )}
        {sections.isRendered('dates') && (
          <Scene section="dates" shown={shown}>
            <MeetingsPane
              {...sections.stateOf('dates')}
              onOpenFilters={openFilters}
              onCloseFilters={closeFilters}
            />
          </Scene>
        )}
      </View>
    </ScreenContainer>
  );
}

interface SceneProps {
  readonly section: DiscoverySection;
  readonly shown: DiscoverySection;
  readonly children: ReactNode;
}

/** A section that is not shown keeps its views and their layout, and reads nothing. */
function Scene({ section, shown, children }: SceneProps) {
  // One comparison drives accessibility, the hidden style and read visibility, so a section that
  // cannot be seen is also silent for screen readers and starts no reads.
  const isShown = section === shown;
  return (
    <View
      aria-hidden={!isShown}
      style={[StyleSheet.absoluteFill, !isShown && HIDDEN_LAYER]}
      onLayout={({ nativeEvent }) => {
        // A layout pass can report a height of 0 before there is room for the scene. Only a real
        // height, say 600, tells tab readiness that this section has been laid out.
        if (nativeEvent.layout.height > 0) tabReadiness.layoutScene(READINESS_TARGETS[section]);
      }}
    >
      <ReadVisibilityProvider enabled={isShown}>{children}</ReadVisibilityProvider>
    </View>
  );
}

/**
 * Opacity and pointer events are used because `display: 'none'` would take the views out of layout
 * and lose their measured sizes. `OUT_OF_REACH` is spread last, so it wins where it sets the same
 * property.
 */
const HIDDEN_LAYER: ViewStyle = { opacity: 0, pointerEvents: 'none', ...OUT_OF_REACH };

/**
 * `body` has to fill the space under the header: the scenes are absolutely positioned, give it no
 * height of their own and would collapse with it.
 */
const styles = StyleSheet.create({
  bar: { backgroundColor: 'transparent' },
  body: { flex: 1 },
});
