import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAccountNumber } from '../../account/reads/useAccountNumber';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { profileFieldLabel } from '../fields/profileFields';
import { MySocialAvatar } from '../visuals/MySocialAvatar';
import { editorGroups, type ListedField, rowLabel, rowValue } from './editorRows';

interface ProfileEditorListProps {
  readonly profile: SocialProfileRecord;
  readonly showAccountNumber?: boolean;
  /** The compact layout under the cover of the overview. */
  readonly cover?: boolean;
}

interface RowPlace {
  readonly cover: boolean;
  readonly showDivider: boolean;
}

export function ProfileEditorList({
  profile,
  showAccountNumber = false,
  cover = false,
}: ProfileEditorListProps) {
  const { stitchProfileEditor, profileEditorHome } = useTheme().colors.semantic;
  const { surface } = cover ? profileEditorHome : stitchProfileEditor;
  return (
    <View
      testID="profile-editor-list"
      style={cover ? { gap: 8, backgroundColor: profileEditorHome.separator } : { gap: 12 }}
    >
      {editorGroups(cover, showAccountNumber).map((rows) => (
        <View
          key={rows[0]}
          style={[cover ? styles.flatGroup : styles.group, { backgroundColor: surface }]}
        >
          {rows.map((row, index) => {
            const place = { cover, showDivider: !cover && index < rows.length - 1 };
            return row === 'account_number' ? (
              <AccountNumberRow key={row} {...place} />
            ) : (
              <FieldRow key={row} {...place} profile={profile} field={row} />
            );
          })}
        </View>
      ))}
    </View>
  );
}

function FieldRow({
  profile,
  field,
  ...place
}: RowPlace & { readonly profile: SocialProfileRecord; readonly field: ListedField }) {
  const { text: t } = useText();
  const navigation = useSocialNavigation();
  const value = rowValue(profile, field, t);
  const notFilled = t('未填写', 'ຍັງບໍ່ຕື່ມ');
  const placeholder =
    place.cover && field === 'bio' ? t('介绍你的喜好和个性', 'ແນະນຳຄວາມມັກ ແລະ ນິໄສ') : notFilled;
  const isPhotos = field === 'photos';
  return (
    <Row
      {...place}
      testID={`profile-editor-field-${field}`}
      label={rowLabel(field, place.cover, t)}
      spokenLabel={profileFieldLabel(field, t)}
      hint={isPhotos ? t('管理头像与照片', 'ຈັດການຮູບໂປຣໄຟລ໌') : value || notFilled}
      value={value || placeholder}
      isDim={!value}
      lines={2}
      picture={isPhotos && <MySocialAvatar profile={profile} size={56} variant="avatar" />}
      onPress={() => navigation.navigate('SocialField', { field })}
    />
  );
}

function AccountNumberRow(place: RowPlace) {
  const { text: t } = useText();
  const navigation = useSocialNavigation();
  const { account, error } = useAccountNumber();
  const label = t('账号', 'ເບີບັນຊີ');
  return (
    <Row
      {...place}
      testID="profile-editor-account-number"
      label={label}
      spokenLabel={label}
      hint={t('查看并修改用户账号', 'ເບິ່ງ ແລະ ແກ້ໄຂເບີບັນຊີ')}
      value={
        account?.account_number ?? (error ? t('暂不可用', 'ຍັງໃຊ້ບໍ່ໄດ້') : t('加载中…', 'ກຳລັງໂຫຼດ…'))
      }
      isDim={place.cover && !account}
      lines={1}
      onPress={() => navigation.navigate('AccountNumber')}
    />
  );
}

interface RowProps extends RowPlace {
  readonly testID: string;
  readonly label: string;
  readonly spokenLabel: string;
  readonly hint: string;
  readonly value: string;
  readonly isDim: boolean;
  readonly lines: number;
  /** Stands in place of the value. */
  readonly picture?: ReactNode;
  readonly onPress: () => void;
}

function Row({ cover, picture, ...row }: RowProps) {
  const { isLao } = useText();
  const { stitchProfileEditor: plain, profileEditorHome: home } = useTheme().colors.semantic;
  // A quarter of the row cannot hold a label at large text; a Chinese one breaks anywhere.
  const labelWidth = `${Math.min(isLao ? 44 : 28, 24 * useFontScale())}%` as const;
  const size = isLao ? styles.lao : styles.chinese;
  const ink = cover
    ? { label: home.label, value: row.isDim ? home.placeholder : home.ink, chevron: home.chevron }
    : { label: plain.ink, value: row.isDim ? plain.muted : plain.secondary, chevron: plain.muted };
  return (
    <AppPressable
      role="button"
      aria-label={row.spokenLabel}
      accessibilityHint={row.hint}
      testID={row.testID}
      onPress={row.onPress}
      style={[
        styles.row,
        { minHeight: cover ? 48 : picture ? 80 : 56 },
        row.showDivider && {
          borderBottomWidth: StyleSheet.hairlineWidth,
          borderColor: plain.divider,
        },
      ]}
    >
      <Text
        numberOfLines={2}
        style={[size, cover ? { width: labelWidth } : styles.label, { color: ink.label }]}
      >
        {row.label}
      </Text>
      <View style={[styles.value, !cover && styles.toEnd]}>
        {picture || (
          <Text
            numberOfLines={row.lines}
            style={[size, { color: ink.value, textAlign: cover ? 'left' : 'right' }]}
          >
            {row.value}
          </Text>
        )}
      </View>
      <ChevronRight size={18} color={ink.chevron} />
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  group: { borderRadius: 16, overflow: 'hidden' },
  flatGroup: { paddingVertical: 6 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    paddingVertical: 6,
  },
  label: { maxWidth: '50%' },
  value: { flex: 1, minWidth: 0 },
  toEnd: { alignItems: 'flex-end' },
  chinese: { fontSize: 15, lineHeight: 22 },
  lao: { fontSize: 16, lineHeight: 26 },
});
