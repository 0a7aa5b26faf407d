import {
  SingleChoiceSheet,
  type SingleChoiceSheetProps,
} from '../../ui/overlays/SingleChoiceSheet';

export function ProfileSelectionSheet<Value extends string>({
  presentation,
  ...sheet
}: SingleChoiceSheetProps<Value> & { readonly presentation?: 'actionMenu' | undefined }) {
  const testID =
    presentation === 'actionMenu' ? 'profile-gender-action-menu' : 'profile-selection-sheet';
  return <SingleChoiceSheet {...sheet} testID={testID} />;
}
