/*
 * Puts the social home on screen: app bar or profile header, scrolling body and confirmation
 * dialog. `MySocialScreen` turns the account and the route section into a key, `MySocialContent`
 * calls `useSocialHome` and lays out the frame, and `Body` chooses what fills it. The parts are
 * given that one `home` object or values from it, so they work from the same page, profile and
 * write state.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useRouteParams } from '../../navigation/entries/useSocialNavigation';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Text } from '../../social/kit/Text';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { useSettingsListContentStyle } from '../../ui/settings/settingsListStyles';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { MySocialAbout } from './MySocialAbout';
import { MySocialHeader } from './MySocialHeader';
import { MySocialManagement } from './MySocialManagement';
import { MySocialPosts } from './MySocialPosts';
import { MySocialState } from './MySocialState';
import { MySocialStatus } from './MySocialStatus';
import { ProfileStateDialog } from './ProfileStateDialog';
import { usePageOffsets } from './usePageOffsets';
import { type SocialHome, useSocialHome } from './useSocialHome';

/**
 * One title serves both content pages, posts and about; each other page is looked up by its own
 * name, so a new page needs an entry here or a place in `isContent`.
 */
const TITLES = {
  management: ['社交管理', 'ຈັດການສັງຄົມ'],
  status: ['资料完整度', 'ຄວາມຄົບຖ້ວນ'],
  content: ['我的社交', 'ສັງຄົມຂອງຂ້ອຍ'],
} as const;

export function MySocialScreen() {
  const { section } = useRouteParams('SocialMe');
  const account = useSocialAccount();
  // A change of account or section changes the key, so React mounts the content anew and component
  // state of one account is not carried to the next. With neither set, the key is "guest:profile".
  return (
    <MySocialContent
      key={`${account ?? 'guest'}:${section ?? 'profile'}`}
      opensManagement={section === 'management'}
    />
  );
}

function MySocialContent({ opensManagement }: { readonly opensManagement: boolean }) {
  const { pick } = useText();
  const { surface, semantic } = useTheme().colors;
  const { bottom } = useSafeAreaInsets();
  const settingsColumn = useSettingsListContentStyle();
  const home = useSocialHome(opensManagement);
  const { page, profile } = home;
  const scrolling = usePageOffsets(page);

  const isContent = page === 'posts' || page === 'about';
  const isManagement = page === 'management';
  // Falsy outside posts and about, and on those two pages as well until the body is 'profile' with
  // a profile at hand. The app bar is drawn in that case, so the screen has one or the other on
  // top.
  const header = isContent && home.body === 'profile' && profile && (
    <MySocialHeader profile={profile} home={home} />
  );
  const backgroundColor = isManagement ? semantic.settingsPage.background : surface;
  // Bottom padding builds on the safe-area inset. With an inset of 34, management gets 34 + 16 =
  // 50 and the other pages 34 + 40 = 74; with an inset of 0 the others still get 24 + 40 = 64.
  return (
    <ScreenContainer testID="social-me" style={{ backgroundColor }}>
      {!header && (
        <AppTopAppBar
          title={pick(TITLES[isContent ? 'content' : page])}
          onBack={home.back}
          titleColor={
            isManagement ? semantic.settingsPage.rowText : semantic.stitchSocialManagement.heading
          }
          style={{ backgroundColor }}
        />
      )}
      <AppScrollView
        {...scrolling}
        testID="social-me-scroll"
        refreshControl={
          home.hasAccount ? (
            <AppRefreshControl refreshing={home.refreshing} onRefresh={home.refresh} />
          ) : undefined
        }
        contentContainerStyle={styles.grows}
      >
        {header}
        <View
          style={[
            styles.grows,
            isManagement ? settingsColumn : styles.column,
            { paddingBottom: isManagement ? bottom + 16 : Math.max(bottom, 24) + 40 },
          ]}
        >
          <Body home={home} />
        </View>
      </AppScrollView>
      <ProfileStateDialog home={home} />
    </ScreenContainer>
  );
}

function Body({ home }: { readonly home: SocialHome }) {
  const { text: t } = useText();
  const signIn = useSignInRequest();
  const { body, page, profile, me, capabilities, profileEnabled } = home;

  // These returns come before the profile check, because a profile that is missing while loading
  // or after a failure must not be taken as an invitation to create one.
  if (body === 'access') return <MySocialState kind="access" onAction={signIn} />;
  if (body === 'loading' || body === 'error') return <MySocialState kind={body} />;
  if (body === 'offline') return <ReadFeedback mode="page-error" error={me.error} />;
  if (body === 'refused') return <ErrorNotice error={me.error} />;
  // The notice about the closed feature waits for `capabilities.data`, so it does not appear
  // merely because capabilities have not been read.
  if (!profile) {
    return (
      <View style={styles.stack}>
        <MySocialState kind="new" disabled={!profileEnabled} onAction={home.edit} />
        <ErrorNotice error={capabilities.error} />
        {capabilities.data && !profileEnabled && (
          <Text center colorVariant="secondary">
            {t('社交资料功能暂未开放，请稍后再试。', 'ຟັງຊັນໂປຣໄຟລ໌ຍັງບໍ່ເປີດ. ກະລຸນາລອງໃໝ່.')}
          </Text>
        )}
      </View>
    );
  }
  if (page === 'posts') return <MySocialPosts home={home} />;
  if (page === 'about')
    return <MySocialAbout profile={profile} edit={home.edit} canEdit={home.canEdit} />;
  if (page === 'status') return <MySocialStatus profile={profile} home={home} />;
  // Reached for 'management' alone, as the other three pages have returned above. It is given
  // `home.ask`, not `home.send`; sending these actions is left to the confirm button of the
  // dialog.
  return (
    <MySocialManagement
      profile={profile}
      onStatus={() => home.show('status')}
      onConfirm={home.ask}
      pending={home.write.isPending}
      profileEnabled={profileEnabled}
    />
  );
}

const styles = StyleSheet.create({
  grows: { flexGrow: 1 },
  column: { paddingHorizontal: 16, paddingTop: 8 },
  stack: { gap: 16 },
});
