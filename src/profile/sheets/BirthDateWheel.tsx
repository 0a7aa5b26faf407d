import { type ReactNode, useCallback, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { DrawerHeader } from '../../ui/overlays/DrawerHeader';
import { HandMadeSheet } from '../../ui/overlays/HandMadeSheet';
import { bounded, type DateParts, dateText, openingDate, wheelRanges } from './birthDate';
import { Wheel } from './Wheel';

const COLUMNS = [
  ['year', ['年', 'ປີ']],
  ['month', ['月', 'ເດືອນ']],
  ['day', ['日', 'ວັນ']],
] as const;

interface BirthDateWheelProps {
  /** YYYY-MM-DD, as is what `confirm` gets. */
  readonly value: string | null;
  readonly close: () => void;
  readonly confirm: (date: string) => void;
  readonly busy?: boolean;
  /** Disables the confirm action only. */
  readonly disabled?: boolean;
  readonly feedback?: ReactNode;
  readonly inline?: boolean;
}

export function BirthDateWheel({
  value,
  close,
  confirm,
  busy = false,
  disabled,
  feedback,
  inline,
}: BirthDateWheelProps) {
  const { text: t, pick } = useText();
  const palette = useTheme().colors.semantic.profileBirthdayEditor;
  const { bottom } = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  const fontScale = useFontScale();
  const [today] = useState(() => new Date());
  const [selected, setSelected] = useState(() => openingDate(value, today));
  /** What lies in the three bands, also while a wheel turns. */
  const committed = useRef(selected);

  const preview = useCallback((part: keyof DateParts, number: number) => {
    committed.current = { ...committed.current, [part]: number };
  }, []);
  const change = useCallback(
    (part: keyof DateParts, number: number) => {
      committed.current = bounded({ ...committed.current, [part]: number }, today);
      setSelected(committed.current);
    },
    [today],
  );

  const stacked = fontScale > 1.3;
  const rowHeight = Math.max(48, Math.ceil((stacked ? 54 : 30) * fontScale + 8));
  const ranges = wheelRanges(selected, today);
  return (
    <HandMadeSheet
      {...{ close, busy, inline }}
      testID="birthday-wheel-sheet"
      scrim={palette.scrim}
      backdropLabel={t('取消日期选择', 'ຍົກເລີກວັນທີ')}
      style={[
        styles.sheet,
        { backgroundColor: palette.surface, paddingBottom: Math.max(24, bottom) },
      ]}
    >
      <DrawerHeader
        {...{ busy, disabled }}
        title={t('出生日期', 'ວັນເກີດ')}
        inkColor={palette.ink}
        actionColor={palette.confirm}
        onCancel={close}
        onConfirm={() => confirm(dateText(bounded(committed.current, today)))}
      />
      <View style={[styles.columns, { paddingHorizontal: stacked || width < 360 ? 12 : 24 }]}>
        {COLUMNS.map(([part, label]) => (
          <Wheel
            key={part}
            {...{ part, rowHeight, stacked }}
            {...ranges[part]}
            label={pick(label)}
            value={selected[part]}
            loop={part !== 'year'}
            disabled={busy}
            onChange={change}
            onPreview={preview}
          />
        ))}
      </View>
      <AppScrollView contentContainerStyle={styles.feedback}>{feedback}</AppScrollView>
    </HandMadeSheet>
  );
}

const styles = StyleSheet.create({
  sheet: { maxWidth: 480, maxHeight: '94%' },
  columns: { flexDirection: 'row', gap: 12 },
  feedback: { paddingHorizontal: 20, gap: 12 },
});
