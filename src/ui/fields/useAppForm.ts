/*
 * Joins the validation of react-hook-form with the state of a save. Input goes through the
 * resolver, the validated output reaches the function made by `submitWith`, and the outcome comes
 * back as `isSubmitting` and `submitError`. A ref does the guarding; the two states only inform
 * the screen.
 */
import { zodResolver } from '@hookform/resolvers/zod';
import { useCallback, useRef, useState } from 'react';
import { type DefaultValues, type FieldValues, type Resolver, useForm } from 'react-hook-form';
import type { ZodType } from 'zod';
import { toAppError, UnknownError } from '../../core/errors/appError';

export function appSchemaResolver<Input extends FieldValues, Output extends FieldValues>(
  schema: ZodType<Output, Input>,
): Resolver<Input, unknown, Output> {
  return zodResolver(schema);
}

interface AppFormOptions<Input extends FieldValues, Output extends FieldValues> {
  schema?: ZodType<Output, Input> | undefined;
  /** Wins over `schema`. */
  resolver?: Resolver<Input, unknown, Output> | undefined;
  defaultValues: DefaultValues<Input>;
}

/**
 * A form that faults a field once it was left, then at every change. Save it with
 * `handleSubmit(submitWith(save))`: one save at a time, and a failure becomes `submitError`.
 */
export function useAppForm<Input extends FieldValues, Output extends FieldValues = Input>({
  schema,
  resolver = schema && appSchemaResolver(schema),
  defaultValues,
}: AppFormOptions<Input, Output>) {
  // With neither `schema` nor `resolver` the key is left out, and no schema checks the values.
  const form = useForm<Input, unknown, Output>({
    defaultValues,
    mode: 'onTouched',
    reValidateMode: 'onChange',
    ...(resolver && { resolver }),
  });
  const [isSubmitting, setSubmitting] = useState(false);
  const [submitError, setSubmitError] = useState<string | null>(null);
  // A ref changes at once, whereas two presses in the same tick would both still see
  // `isSubmitting` as false.
  const running = useRef(false);

  const submitWith = useCallback(
    (submit: (values: Output) => unknown) =>
      async (values: Output): Promise<void> => {
        // A call during a save resolves without saving and leaves `submitError` as it is.
        if (running.current) return;
        running.current = true;
        setSubmitting(true);
        setSubmitError(null);
        try {
          // Within the `try`, a synchronous throw is handled like a rejection.
          await submit(values);
        } catch (error) {
          // An empty message would show as no text at all, so the general one replaces it.
          setSubmitError(toAppError(error).message || new UnknownError().message);
        } finally {
          running.current = false;
          setSubmitting(false);
        }
      },
    [],
  );
  const clearSubmitError = useCallback(() => setSubmitError(null), []);

  return {
    form,
    control: form.control,
    handleSubmit: form.handleSubmit,
    isSubmitting,
    submitError,
    submitWith,
    clearSubmitError,
  };
}
