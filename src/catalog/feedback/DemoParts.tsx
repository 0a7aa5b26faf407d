/*
 * Supplies language-aware building blocks for feedback samples: a quiet note, an outlined button
 * and a row of choices. Each reads the interface language itself and hands it on to the text or
 * button as a flag, so callers need not pass it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { AppButton, AppText } from '../../ui';
import type { AppButtonProps } from '../../ui/button/AppButton';
import { ChoiceButton } from '../common/ChoiceButton';
import { type TextPair, useText } from '../common/useText';

/**
 * Takes a plain string only, already in the language to show.
 */
export function Note({ children }: { children: string }) {
  return (
    <AppText m3Role="bodyMedium" colorVariant="secondary" isLao={useText().isLao}>
      {children}
    </AppText>
  );
}

interface DemoButtonProps extends Omit<AppButtonProps, 'variant' | 'isLao' | 'testID'> {
  name: string;
}

/**
 * The fixed props come after the spread and win; a name of unit gives the test id
 * feedback-demo-unit.
 */
export function DemoButton({ name, ...button }: DemoButtonProps) {
  return (
    <AppButton
      {...button}
      variant="outlined"
      isLao={useText().isLao}
      testID={`feedback-demo-${name}`}
    />
  );
}

interface ChoicesProps<Key extends string> {
  name: string;
  options: readonly (readonly [key: Key, label: TextPair])[];
  chosen: Key;
  onChoose: (key: Key) => void;
  disabled?: boolean;
}

/**
 * The parent owns the choice: a press reports the key, and the check mark moves once `chosen`
 * changes. `disabled` applies to the whole row. Test ids join name and key, so an option ok under
 * outcome becomes feedback-demo-outcome-ok.
 */
export function Choices<Key extends string>(props: ChoicesProps<Key>) {
  const { name, options, chosen, onChoose, disabled } = props;
  const { pick, isLao } = useText();
  return (
    <ChoiceRow>
      {options.map(([key, label]) => (
        <ChoiceButton
          key={key}
          variant="outlined"
          fullWidth={false}
          title={pick(label)}
          isLao={isLao}
          selected={key === chosen}
          disabled={disabled}
          onPress={() => onChoose(key)}
          testID={`feedback-demo-${name}-${key}`}
        />
      ))}
    </ChoiceRow>
  );
}

function ChoiceRow({ children }: { children: ReactNode }) {
  return <View style={styles.choices}>{children}</View>;
}

const styles = StyleSheet.create({
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: LAYOUT_TOKENS.spacing.tight },
});
