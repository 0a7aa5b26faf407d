/*
 * Puts the field, choice, picker and submission examples on one page and decides what a request to
 * leave does. The submission form reports upwards whether it has unsaved changes and whether it is
 * saving, and `leave` reads both. The page's back button and the back step share that function, so
 * they cannot differ. A clean form goes back at once, while a dirty one opens the dialog, whose
 * confirmation calls `onBack`.
 */
import { useEffect, useRef, useState } from 'react';
import { useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { useBackStep } from '../../navigation/back/useBackStep';
import type { FocusTarget } from '../../platform/accessibility';
import { focusedInput } from '../../platform/focusedInput';
import { AppPage, AppStack, AppText } from '../../ui';
import { ConfirmDialog } from '../../ui/feedback';
import { OverlayHeading } from '../../ui/overlays/OverlayHeading';
import type { CatalogPageProps } from '../common/catalogPage';
import { ChoiceGroups } from './ChoiceGroups';
import { FieldGroups } from './FieldGroups';
import { FormPickerExamples } from './FormPickerExamples';
import { FormSubmissionExample } from './FormSubmissionExample';

const { spacing } = LAYOUT_TOKENS;

/** All form controls. Only the last form can hold the page back; the rest is for trying out. */
export function FormCatalog({ onBack }: CatalogPageProps) {
  const { text } = useText();
  const [dirty, setDirty] = useState(false);
  const [pending, setPending] = useState(false);
  const [asking, setAsking] = useState(false);
  const formHeading = useRef<FocusTarget>(null);
  // The dialog's focus target for when it closes, set anew each time leaving is held up by unsaved
  // changes.
  const left = useRef<FocusTarget>(null);
  // With no dependencies the cleanup runs at unmount, and the ref then lets go of the input it
  // held.
  useEffect(
    () => () => {
      left.current = null;
    },
    [],
  );

  const leave = () => {
    // Comes before the check for changes, because a form being saved is usually dirty too and
    // would otherwise offer to discard what is on its way.
    if (pending) return;
    if (!dirty) {
      onBack();
      return;
    }
    // Read before the dialog opens, while the input still has the focus. With no input focused,
    // the heading of the form takes its place.
    left.current = (focusedInput() as FocusTarget | null) ?? formHeading.current;
    setAsking(true);
  };
  useBackStep(leave);

  const formTitle = text('表单校验与统一保存', 'ກວດຂໍ້ມູນ ແລະ ບັນທຶກ');
  return (
    <>
      <AppPage
        avoidKeyboard
        title={text('表单与输入控件', 'ແບບຟອມ ແລະ ການປ້ອນ')}
        onBack={leave}
        contentEndGap={spacing.section}
        testID="form-catalog"
      >
        <AppStack gap={spacing.section}>
          <FieldGroups />
          <ChoiceGroups />
          <FormPickerExamples />
          <AppStack gap={spacing.group}>
            <OverlayHeading ref={formHeading} title={formTitle}>
              <AppText m3Role="titleMedium">{formTitle}</AppText>
            </OverlayHeading>
            <FormSubmissionExample onDirtyChange={setDirty} onPendingChange={setPending} />
          </AppStack>
        </AppStack>
      </AppPage>
      <ConfirmDialog
        danger
        open={asking}
        title={text('放弃未保存的修改？', 'ຍົກເລີກຂໍ້ມູນທີ່ຍັງບໍ່ບັນທຶກ?')}
        description={text(
          '离开后将丢弃此表单尚未保存的内容，无法恢复。',
          'ຖ້າອອກ ຂໍ້ມູນທີ່ຍັງບໍ່ບັນທຶກຈະຖືກລຶບ ແລະ ກູ້ຄືນບໍ່ໄດ້.',
        )}
        confirmLabel={text('放弃修改', 'ຍົກເລີກການແກ້ໄຂ')}
        cancelLabel={text('继续编辑', 'ແກ້ໄຂຕໍ່')}
        onConfirm={onBack}
        onCancel={() => setAsking(false)}
        returnFocusRef={left}
        testID="form-unsaved"
      />
    </>
  );
}
