import type { LucideIcon } from 'lucide-react-native';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Globe from 'lucide-react-native/icons/globe';
import MapPin from 'lucide-react-native/icons/map-pin';
import Users from 'lucide-react-native/icons/users';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DraftPicture } from '../photos/DraftPicture';
import { photoLabel } from '../photos/photoControls';
import { postComposerStyles as shared, usePostPalette } from '../widgets/postComposerStyles';
import { MAX_POST_PHOTOS } from '../widgets/postLimits';
import { composerCopy } from './composerCopy';
import { ComposerFeedback, Identity } from './composerParts';
import type { Composer } from './useComposer';

const THUMBNAILS = 4;

export function ReviewStage({ composer }: { readonly composer: Composer }) {
  const { text: t, pick } = useText();
  const { outline, fill } = usePostPalette();
  const { draft, photoDraft, busy, show } = composer;
  const { photos } = photoDraft;
  const audience = pick(composerCopy[draft.visibility]);
  const card = [styles.card, { borderColor: outline }];

  return (
    <View style={styles.stage}>
      <View style={[card, styles.summary]}>
        <Identity
          profile={composer.profile}
          caption={draft.place ? `${audience} · ${draft.place}` : audience}
        />
        {/* Clamped, so that a failure of publishing never lies screens below the button. */}
        <Text numberOfLines={4}>{draft.text || t('照片帖子', 'ໂພສຮູບ')}</Text>
        {photos.length > 0 && (
          <View style={styles.thumbnails}>
            {photos.slice(0, THUMBNAILS).map((photo, index) => (
              <View key={photo.id} style={[styles.thumbnail, { backgroundColor: fill }]}>
                <DraftPicture uri={photo.uri} label={photoLabel(photo, index + 1, t)} />
              </View>
            ))}
            <Text variant="caption" colorVariant="secondary">
              {`${photos.length}/${MAX_POST_PHOTOS}`}
            </Text>
          </View>
        )}
      </View>
      <View style={card}>
        <SettingRow
          testID="social-compose-visibility"
          icon={draft.visibility === 'public' ? Globe : Users}
          title={pick(composerCopy.whoSees)}
          value={audience}
          disabled={busy}
          onPress={() => show({ sheet: 'visibility' })}
        />
        <View style={[styles.divider, { backgroundColor: outline }]} />
        <SettingRow
          testID="social-compose-location"
          icon={MapPin}
          title={pick(composerCopy.place)}
          value={draft.place ?? pick(composerCopy.addPlace)}
          disabled={busy}
          onPress={() => show({ sheet: 'place' })}
        />
      </View>
      <ComposerFeedback composer={composer} />
      {photoDraft.busy && photos.length > 0 && (
        <Text aria-live="polite" variant="bodySmall">
          {t('正在上传照片，请稍候…', 'ກຳລັງອັບໂຫຼດຮູບ…')}
        </Text>
      )}
      <Text variant="caption" colorVariant="secondary">
        {t('发布后无法编辑，可删除后重新发布。', 'ແກ້ໄຂຫຼັງເຜີຍແຜ່ບໍ່ໄດ້; ລຶບແລ້ວເຜີຍແຜ່ໃໝ່ໄດ້.')}
      </Text>
    </View>
  );
}

interface SettingRowProps {
  readonly icon: LucideIcon;
  readonly title: string;
  readonly value: string;
  readonly disabled: boolean;
  readonly onPress: () => void;
  readonly testID: string;
}

function SettingRow({ icon: Icon, title, value, ...press }: SettingRowProps) {
  const { primary, muted } = usePostPalette();
  return (
    <AppPressable {...press} role="button" style={[styles.row, press.disabled && shared.disabled]}>
      <Icon size={20} color={primary} />
      <View style={shared.flex}>
        <Text medium>{title}</Text>
        <Text variant="caption" colorVariant="secondary">
          {value}
        </Text>
      </View>
      <ChevronRight size={18} color={muted} />
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  stage: { gap: 14, padding: 16 },
  card: { borderWidth: 1, borderRadius: 20, overflow: 'hidden' },
  summary: { gap: 12, padding: 16 },
  thumbnails: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', gap: 6 },
  thumbnail: { width: 58, height: 58, borderRadius: 10, overflow: 'hidden' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
  divider: { height: StyleSheet.hairlineWidth, marginLeft: 50 },
});
