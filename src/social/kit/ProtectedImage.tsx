import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePictureRecovery } from '../../core/images/usePictureRecovery';
import { PictureView } from '../../platform/PictureView';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { IMAGE_PRIORITY, useSocialLoadScope } from '../queries/SocialLoadScope';
import { useSocialImage } from '../queries/useSocialImage';
import { Dialog } from './Dialog';
import { Text } from './Text';
import { useSocialText } from './useSocialText';

interface ProtectedImageProps {
  readonly path: string;
  readonly label: string;
  readonly revision?: unknown;
  readonly large?: boolean | undefined;
}

/** A social picture, cropped; a press shows it whole. */
export function ProtectedImage({ path, label, revision, large = false }: ProtectedImageProps) {
  const t = useSocialText();
  const { priority } = useSocialLoadScope();
  const { data: uri, error } = useSocialImage(path, revision);
  const { hasFailed, onError } = usePictureRecovery(uri);
  const [open, setOpen] = useState(false);

  if (!uri || hasFailed) {
    return (
      <View style={styles.placeholder}>
        {error || !path || hasFailed ? (
          <Text colorVariant="secondary" center>
            {t('图片暂不可见', 'ບໍ່ສາມາດເບິ່ງຮູບໄດ້')}
          </Text>
        ) : (
          <DelayedActivityIndicator networkRead />
        )}
      </View>
    );
  }
  const picture = {
    source: { uri },
    cachePolicy: 'memory-disk',
    recyclingKey: path,
    priority: IMAGE_PRIORITY[priority],
  } as const;
  return (
    <>
      <AppPressable
        role="button"
        accessibilityLabel={label}
        onPress={() => setOpen(true)}
        style={styles.frame}
      >
        <PictureView
          {...picture}
          contentFit="cover"
          onError={onError}
          style={large ? styles.large : styles.usual}
        />
      </AppPressable>
      <Dialog open={open} title={label} close={() => setOpen(false)}>
        <PictureView {...picture} contentFit="contain" style={styles.whole} />
      </Dialog>
    </>
  );
}

const styles = StyleSheet.create({
  // As high as the picture, or the page would jump whenever it is read anew.
  placeholder: { minHeight: 210, alignItems: 'center', justifyContent: 'center' },
  frame: { width: '100%', borderRadius: 16, overflow: 'hidden' },
  usual: { width: '100%', height: 210 },
  large: { width: '100%', height: 340 },
  whole: { width: '100%', height: 450 },
});
