/*
 * Shows a course image either as a small square thumbnail or across the full width in its own
 * proportions. The outer component only gives the inner one its identity, and the inner one
 * chooses between the picture and a note that it is unavailable. A load error goes to
 * `usePictureRecovery`, whose `hasFailed` brings the note in place of the picture.
 */
import ImageOff from 'lucide-react-native/icons/image-off';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { usePictureRecovery } from '../../core/images/usePictureRecovery';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { PictureView } from '../../platform/PictureView';
import type { CurriculumImage } from './courseRecords';

interface CurriculumPictureProps {
  readonly image: CurriculumImage;
  readonly label: string;
  readonly thumbnail?: boolean | undefined;
  readonly style?: StyleProp<ViewStyle>;
}

/** A course's cover or a lesson's illustration. */
export function CurriculumPicture(props: CurriculumPictureProps) {
  // The key makes a new image start with fresh state; without it, `loaded` would stay true from
  // the picture before and the loading text would not show.
  return <Picture key={props.image.assetId} {...props} />;
}

function Picture({ image, label, thumbnail = false, style }: CurriculumPictureProps) {
  const { colors } = useTheme();
  const { text, isLao } = useText();
  const [loaded, setLoaded] = useState(false);
  const { status, url, width, height } = image;
  const { hasFailed, onError } = usePictureRecovery(url);
  const box = [styles.box, { backgroundColor: colors.surfaceContainerLow }];

  // A thumbnail has no room for the sentence, so it shows an icon, while a screen reader gets the
  // same note in both forms.
  if (status !== 'ready' || !url || hasFailed) {
    const note = text('图片暂不可用', 'ຮູບຍັງບໍ່ພ້ອມ');
    return (
      <View
        accessible
        role="img"
        aria-label={note}
        style={[box, thumbnail ? styles.thumbnail : styles.missing, style]}
      >
        {thumbnail ? (
          <ImageOff size={22} color={colors.onSurfaceVariant} />
        ) : (
          <AppText center variant="bodySmall" colorVariant="hint" isLao={isLao}>
            {note}
          </AppText>
        )}
      </View>
    );
  }
  // A missing or zero size falls back to 16 / 9, which also avoids a division by zero. An image of
  // 1200 by 800 gives 1.5, so a frame 360 wide is 240 high.
  const aspectRatio = width && height ? width / height : 16 / 9;
  return (
    <View style={[box, thumbnail ? styles.thumbnail : [styles.full, { aspectRatio }], style]}>
      <PictureView
        source={{ uri: url }}
        accessible
        accessibilityLabel={label}
        contentFit={thumbnail ? 'cover' : 'contain'}
        onLoad={() => setLoaded(true)}
        onError={onError}
        style={StyleSheet.absoluteFill}
      />
      {!thumbnail && !loaded && (
        <AppText center variant="bodySmall" colorVariant="hint" isLao={isLao}>
          {text('正在加载图片…', 'ກຳລັງໂຫຼດຮູບ…')}
        </AppText>
      )}
    </View>
  );
}

/**
 * `overflow` clips the picture to the rounded corners, since it fills the box edge to edge.
 */
const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', borderRadius: 12, overflow: 'hidden' },
  thumbnail: { width: 48, height: 48 },
  full: { width: '100%', maxHeight: 360 },
  missing: { width: '100%', minHeight: 96, padding: 16 },
});
