import Square from 'lucide-react-native/icons/square';
import SquareCheck from 'lucide-react-native/icons/square-check';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Row } from '../../social/kit/layout';
import { optionLabel, type SocialOption } from '../../social/kit/options';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { editorSizes, ProfileEditorText } from './ProfileEditorText';

interface TagsProps {
  readonly values: readonly string[];
  readonly options: readonly SocialOption[];
}

interface SelectedTagsProps extends TagsProps {
  readonly onRemove: (value: string) => void;
  readonly empty: string;
}

export function SelectedTags({ values, options, onRemove, empty }: SelectedTagsProps) {
  const t = useSocialText();
  const { greenSoft, greenInk } = useTheme().colors.semantic.mainTabs;
  if (values.length === 0) {
    return (
      <ProfileEditorText colorVariant="secondary" style={editorSizes.body}>
        {empty}
      </ProfileEditorText>
    );
  }
  return (
    <Row>
      {values.map((value) => {
        const label = optionLabel(options, value) ?? t('其他', 'ອື່ນໆ');
        return (
          <AppPressable
            key={value}
            role="button"
            aria-label={t(`移除${label}`, `ເອົາ ${label} ອອກ`)}
            hitSlop={4}
            onPress={() => onRemove(value)}
            style={[styles.chip, { backgroundColor: greenSoft }]}
          >
            <ProfileEditorText style={[editorSizes.body, styles.shrinks, { color: greenInk }]}>
              {label}
            </ProfileEditorText>
            <X size={14} color={greenInk} />
          </AppPressable>
        );
      })}
    </Row>
  );
}

interface MultiSelectOptionsProps extends TagsProps {
  readonly max: number;
  readonly onChange: (values: readonly string[]) => void;
  readonly busy?: boolean;
}

export function MultiSelectOptions({
  values,
  options,
  max,
  onChange,
  busy = false,
}: MultiSelectOptionsProps) {
  const t = useSocialText();
  const { primary, outline } = useTheme().colors;
  return (
    <View>
      {options.map(({ value, label }) => {
        const checked = values.includes(value);
        const disabled = busy || (!checked && values.length >= max);
        const Box = checked ? SquareCheck : Square;
        return (
          <AppPressable
            key={value}
            role="checkbox"
            aria-label={label}
            aria-checked={checked}
            disabled={disabled}
            onPress={() =>
              onChange(checked ? values.filter((held) => held !== value) : [...values, value])
            }
            style={[styles.option, disabled && styles.disabled]}
          >
            <Box size={22} color={checked ? primary : outline} />
            <ProfileEditorText style={[editorSizes.body, styles.grows]}>{label}</ProfileEditorText>
            {checked && (
              <ProfileEditorText colorVariant="accent" style={editorSizes.small}>
                {t('已选', 'ເລືອກແລ້ວ')}
              </ProfileEditorText>
            )}
          </AppPressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  chip: {
    minHeight: 40,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderRadius: 20,
  },
  shrinks: { flexShrink: 1 },
  grows: { flex: 1 },
  option: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 12, borderRadius: 8 },
  disabled: { opacity: 0.45 },
});
