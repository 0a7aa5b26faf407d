import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { validateConditions } from '../../social/dates/dateDraft';
import { SingleChoiceSheet } from '../../ui/overlays/SingleChoiceSheet';
import { DateText } from '../page/DateText';
import { Row } from '../page/surfaces';
import { AgeWheel } from './AgeWheel';
import { createCopy as copy } from './createCopy';
import { BILLS, type DraftEditing, worded } from './draftChoices';
import { FormDrawer } from './FormDrawer';

export type PreferenceKind = 'age' | 'fee';

interface SheetProps extends DraftEditing {
  readonly onClose: () => void;
}

const WHEELS = [
  ['minAgeText', copy.lowestAge],
  ['maxAgeText', copy.highestAge],
] as const;

export function DatePreferenceSheet({ kind, ...sheet }: SheetProps & { kind: PreferenceKind }) {
  return kind === 'fee' ? <FeeSheet {...sheet} /> : <AgeSheet {...sheet} />;
}

function FeeSheet({ draft, onChange, onClose }: SheetProps) {
  const texts = useText();
  return (
    <SingleChoiceSheet<string>
      testID="date-fee-sheet"
      title={texts.pick(copy.fee)}
      value={draft.bill}
      options={worded(BILLS, texts)}
      select={(bill) => {
        onChange({ bill });
        onClose();
      }}
      close={onClose}
    />
  );
}

function AgeSheet({ draft, onChange, onClose }: SheetProps) {
  const { pick } = useText();
  const { error } = useTheme().colors.status;
  // Follows the wheels while they still move: a quick confirm must save the ages that it saw.
  const ages = useRef({ minAgeText: draft.minAgeText.trim(), maxAgeText: draft.maxAgeText.trim() });
  const [refused, setRefused] = useState(false);

  function saveAge(): void {
    // As a 1v1, so that a friend who is still missing plays no part.
    if (validateConditions({ ...draft, ...ages.current, format: '1v1' })) {
      setRefused(true);
      return;
    }
    onChange({ ...ages.current });
    onClose();
  }

  return (
    <FormDrawer
      title={pick(copy.ages)}
      caption={pick(copy.agesRule)}
      backdropLabel={pick(copy.cancelChoice)}
      onConfirm={saveAge}
      onClose={onClose}
    >
      <Row gap={16} style={styles.wheels}>
        {WHEELS.map(([field, label]) => {
          const take = (age: string) => {
            if (age !== ages.current[field]) setRefused(false);
            ages.current[field] = age;
          };
          return (
            <AgeWheel
              key={field}
              label={pick(label)}
              value={draft[field]}
              onShow={take}
              onSelect={take}
            />
          );
        })}
      </Row>
      {refused && (
        <DateText center role="alert" size={13} color={error.text}>
          {pick(copy.agesRefused)}
        </DateText>
      )}
    </FormDrawer>
  );
}

const styles = StyleSheet.create({ wheels: { alignItems: 'flex-end' } });
