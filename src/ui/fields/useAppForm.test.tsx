/*
 * Runs the form hook inside two rendered fields and checks when a fault shows, that a second press
 * during a save is dropped, and how a failed save is worded. Each test begins with a fresh render.
 * The component hands its latest hook result out through `form`, so the tests can submit and read
 * state without any button.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { z } from 'zod';
import { NetworkError } from '../../core/errors/appError';
import { Phone } from '../../design/testing';
import { FormField } from './FormField';
import { useAppForm } from './useAppForm';

const schema = z.object({
  name: z.string().trim().min(1, '请填写名称').max(4, '名称太长'),
  age: z.coerce.number(),
});

/**
 * Replaced at each render of `Form`, so read it again after an `act`: a result kept from before
 * still has the old `isSubmitting` and `submitError`.
 */
let form: ReturnType<typeof useNameForm>;
const useNameForm = () => useAppForm({ schema, defaultValues: { name: '', age: 30 } });
function Form() {
  form = useNameForm();
  return (
    <>
      <FormField control={form.control} name="name" label="名称" inputProps={{ maxLength: 9 }} />
      <FormField control={form.control} name="age" label="年龄" testID="age" />
    </>
  );
}

beforeEach(() => {
  render(
    <Phone>
      <Form />
    </Phone>,
  );
});

const name = () => screen.getByTestId('form-field-name');
const fault = () => screen.queryByTestId('form-field-name-error')?.props.accessibilityLabel;
/**
 * Validation answers through promises; the async `act` lets it finish before the next expectation
 * looks.
 */
const type = (text: string) => act(async () => fireEvent.changeText(name(), text));

test('a field is faulted once it was left, then at every change', async () => {
  expect(screen.getByTestId('age').props.value).toBe('30');
  // Five characters where four are allowed, yet no fault shows, because the field was not left so
  // far.
  await type('太长的名称');
  expect(fault()).toBeUndefined();
  await act(async () => fireEvent(name(), 'blur'));
  expect(fault()).toBe('名称太长');
  await type('小明');
  expect(fault()).toBeUndefined();
  await type('');
  expect(fault()).toBe('请填写名称');
});

test('two presses save once, with the validated values; invalid ones never arrive', async () => {
  let end = () => {};
  const save = jest.fn(
    (_values: { name: string; age: number }) =>
      new Promise<void>((resolve) => {
        // Holds the save open until the test calls `end`.
        end = resolve;
      }),
  );
  const press = () => form.handleSubmit(form.submitWith(save))();
  await act(press);
  expect(save).not.toHaveBeenCalled();
  expect(fault()).toBe('请填写名称');

  await type(' 小明 ');
  await act(async () => {
    // Neither press waits for the other, so both pass validation and it is the guard in
    // `submitWith` that drops the second.
    void press();
    void press();
  });
  expect(save.mock.calls).toEqual([[{ name: '小明', age: 30 }]]);
  expect(form.isSubmitting).toBe(true);
  await act(async () => end());
  expect(form.isSubmitting).toBe(false);
});

test.each([
  [new NetworkError('没有网络'), '没有网络'],
  [new Error('磁盘已满'), '磁盘已满'],
  [new Error(''), '发生未知错误，请稍后重试。'],
  ['boom', '发生未知错误，请稍后重试。'],
])('%s is told as %s until the next save', async (failure, text) => {
  const values = { name: '小明', age: 30 };
  await act(() => form.submitWith(() => Promise.reject(failure))(values));
  expect(form.submitError).toBe(text);
  await act(() => form.submitWith(async () => {})(values));
  expect(form.submitError).toBeNull();
});
