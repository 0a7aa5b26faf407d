/*
 * Lets the user pick one interaction state and shows the button samples in it. The chips write
 * `state`; the samples read a deferred copy, so the two can differ for a moment after a press.
 * Loading is the one state that ends by itself and returns to normal.
 */
import { useDeferredValue, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { useBackStep } from '../../navigation/back/useBackStep';
import { AppChoiceChip, AppLayoutSection, AppPage, AppStack } from '../../ui';
import type { CatalogPageProps } from '../common/catalogPage';
import { useRunsFor } from '../common/useRunsFor';
import { ButtonSystemExamples } from './ButtonSystemExamples';
import { type InteractionState, STATES } from './buttonSamples';

const { spacing } = LAYOUT_TOKENS;
/**
 * Applies to the page-wide loading state; the sample that loads on a press keeps a shorter time of
 * its own.
 */
const LOADING_MS = 2400;

export function ButtonCatalog({ onBack }: CatalogPageProps) {
  const { text, pick } = useText();
  // A single value, so states can't be combined: choosing one replaces the last.
  const [state, setState] = useState<InteractionState>('normal');
  useBackStep(onBack);
  // The chip answers the press; a hundred buttons follow as soon as they can.
  const shownState = useDeferredValue(state);
  // Watches `state` rather than the deferred copy, so the time doesn't wait for the samples to be
  // redrawn. Choosing another chip makes the condition false, and that choice then stays.
  useRunsFor(LOADING_MS, state === 'loading', () => setState('normal'));

  return (
    <AppPage title={text('按钮', 'ປຸ່ມ')} onBack={onBack} testID="button-catalog-screen">
      <AppStack gap={spacing.section}>
        <AppLayoutSection title={text('体验状态', 'ສະຖານະ')}>
          <ScrollView
            horizontal
            showsHorizontalScrollIndicator={false}
            contentContainerStyle={styles.chips}
          >
            {STATES.map(([name, label]) => (
              <AppChoiceChip
                key={name}
                label={pick(label)}
                selected={name === state}
                onPress={() => setState(name)}
                testID={`button-filter-${name}`}
              />
            ))}
          </ScrollView>
        </AppLayoutSection>
        <ButtonSystemExamples state={shownState} />
      </AppStack>
    </AppPage>
  );
}

const styles = StyleSheet.create({ chips: { gap: spacing.tight } });
