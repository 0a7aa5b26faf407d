import Languages from 'lucide-react-native/icons/languages';
import MapPin from 'lucide-react-native/icons/map-pin';
import UsersRound from 'lucide-react-native/icons/users-round';
import { StyleSheet, View } from 'react-native';
import { socialImageUrl } from '../../core/images/socialImages';
import { useTheme } from '../../design/theme/ThemeProvider';
import { interestName } from '../../discovery/people/profileLabels';
import { ProtectedMedia } from '../../discovery/posts/ProtectedMedia';
import { activeItems } from '../../social/api/items';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { Card } from '../../social/kit/layout';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { byPosition, joined, questionOf } from '../fields/profileFields';
import { aboutFacts } from './homeFacts';
import { SectionTitle } from './SectionTitle';

const FACT_LINES = [
  ['place', MapPin],
  ['person', UsersRound],
  ['languages', Languages],
  ['goals', UsersRound],
] as const;

interface MySocialAboutProps {
  readonly profile: SocialProfileRecord;
  readonly edit: () => void;
  readonly canEdit: boolean;
}

export function MySocialAbout({ profile, edit, canEdit }: MySocialAboutProps) {
  const t = useSocialText();
  const { onSurfaceVariant } = useTheme().colors;
  const photos = byPosition(activeItems(profile.photos));
  const facts = aboutFacts(profile, t);
  const interests = joined((profile.interests ?? []).map((interest) => interestName(interest, t)));
  return (
    <View testID="social-me-about" style={styles.page}>
      <View>
        <SectionTitle
          title={t('我的照片', 'ຮູບຂອງຂ້ອຍ')}
          action={t('管理', 'ຈັດການ')}
          onPress={edit}
          disabled={!canEdit}
        />
        <View style={styles.photos}>
          {photos.map((photo) => (
            <View key={photo.id} style={styles.photo}>
              <ProtectedMedia
                path={socialImageUrl(photo)}
                label={joined([profile.display_name, String(photo.position)])}
              />
            </View>
          ))}
        </View>
        {photos.length === 0 && (
          <Text colorVariant="secondary">
            {t('还没有照片，添加照片让大家认识你。', 'ຍັງບໍ່ມີຮູບ. ເພີ່ມຮູບໃຫ້ໝູ່ຮູ້ຈັກເຈົ້າ.')}
          </Text>
        )}
      </View>
      <View style={styles.section}>
        <SectionTitle title={t('基本资料', 'ຂໍ້ມູນພື້ນຖານ')} />
        {FACT_LINES.filter(([key]) => facts[key]).map(([key, Icon]) => (
          <View key={key} style={styles.fact}>
            <Icon size={20} color={onSurfaceVariant} />
            <Text style={styles.factText}>{facts[key]}</Text>
          </View>
        ))}
      </View>
      <View style={styles.section}>
        <SectionTitle title={t('兴趣', 'ຄວາມສົນໃຈ')} />
        <Text colorVariant="secondary">{interests || t('暂未填写兴趣', 'ຍັງບໍ່ມີຄວາມສົນໃຈ')}</Text>
        {byPosition(activeItems(profile.prompts)).map((prompt) => (
          <Card key={prompt.id}>
            <Text variant="bodySmall" colorVariant="secondary">
              {questionOf(prompt, t)}
            </Text>
            <Text bold>{prompt.answer}</Text>
          </Card>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: 24 },
  section: { gap: 12 },
  photos: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  photo: { flexGrow: 1, flexBasis: '40%', height: 170, borderRadius: 16, overflow: 'hidden' },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  factText: { flex: 1 },
});
