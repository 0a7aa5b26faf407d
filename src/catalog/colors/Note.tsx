/*
 * Renders a string as secondary body text and passes on whether Lao is active.
 */
import { AppText } from '../../ui';
import { useText } from '../common/useText';

export function Note({ children }: { children: string }) {
  return (
    <AppText m3Role="bodyMedium" colorVariant="secondary" isLao={useText().isLao}>
      {children}
    </AppText>
  );
}
