import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useSheetRoute } from '../../navigation/back/useSheetRoute';
import type { SocialCatalog, SocialProfileRecord } from '../../social/api/profileRecords';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { SheetPresence } from '../../ui/overlays/SheetPresence';
import type { ProfileField } from '../fields/profileFields';
import { ProfileTextEditor } from '../sheets/ProfileTextEditor';
import { DiscardDialog } from './DiscardDialog';
import { FormPage } from './FormPage';
import { passesCheck } from './profileForm';
import { SelectionSheet } from './SelectionSheet';
import { StaleNotice } from './StaleNotice';
import { type ProfileFormView, useProfileForm } from './useProfileForm';

export interface ProfileEditorFormProps {
  readonly profile: SocialProfileRecord;
  readonly catalog: SocialCatalog;
  readonly photos?: ReactNode;
  readonly prompts?: ReactNode;
  /** After a save that left nothing unsaved. */
  readonly onSaved: () => unknown;
  readonly onChanged: () => void;
  /** The caller is still checking what was saved. */
  readonly checking?: boolean;
  readonly completionFeedback?: ReactNode;
  /** Without it the form shows what the profile lacks. */
  readonly field?: ProfileField | undefined;
  readonly completion?: boolean;
  /** Only the field's sheet is drawn, as a layer over the screen. */
  readonly sheetOnly?: boolean;
}

type WithForm = ProfileEditorFormProps & { readonly form: ProfileFormView };

/** Runs after the drawing that follows a save, which has lifted the hold on leaving. */
function useAfterSave({ saves }: ProfileFormView, then: () => unknown): void {
  const run = useEffectEvent(then);
  useEffect(() => {
    if (saves > 0) run();
  }, [saves]);
}

/** Key it by what it edits: it keeps its input for as long as it is mounted. */
export function ProfileEditorForm(props: ProfileEditorFormProps) {
  const form = useProfileForm(props.profile, props.field, props.onChanged);
  return props.sheetOnly ? (
    <SheetForm {...props} form={form} />
  ) : (
    <PageForm {...props} form={form} />
  );
}

function SheetForm({ form, catalog, checking = false, onSaved }: WithForm) {
  const route = useSheetRoute({ fallback: 'SocialEditor', locked: form.saving });
  useAfterSave(form, () => route.closeThen(onSaved));
  return (
    <SheetPresence visible={route.visible && form.selection !== null} onExited={route.onExited}>
      <SelectionSheet {...{ form, catalog, checking }} inline close={route.close} />
    </SheetPresence>
  );
}

function PageForm(props: WithForm) {
  const { form, field, checking = false } = props;
  const { input, actions, changed, saving } = form;
  const goBack = useGoBack('SocialEditor');
  useAfterSave(form, props.onSaved);

  const discardDialog = <DiscardDialog changed={changed} saving={saving} />;
  if (field !== 'bio' && field !== 'display_name') {
    return (
      <>
        <FormPage {...props} />
        {discardDialog}
      </>
    );
  }
  return (
    <ProfileTextEditor
      field={field}
      value={input[field] ?? ''}
      changed={changed}
      busy={saving || checking}
      disabled={form.stale || !passesCheck(input, field)}
      onChange={(text) => actions.change(field, field === 'bio' ? text || null : text)}
      onCancel={goBack}
      onSave={actions.save}
      feedback={
        <>
          <StaleNotice form={form} />
          <ErrorNotice operation error={form.error} />
          {props.completionFeedback}
        </>
      }
    >
      {discardDialog}
    </ProfileTextEditor>
  );
}
