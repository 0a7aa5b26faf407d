/*
 * Draws a list of numbers with a unit, marks the chosen one and reports the number of the row that
 * is pressed. The numbers also serve as React keys and as the ends of the test IDs, so they must
 * not repeat.
 */
import { AppListItem } from '../../ui/lists/AppListItem';
import { useStartsInView } from '../../ui/overlays/sheetPlace';
import { FormList } from './FormList';

interface NumberListProps {
  numbers: readonly number[];
  chosen: number;
  onChoose: (number: number) => void;
  unit: string;
  disabled?: boolean | undefined;
  /** Each row adds its number. */
  testID: string;
}

/** A row for every number, for a choice that is too fine for a slider. */
export function NumberList({ numbers, chosen, onChoose, unit, testID, ...look }: NumberListProps) {
  return (
    <FormList>
      {numbers.map((number) => (
        <NumberRow
          {...look}
          key={number}
          title={`${number} ${unit}`}
          selected={number === chosen}
          onPress={() => onChoose(number)}
          testID={`${testID}-${number}`}
        />
      ))}
    </FormList>
  );
}

interface NumberRowProps {
  title: string;
  selected: boolean;
  onPress: () => void;
  disabled?: boolean | undefined;
  testID: string;
}

/**
 * A component of its own because `useStartsInView` is a hook, and hooks may not be called inside
 * the loop over the numbers. Each row passes its own `selected` to it.
 */
function NumberRow(props: NumberRowProps) {
  const row = useStartsInView(props.selected);
  return <AppListItem {...props} ref={row} kind="check" />;
}
