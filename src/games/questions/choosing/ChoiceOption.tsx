import Check from 'lucide-react-native/icons/check';
import { StyleSheet, View } from 'react-native';
import { hasLao } from '../../../design/typography/scripts';
import { AppButton } from '../../../ui/button/AppButton';
import { AText } from '../../kit/AText';
import { Tile } from '../../kit/buttons';
import { hasLaoScript } from '../../kit/laoScript';
import { layout, useCoursePalette } from '../../kit/look';
import { Pronunciation } from '../notes';
import { SelectionIndicator } from './SelectionIndicator';

interface Props {
  readonly kind: string;
  readonly text: string;
  readonly pronunciation: string | undefined;
  /** Leaves the pronunciation's line free, so that all options are equally tall. */
  readonly keepsReadingLine: boolean;
  readonly grid: boolean;
  readonly chosen: boolean;
  readonly wrong: boolean;
  readonly disabled: boolean;
  readonly onPress: () => unknown;
}

const LEAST_HEIGHTS: Record<string, number> = { R06: 56, R04: 78, L01: 96 };

export function FullOption(props: Props) {
  const { kind, text, pronunciation, grid, chosen, wrong } = props;
  const palette = useCoursePalette();
  const marked = !grid && kind !== 'R06';
  const laoSize = grid ? (kind === 'L01' ? 24 : 20) : 18;
  const reading = pronunciation && kind === 'L01' ? `/${pronunciation}/` : pronunciation;
  const mark = wrong ? palette.errorAction : palette.primary;
  return (
    <Tile
      tone={wrong ? 'wrong' : chosen ? 'selected' : 'plain'}
      accessibilityLabel={text}
      aria-selected={chosen}
      disabled={props.disabled}
      onPress={props.onPress}
      style={[styles.option, { minHeight: LEAST_HEIGHTS[kind] ?? 52 }, marked && layout.between]}
    >
      {marked ? (
        <>
          <AText style={layout.fill}>{text}</AText>
          <View
            style={[
              styles.mark,
              chosen
                ? { backgroundColor: mark, borderColor: mark }
                : { borderColor: palette.strongOutline },
            ]}
          >
            {chosen && <Check size={12} strokeWidth={3} color={palette.onPrimary} />}
          </View>
        </>
      ) : (
        <>
          <AText center size={hasLaoScript(text) ? laoSize : 14}>
            {text}
          </AText>
          <Pronunciation>{reading ?? (props.keepsReadingLine && '\u00a0')}</Pronunciation>
        </>
      )}
    </Tile>
  );
}

export function PlainOption({ text, grid, chosen, disabled, onPress }: Props) {
  const lao = hasLao(text);
  return (
    <AppButton
      title={text}
      variant="secondary"
      size={grid ? 'large' : 'medium'}
      selected={chosen}
      disabled={disabled}
      labelStyle={{ fontSize: lao ? 20 : 14, lineHeight: 28, fontWeight: '800' }}
      trailingIcon={chosen ? <SelectionIndicator /> : undefined}
      onPress={onPress}
    />
  );
}

const styles = StyleSheet.create({
  option: { flexGrow: 1 },
  mark: {
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
