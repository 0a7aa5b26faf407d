import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DrawerHeader } from '../../ui/overlays/DrawerHeader';
import { HandMadeSheet } from '../../ui/overlays/HandMadeSheet';
import { InlineFeedback } from '../../ui/states/InlineFeedback';
import { DateText } from '../page/DateText';
import { useFormTones } from './formPieces';

interface FormDrawerProps {
  readonly title: string;
  readonly caption: string;
  readonly backdropLabel: string;
  /** A failure, above everything else. */
  readonly message?: string | undefined;
  readonly onConfirm: () => void;
  readonly onClose: () => void;
  readonly onBack?: (() => void) | undefined;
  readonly children: ReactNode;
}

/** The sheet in which the form's time and ages are chosen. It is open while it is mounted. */
export function FormDrawer({ title, caption, message, children, ...drawer }: FormDrawerProps) {
  const { surface, action, ink } = useFormTones();
  const { bottom } = useSafeAreaInsets();
  return (
    <HandMadeSheet
      close={drawer.onClose}
      back={drawer.onBack}
      backdropLabel={drawer.backdropLabel}
      style={{ maxHeight: '85%', backgroundColor: surface, paddingBottom: Math.max(16, bottom) }}
    >
      <InlineFeedback message={message} style={styles.message} />
      <DrawerHeader
        title={title}
        actionColor={action}
        inkColor={ink}
        onCancel={drawer.onClose}
        onConfirm={drawer.onConfirm}
      />
      <ScrollView contentContainerStyle={styles.body}>
        <DateText center size={13} tone="tertiaryText">
          {caption}
        </DateText>
        {children}
      </ScrollView>
    </HandMadeSheet>
  );
}

const styles = StyleSheet.create({
  message: { paddingHorizontal: 16, paddingTop: 16 },
  body: { gap: 16, paddingHorizontal: 16, paddingBottom: 8 },
});
