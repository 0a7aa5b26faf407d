import { NavigationContext } from '@react-navigation/native';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ComponentProps, ReactNode } from 'react';
import { createQueryClient, QueryClientProvider } from '../../core/query';
import { createStore } from '../../core/state/store';
import { useStore } from '../../core/state/useController';
import { AuthContext, type AuthValue } from '../../startup/auth/AuthContext';
import { courseProgressApi, recentCourseKey } from './courseProgressApi';
import { useLessonProgress } from './useLessonProgress';

jest.mock('../../core/storage/readingRecovery', () => ({
  readingRecoveryStorage: require('./testing').memoryTextStore(),
}));

const SIGNED_IN = { status: 'authenticated', subjectId: 'manivanh' };
const RESTORING = { status: 'retryable', subjectId: null, interruptedSubjectId: 'manivanh' };
const sessions = createStore<typeof SIGNED_IN | typeof RESTORING>(RESTORING);
const service = { ...sessions, getGeneration: () => 0 };
const screen = { isFocused: () => true, addListener: () => () => {} } as unknown as ComponentProps<
  typeof NavigationContext
>['value'];

const client = createQueryClient();
afterAll(() => client.clear());

function Around({ children }: { children: ReactNode }) {
  const session = useStore(sessions);
  const auth = { session, service, isAuthenticated: session === SIGNED_IN } as unknown as AuthValue;
  return (
    <QueryClientProvider client={client}>
      <AuthContext value={auth}>
        <NavigationContext value={screen}>{children}</NavigationContext>
      </AuthContext>
    </QueryClientProvider>
  );
}

test('a session outlives a new copy of its lesson and a restore, but not a revision', async () => {
  const completion = { courseCompleted: false, nextLessonId: 'next' };
  const onTab = recentCourseKey('manivanh:0', 'zh');
  client.setQueryData(onTab, { courseId: 'course', status: '' });
  jest.spyOn(courseProgressApi, 'resume').mockResolvedValue({ courseId: 'course', status: '' });
  jest.spyOn(courseProgressApi, 'complete').mockResolvedValue(completion);
  const position = jest.spyOn(courseProgressApi, 'position').mockResolvedValue();
  const start = jest.spyOn(courseProgressApi, 'start').mockResolvedValue();
  const { result, rerender } = renderHook(
    (revisionId: string) => useLessonProgress('course', { id: 'lesson', revisionId }),
    { wrapper: Around, initialProps: 'first' },
  );
  await act(async () => sessions.set(SIGNED_IN));
  await waitFor(() => expect(result.current.ready).toBe(true));

  rerender('first');
  await act(async () => sessions.set(RESTORING));
  await act(async () => {
    result.current.position('section', null, true);
    await result.current.complete();
  });
  expect(result.current).toMatchObject({ ready: true, pending: true });
  expect(position).not.toHaveBeenCalled();

  await act(async () => sessions.set(SIGNED_IN));
  await waitFor(() => expect(result.current.completion).toBe(completion));
  expect(start).toHaveBeenCalledTimes(1);
  // The tab leads on before it has read its place anew.
  expect(client.getQueryState(onTab)).toMatchObject({
    data: { recentPosition: { lessonId: 'next' } },
    isInvalidated: true,
  });

  rerender('second');
  await waitFor(() => expect(result.current).toMatchObject({ ready: true, completion: null }));
  expect(start).toHaveBeenCalledTimes(2);
});
