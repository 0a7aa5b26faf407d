import { type NavigationAction, useFocusEffect, usePreventRemove } from '@react-navigation/native';
import {
  createContext,
  type ReactNode,
  use,
  useCallback,
  useEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import { useI18n } from '../../core/i18n/context';
import { DISCARD_COPY, useQuestionInFront } from '../../navigation/back/useQuestionInFront';
import { useAuth } from '../../startup/auth/AuthContext';
import { ConfirmDialog } from '../../ui/overlays/ConfirmDialog';

export interface AccountEditState {
  /** The form holds input that leaving would lose. */
  readonly dirty: boolean;
  /** A request of the form is running. */
  readonly busy: boolean;
}

type SetEditState = (state: AccountEditState) => void;

const CLEAN: AccountEditState = { dirty: false, busy: false };

const EditStateContext = createContext<SetEditState>(() => {});

/**
 * Tells the guard around a form how the form stands; a form that is gone holds nothing back. Told in
 * a layout effect, the guard knows of a letter before anything can follow it, be it a press on back.
 */
export function useAccountEditState(): SetEditState {
  const setState = use(EditStateContext);
  useEffect(() => () => setState(CLEAN), [setState]);
  return setState;
}

interface AccountEditGuardProps {
  /** The navigator's own, which completes a leave that was held up. */
  readonly dispatch: (action: NavigationAction) => void;
  readonly children?: ReactNode;
}

/** Asks before a half-filled form is left, and holds the screen while the form sends something. */
export function AccountEditGuard({ dispatch, children }: AccountEditGuardProps) {
  const { lang } = useI18n();
  const { service } = useAuth();
  const generation = useSyncExternalStore(service.subscribe, service.getGeneration);
  const [edit, setEdit] = useState(CLEAN);
  const [leave, setLeave] = useState<NavigationAction | null>(null);
  /**
   * The session to which the input belongs. Taken with the first input, not on mounting: the screen
   * beneath may still end a sign-in of its own while this one opens.
   */
  const owner = useRef<number | null>(null);

  const report = useCallback<SetEditState>(
    (state) => {
      if (!state.dirty && !state.busy) {
        owner.current = null;
        setLeave(null);
      } else {
        owner.current ??= service.getGeneration();
      }
      setEdit(state);
    },
    [service],
  );

  const copy = DISCARD_COPY[lang];
  const ask = useQuestionInFront(setLeave);

  const isHeld = (edit.dirty || edit.busy) && owner.current === generation;
  usePreventRemove(isHeld, ({ data: { action } }) => {
    if (owner.current !== service.getGeneration()) dispatch(action);
    else if (!edit.busy) void ask(action);
  });
  // A message may have opened its conversation over the question.
  useFocusEffect(useCallback(() => () => setLeave(null), []));

  return (
    <EditStateContext value={report}>
      {children}
      <ConfirmDialog
        open={leave !== null}
        title={copy.title}
        description={copy.description}
        cancelLabel={copy.stay}
        confirmLabel={copy.leave}
        onCancel={() => setLeave(null)}
        onConfirm={() => {
          setLeave(null);
          // The very same action: the navigator knows that it has been held up once already.
          if (leave) dispatch(leave);
        }}
      />
    </EditStateContext>
  );
}
