import type { ReactNode } from 'react';
import { useKitText } from '../../design/typography/useKitText';
import { AppButton } from '../button/AppButton';
import { InlineFeedback } from '../states/InlineFeedback';
import { BottomSheet, type BottomSheetProps } from './BottomSheet';
import { useOverlayTask } from './useOverlayTask';

export interface FormSheetProps
  extends Pick<
    BottomSheetProps,
    'title' | 'onClose' | 'onBack' | 'returnFocusRef' | 'kind' | 'isLao' | 'testID' | 'onExited'
  > {
  visible: boolean;
  /** Given a function, it is told whether the form is being submitted. */
  children?: ReactNode | ((pending: boolean) => ReactNode);
  /** May return a promise; a failure is shown above the button. */
  onSubmit: () => unknown;
  /** Follows a successful submit in place of `onClose`. */
  onSubmitted?: (() => void) | undefined;
  submitLabel: string;
  onReset?: (() => void) | undefined;
  resetLabel?: string | undefined;
  /** Disables the submit button. */
  disabled?: boolean | undefined;
}

/** A form with its submit button always in sight. */
export function FormSheet({
  visible,
  children,
  onClose,
  onSubmit,
  onSubmitted = onClose,
  submitLabel,
  onReset,
  resetLabel,
  kind = 'edit',
  disabled = false,
  testID = 'form-sheet',
  ...sheet
}: FormSheetProps) {
  const task = useOverlayTask(sheet.isLao, visible);
  const { text } = useKitText(sheet.isLao);
  const button = { shape: 'rounded', size: 'large' } as const;
  return (
    <BottomSheet
      {...sheet}
      kind={kind}
      visible={visible}
      busy={task.pending}
      onClose={onClose}
      testID={testID}
      footer={
        <>
          <InlineFeedback message={task.error} testID={`${testID}-error`} />
          <AppButton
            {...button}
            title={submitLabel}
            disabled={disabled}
            loading={task.pending}
            onPress={() => void task.run(onSubmit, onSubmitted)}
            testID={`${testID}-submit`}
          />
          {onReset ? (
            <AppButton
              {...button}
              variant="text"
              title={resetLabel ?? text('重置', 'ຕັ້ງຄ່າໃໝ່')}
              disabled={task.pending}
              onPress={onReset}
              testID={`${testID}-reset`}
            />
          ) : null}
        </>
      }
    >
      {typeof children === 'function' ? children(task.pending) : children}
    </BottomSheet>
  );
}
