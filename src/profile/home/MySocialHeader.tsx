import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import UserRoundCheck from 'lucide-react-native/icons/user-round-check';
import UsersRound from 'lucide-react-native/icons/users-round';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { ExpandableSocialText } from '../../discovery/posts/ExpandableSocialText';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MySocialAvatar } from '../visuals/MySocialAvatar';
import { ProfileCoverMedia } from '../visuals/ProfileCoverMedia';
import { headerFacts } from './homeFacts';
import { MySocialButton } from './MySocialButton';
import type { SocialHome } from './useSocialHome';

type Glyph = typeof Ellipsis;

export function MySocialHeader({
  profile,
  home,
}: {
  readonly profile: SocialProfileRecord;
  readonly home: SocialHome;
}) {
  const t = useSocialText();
  const { surface, primary, outlineVariant, onSurface, semantic } = useTheme().colors;
  const navigation = useSocialNavigation();
  // At large text half a line breaks the words apart.
  const isLarge = useFontScale() > 1.5;
  const facts = headerFacts(profile, t);
  const tabs = [
    ['posts', t('动态', 'ໂພສ')],
    ['about', t('关于我', 'ກ່ຽວກັບຂ້ອຍ')],
  ] as const;

  const coverButton = (Icon: Glyph, label: string, onPress: () => void) => (
    <AppPressable
      role="button"
      aria-label={label}
      onPress={onPress}
      style={[styles.round, { backgroundColor: semantic.mainTabs.portraitControl }]}
    >
      <Icon size={24} color={onSurface} />
    </AppPressable>
  );
  return (
    <View testID="social-me-profile-header">
      <View testID="social-me-cover" style={styles.cover}>
        <View
          accessible
          role="img"
          aria-label={t('资料背景', 'ຮູບພື້ນຫຼັງ')}
          style={StyleSheet.absoluteFill}
        >
          <ProfileCoverMedia cover={profile.cover} />
          {profile.cover && (
            <View style={[styles.scrim, { backgroundColor: semantic.myProfileHome.coverScrim }]} />
          )}
        </View>
        {coverButton(ChevronLeft, t('返回', 'ກັບຄືນ'), home.back)}
        {coverButton(Ellipsis, t('社交管理', 'ຈັດການສັງຄົມ'), () => home.show('management'))}
      </View>
      <View style={styles.body}>
        <View style={styles.identity}>
          <View style={[styles.ring, { backgroundColor: surface }]}>
            <MySocialAvatar profile={profile} size={96} variant="avatar" />
          </View>
          <View style={styles.names}>
            <Text role="heading" variant="h1" bold numberOfLines={2}>
              {profile.display_name || t('我的社交', 'ສັງຄົມຂອງຂ້ອຍ')}
            </Text>
            {facts !== '' && (
              <Text
                testID="social-me-profile-facts"
                variant="bodySmall"
                colorVariant="secondary"
                numberOfLines={1}
                accessibilityLabel={facts}
              >
                {facts}
              </Text>
            )}
          </View>
        </View>
        {profile.bio ? (
          <ExpandableSocialText
            key={profile.bio}
            testID="social-me-bio"
            content={profile.bio}
            lines={3}
            expandLabel={t('展开简介', 'ເບິ່ງຄຳແນະນຳ')}
            collapseLabel={t('收起', 'ຫຍໍ້')}
            actionColor="accent"
            textProps={{ colorVariant: 'secondary' }}
          />
        ) : (
          <AppPressable
            role="button"
            disabled={!home.canEdit}
            onPress={home.edit}
            style={styles.addBio}
          >
            <Text colorVariant={home.canEdit ? 'accent' : 'hint'}>
              {t('添加简介，让新朋友认识你', 'ເພີ່ມຄຳແນະນຳໃຫ້ໝູ່ໃໝ່ຮູ້ຈັກ')}
            </Text>
          </AppPressable>
        )}
        <View style={isLarge ? styles.stacked : styles.pair}>
          <View style={!isLarge && styles.half}>
            <MySocialButton
              variant="secondary"
              title={t('编辑资料', 'ແກ້ໄຂໂປຣໄຟລ໌')}
              disabled={!home.canEdit}
              onPress={home.edit}
            />
          </View>
          <View style={!isLarge && styles.half}>
            <MySocialButton title={t('发布动态', 'ສ້າງໂພສ')} onPress={home.publish} />
          </View>
        </View>
        <View style={isLarge ? styles.stacked : styles.pair}>
          <RelationEntry
            icon={UserRoundCheck}
            label={t('我关注的', 'ຂ້ອຍຕິດຕາມ')}
            onPress={() => navigation.navigate('SocialRelationships', { kind: 'following' })}
          />
          <RelationEntry
            icon={UsersRound}
            label={t('关注我的', 'ຜູ້ຕິດຕາມຂ້ອຍ')}
            onPress={() => navigation.navigate('SocialRelationships', { kind: 'followers' })}
          />
        </View>
      </View>
      <View role="tablist" style={[styles.tabs, { borderColor: outlineVariant }]}>
        {tabs.map(([page, label]) => {
          const selected = page === home.page;
          return (
            <AppPressable
              key={page}
              role="tab"
              aria-selected={selected}
              onPress={() => home.show(page)}
              style={styles.tab}
            >
              <Text center bold={selected} colorVariant={selected ? 'accent' : 'secondary'}>
                {label}
              </Text>
              {selected && <View style={[styles.underline, { backgroundColor: primary }]} />}
            </AppPressable>
          );
        })}
      </View>
    </View>
  );
}

interface RelationEntryProps {
  readonly icon: Glyph;
  readonly label: string;
  readonly onPress: () => void;
}

function RelationEntry({ icon: Icon, label, onPress }: RelationEntryProps) {
  const { onSurfaceVariant } = useTheme().colors;
  return (
    <AppPressable role="button" onPress={onPress} style={styles.relation}>
      <Icon size={24} strokeWidth={2} color={onSurfaceVariant} />
      <Text style={styles.shrinks}>{label}</Text>
    </AppPressable>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  cover: { height: 158, flexDirection: 'row', justifyContent: 'space-between', padding: 12 },
  scrim: { position: 'absolute', top: 0, left: 0, right: 0, height: 100 },
  round: { ...centred, width: 48, height: 48, borderRadius: 24 },
  body: { paddingHorizontal: 16, gap: 10 },
  identity: { flexDirection: 'row', alignItems: 'flex-start', gap: 12, marginTop: -26 },
  ring: { padding: 4, borderRadius: 52 },
  names: { flex: 1, minWidth: 0, gap: 2, paddingTop: 36 },
  addBio: { minHeight: 48, justifyContent: 'center' },
  pair: { flexDirection: 'row', gap: 12 },
  stacked: { gap: 8 },
  half: { flex: 1 },
  relation: { ...centred, flex: 1, minHeight: 48, flexDirection: 'row', gap: 8, borderRadius: 12 },
  shrinks: { flexShrink: 1 },
  tabs: { flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth },
  tab: { ...centred, flex: 1, minHeight: 48, paddingVertical: 8 },
  underline: { position: 'absolute', bottom: 0, width: 40, height: 3, borderRadius: 2 },
});
