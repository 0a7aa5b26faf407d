import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { Text } from '../../social/kit/Text';
import { SingleChoiceSheet } from '../../ui/overlays/SingleChoiceSheet';
import { ProfileHomeSheet } from '../visuals/ProfileHomeSheet';
import { postFilters } from './ContentTabs';
import type { PostFilter } from './ownPosts';

export type TabSheet = 'menu' | 'filter' | 'history' | 'visitors';

interface ProfileTabSheetProps {
  readonly sheet: TabSheet | null;
  readonly filter: PostFilter;
  readonly onFilter: (filter: PostFilter) => void;
  readonly close: () => void;
}

/** The bottom sheets of the page. */
export function ProfileTabSheet({ sheet, filter, onFilter, close }: ProfileTabSheetProps) {
  const { text: t } = useText();
  if (sheet === 'filter') {
    return (
      <SingleChoiceSheet
        testID="profile-home-sheet"
        title={t('筛选帖子', 'ກັ່ນຕອງໂພສ')}
        options={postFilters(t)}
        value={filter}
        select={onFilter}
        close={close}
        feedback={
          <View style={styles.notOffered}>
            <Text center colorVariant="secondary">
              {t('仅自己可见', 'ສະເພາະຂ້ອຍ')}
            </Text>
            <Text center variant="caption" colorVariant="hint">
              {t('暂未开放', 'ຍັງບໍ່ເປີດ')}
            </Text>
          </View>
        }
      />
    );
  }
  const isHistory = sheet === 'history';
  return (
    <ProfileHomeSheet
      title={isHistory ? t('观看历史', 'ປະຫວັດເບິ່ງ') : t('新访客', 'ຜູ້ຊົມໃໝ່')}
      close={close}
    >
      <Text colorVariant="secondary">
        {isHistory
          ? t('观看历史暂未开放。', 'ປະຫວັດເບິ່ງຍັງບໍ່ເປີດ.')
          : t('主页访客暂未开放。', 'ຜູ້ເຂົ້າຊົມໂປຣໄຟລ໌ຍັງບໍ່ເປີດ.')}
      </Text>
    </ProfileHomeSheet>
  );
}

const styles = StyleSheet.create({ notOffered: { paddingHorizontal: 20 } });
