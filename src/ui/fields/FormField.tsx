/*
 * Ties a text field to one value of a react-hook-form form. `useController` supplies the value,
 * the change and blur handlers, the ref and the error, and these override whatever the caller
 * passes.
 */
import {
  type FieldPath,
  type FieldValues,
  type UseControllerProps,
  useController,
} from 'react-hook-form';
import type { TextInputProps } from 'react-native';
import { AppTextField, type AppTextFieldProps } from './AppTextField';

/**
 * Props that the form provides itself, so callers can't set them; `inputStyle` is given as
 * `inputProps.style` instead.
 */
type Bound = 'ref' | 'value' | 'onChangeText' | 'onBlur' | 'error' | 'inputStyle';

interface FormFieldProps<
  Values extends FieldValues,
  Name extends FieldPath<Values> = FieldPath<Values>,
  Output = Values,
> extends Omit<AppTextFieldProps, Bound> {
  control: NonNullable<UseControllerProps<Values, Name, Output>['control']>;
  name: Name;
  rules?: UseControllerProps<Values, Name, Output>['rules'] | undefined;
  inputProps?: TextInputProps | undefined;
}

/** A text field that shows one value of a form, and what the form finds wrong with it. */
export function FormField<
  Values extends FieldValues,
  Name extends FieldPath<Values> = FieldPath<Values>,
  Output = Values,
>({ control, name, rules, inputProps, testID, ...field }: FormFieldProps<Values, Name, Output>) {
  // A null or undefined value shows as an empty field and 0 as "0". Edits return to the form as
  // strings, even if the value began as a number.
  const { field: bound, fieldState } = useController({ control, name, ...(rules && { rules }) });
  // `style` is taken out because on `AppTextField` that name styles the whole block, not the typed
  // text.
  const { style, ...input } = inputProps ?? {};
  return (
    <AppTextField
      {...input}
      {...field}
      ref={bound.ref}
      testID={testID ?? `form-field-${name}`}
      inputStyle={style}
      value={String(bound.value ?? '')}
      onChangeText={bound.onChange}
      onBlur={bound.onBlur}
      error={fieldState.error?.message}
    />
  );
}
