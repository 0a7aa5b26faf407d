import Camera from 'lucide-react-native/icons/camera';
import { StyleSheet, View } from 'react-native';
import { socialImageUrl } from '../../core/images/socialImages';
import { usePictureRecovery } from '../../core/images/usePictureRecovery';
import { useTheme } from '../../design/theme/ThemeProvider';
import { PictureView } from '../../platform/PictureView';
import { primaryPhoto } from '../../social/api/items';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { socialApi } from '../../social/api/socialApi';
import { useSocialText } from '../../social/kit/useSocialText';
import { useSocialData } from '../../social/queries/useSocialQuery';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { Hint } from './FormControls';
import { editorSizes, ProfileEditorText } from './ProfileEditorText';

function EditorPhoto({ profile }: { readonly profile: SocialProfileRecord }) {
  const { primary } = useTheme().colors;
  const photo = primaryPhoto(profile);
  const uri = useSocialData(
    ['editor-photo', profile.id, photo?.id, profile.version],
    (signal) => socialApi.image(socialImageUrl(photo, 'avatar'), signal),
    photo !== undefined,
  );
  const { hasFailed, onError } = usePictureRecovery(uri);
  if (!uri || hasFailed) return <Camera size={28} color={primary} />;
  return (
    <PictureView
      accessibilityLabel="主照片"
      source={{ uri }}
      contentFit="cover"
      onError={onError}
      style={styles.tile}
    />
  );
}

interface PhotoRowProps {
  readonly profile: SocialProfileRecord;
  readonly onPress: () => void;
}

export function PhotoRow({ profile, onPress }: PhotoRowProps) {
  const t = useSocialText();
  const { surface, greenSoft } = useTheme().colors.semantic.mainTabs;
  const add = t('添加照片', 'ເພີ່ມຮູບ');
  return (
    <AppPressable
      role="button"
      aria-label={add}
      onPress={onPress}
      style={[styles.row, { backgroundColor: surface }]}
    >
      <View style={[styles.tile, styles.centred, { backgroundColor: greenSoft }]}>
        <EditorPhoto profile={profile} />
      </View>
      <View style={styles.texts}>
        <ProfileEditorText medium style={editorSizes.body}>
          {t('主照片 *', 'ຮູບຫຼັກ *')}
        </ProfileEditorText>
        <Hint>{t('上传清晰的个人照片', 'ອັບໂຫຼດຮູບທີ່ຊັດເຈນ')}</Hint>
        <ProfileEditorText medium colorVariant="accent" style={editorSizes.body}>
          {add}
        </ProfileEditorText>
      </View>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: 12, borderRadius: 20 },
  tile: { width: 80, height: 80, borderRadius: 24 },
  centred: { alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 4 },
});
