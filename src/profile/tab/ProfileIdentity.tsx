import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Bone } from '../../social/kit/Bone';
import { countries, optionLabel } from '../../social/kit/options';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { joined, type OwnProfile } from '../fields/profileFields';
import { OwnAvatar } from '../visuals/MySocialAvatar';
import { factChips } from './identityFacts';

interface ProfileIdentityProps {
  readonly profile: OwnProfile;
  /** Missing until the profile has been read. */
  readonly name: string | undefined;
  readonly accountId: string | null;
  readonly verified: boolean;
  readonly onEdit: () => void;
  /** The counts. */
  readonly children: ReactNode;
}

export function ProfileIdentity({
  profile,
  name,
  accountId,
  verified,
  onEdit,
  children,
}: ProfileIdentityProps) {
  const t = useSocialText();
  const palette = useTheme().colors.semantic.mainTabs;
  const edits = { role: 'button', onPress: onEdit } as const;
  const country = optionLabel(countries(t), profile?.country_code);
  const subLine = joined([accountId && `ID ${accountId}`, profile?.city, country]);
  const tints = {
    pink: [palette.pinkSoft, palette.pink],
    sky: [palette.skySoft, palette.sky],
    green: [palette.greenSoft, palette.greenInk],
    neutral: [palette.fill, palette.body],
  } as const;

  return (
    <View testID="profile-identity" style={[styles.sheet, { backgroundColor: palette.surface }]}>
      <View style={styles.top}>
        <View style={styles.portrait}>
          <AppPressable
            {...edits}
            aria-label={t('编辑资料', 'ແກ້ໄຂໂປຣໄຟລ໌')}
            accessibilityHint={name}
            style={[styles.ring, { backgroundColor: palette.surface }]}
          >
            <OwnAvatar profile={profile} size={84} letterSize={32} />
          </AppPressable>
          <AppPressable
            {...edits}
            feedback="none"
            aria-label={t('更换头像', 'ປ່ຽນຮູບ')}
            style={styles.camera}
          >
            <View
              style={[
                styles.cameraFace,
                { backgroundColor: palette.green, borderColor: palette.surface },
              ]}
            >
              <MainTabIcon name="camera" size={15} strokeWidth={2} color={palette.onAccent} />
            </View>
          </AppPressable>
        </View>
        <AppPressable
          {...edits}
          aria-label={t('编辑个人主页', 'ແກ້ໄຂໜ້າໂປຣໄຟລ໌')}
          hitSlop={7}
          style={[styles.pill, { backgroundColor: palette.fill }]}
        >
          <MainTabIcon name="pencil" size={14} strokeWidth={2} color={palette.body} />
          <Text medium style={[styles.small, { color: palette.body }]}>
            {t('编辑', 'ແກ້ໄຂ')}
          </Text>
        </AppPressable>
      </View>
      <View testID="profile-identity-text">
        <View style={styles.nameLine}>
          {name === undefined ? (
            <View style={styles.nameBone}>
              <Bone width={140} height={20} />
            </View>
          ) : (
            <Text role="heading" bold style={[styles.name, { color: palette.ink }]}>
              {name}
            </Text>
          )}
          {verified && (
            <View accessible role="img" aria-label={t('已通过真人认证', 'ຢືນຢັນບຸກຄົນແລ້ວ')}>
              <MainTabIcon name="verified" filled size={20} color={palette.sky} />
              <View style={[StyleSheet.absoluteFill, centred]}>
                <MainTabIcon name="check" size={11} strokeWidth={3.5} color={palette.onAccent} />
              </View>
            </View>
          )}
        </View>
        {subLine !== '' && (
          <Text style={[styles.small, { color: palette.secondary }]}>{subLine}</Text>
        )}
      </View>
      <View style={styles.chips}>
        {factChips(profile, t).map(({ text, tint }) => (
          <View key={text} style={[styles.chip, { backgroundColor: tints[tint][0] }]}>
            <Text medium style={[styles.small, { color: tints[tint][1] }]}>
              {text}
            </Text>
          </View>
        ))}
        <AppPressable
          {...edits}
          aria-label={t('添加年龄等标签', 'ເພີ່ມອາຍຸ ແລະ ປ້າຍ')}
          hitSlop={10}
          style={[styles.chip, styles.dashed, { borderColor: palette.faint }]}
        >
          <Text style={[styles.small, { color: palette.secondary }]}>
            {t('+ 添加标签', '+ ເພີ່ມປ້າຍ')}
          </Text>
        </AppPressable>
      </View>
      <AppPressable
        {...edits}
        feedback="none"
        aria-label={t('编辑简介', 'ແກ້ຄຳແນະນຳ')}
        accessibilityHint={profile?.bio ?? undefined}
        hitSlop={9}
      >
        {profile === undefined ? (
          <View style={styles.bioBone}>
            <Bone width="70%" height={12} />
          </View>
        ) : (
          <Text style={[styles.bio, { color: profile?.bio ? palette.body : palette.secondary }]}>
            {profile?.bio || t('点击添加介绍，让大家认识你…', 'ເພີ່ມຄຳແນະນຳ ໃຫ້ທຸກຄົນຮູ້ຈັກເຈົ້າ…')}
          </Text>
        )}
      </AppPressable>
      {children}
    </View>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  sheet: {
    marginTop: -36,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    paddingHorizontal: 16,
    paddingBottom: 16,
    gap: 10,
  },
  top: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between' },
  portrait: { marginTop: -36 },
  ring: { padding: 4, borderRadius: 46 },
  camera: {
    ...centred,
    position: 'absolute',
    right: -12,
    bottom: -9,
    width: 48,
    height: 48,
    borderRadius: 24,
  },
  cameraFace: { ...centred, width: 30, height: 30, borderRadius: 15, borderWidth: 2 },
  pill: {
    minHeight: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    marginBottom: 6,
    paddingHorizontal: 14,
    borderRadius: 24,
  },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, fontSize: 21, lineHeight: 30 },
  nameBone: { height: 30, justifyContent: 'center' },
  bioBone: { height: 22, justifyContent: 'center' },
  small: { fontSize: 12, lineHeight: 18 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    minHeight: 26,
    maxWidth: '100%',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 20,
  },
  dashed: { borderWidth: 1, borderStyle: 'dashed' },
  bio: { fontSize: 14, lineHeight: 22 },
});
