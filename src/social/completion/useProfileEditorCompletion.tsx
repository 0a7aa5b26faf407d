import { useQueryClient } from '../../core/query';
import { useController } from '../../core/state/useController';
import { useLatest } from '../../core/state/useLatest';
import { onArrival } from '../../design/feedback/onArrival';
import { toast } from '../../design/feedback/toast';
import {
  type RootNavigation,
  useRouteParams,
  useSocialNavigation,
} from '../../navigation/entries/useSocialNavigation';
import type { ProfileContinuation } from '../../navigation/routes/params';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import type { ProfileAction, SocialCatalog } from '../api/profileRecords';
import { socialApi } from '../api/socialApi';
import { useSocialText } from '../kit/useSocialText';
import { CACHED_READ, socialKey } from '../queries/socialKeys';
import { useSocialOperation } from '../queries/useSocialOperation';
import { CompletionFeedback } from './CompletionFeedback';
import { containsProfileOrigin, createCompletionCheck } from './completionCheck';

/** Back to where the person came from, or to their own page when that screen is gone. */
function leaveEditor(navigation: RootNavigation, continuation: ProfileContinuation | undefined) {
  const { routes, index } = navigation.getState();
  const hasOrigin =
    !continuation || containsProfileOrigin(routes.slice(0, index), continuation.originKey);
  if (navigation.canGoBack() && hasOrigin) navigation.goBack();
  else navigation.replace('SocialMe');
}

/** For the editor: `onSaved` after each save, `onChanged` at each edit, `feedback` under the form. */
export function useProfileEditorCompletion(catalog: SocialCatalog | undefined) {
  const t = useSocialText();
  const cache = useQueryClient();
  const scope = useAccountScope();
  const navigation = useSocialNavigation();
  const { source = 'profile', continuation } = useRouteParams('SocialEditor');
  const write = useSocialOperation(
    'profile-state',
    ({ action, version }: { action: ProfileAction; version: number }, key) =>
      socialApi.profileAction(action, version, key),
  );

  const success =
    source === 'profile'
      ? t('资料已保存', 'ບັນທຶກແລ້ວ')
      : t('资料已完善，请继续原操作', 'ໂປຣໄຟລ໌ຄົບແລ້ວ ກະລຸນາດຳເນີນຕໍ່');
  const latest = useLatest({ success, continuation });

  const afresh = <Data,>(kind: string, read: (signal: AbortSignal) => Promise<Data>) =>
    cache.fetchQuery({
      ...CACHED_READ,
      queryKey: socialKey(scope.account, kind),
      queryFn: ({ signal }) => read(signal),
      staleTime: 0,
      retry: false,
      // Offline the check fails and says so, instead of waiting for good.
      networkMode: 'always',
    });

  const isOwnErrand = !continuation || continuation.account === scope.account;
  const [state, completion] = useController(
    () =>
      createCompletionCheck({
        source,
        isOwnErrand,
        canSend: scope.canSend,
        isFocused: () => navigation.isFocused(),
        readAfresh: () =>
          Promise.all([afresh('me', socialApi.me), afresh('capabilities', socialApi.capabilities)]),
        changeState: (action, version) => write.mutateAsync({ action, version }),
        onEligible() {
          onArrival(() => toast.success(latest.current.success));
          leaveEditor(navigation, latest.current.continuation);
        },
      }),
    [scope, navigation, source, isOwnErrand],
  );

  function check(): Promise<void> {
    // The failure of an earlier remedy says nothing about what this check finds.
    if (write.isError) write.reset();
    return completion.check();
  }

  return {
    source,
    checking: state.checking || write.isPending,
    onSaved: check,
    onChanged: completion.onChanged,
    feedback: (
      <CompletionFeedback
        {...state}
        source={source}
        catalog={catalog}
        isWriting={write.isPending}
        writeError={write.error}
        onCheck={check}
        onRemedy={completion.applyRemedy}
      />
    ),
  };
}
