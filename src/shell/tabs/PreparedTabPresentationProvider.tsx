import { type ReactNode, use, useEffect, useMemo } from 'react';
import { nativeViewTag } from '../../platform/viewTag';
import { useAuth } from '../../startup/auth/AuthContext';
import { useNavigationPresentation } from '../../startup/presentation/useNavigationPresentation';
import {
  presentNativeTabViews,
  releaseNativeTabSurfaces,
  supportsPreparedTabs,
} from '../../ui/gradient/preparedSurfaces';
import {
  PreparedHostContext,
  PreparedPresentationContext,
  usePreparedTabPresentation,
} from '../../ui/tabBar/preparedContexts';
import { PreparedTabPresentation } from './PreparedTabPresentation';

interface ProviderProps {
  readonly children?: ReactNode;
}

/** Lets prepared tabs open natively, in builds that can do so. */
export function PreparedTabPresentationProvider({ children }: ProviderProps) {
  return supportsPreparedTabs ? (
    <NativePresentationProvider>{children}</NativePresentationProvider>
  ) : (
    children
  );
}

/** Gives every session a presentation of its own. */
export function NativePresentationProvider({ children }: ProviderProps) {
  const { service } = useAuth();
  const { account } = useNavigationPresentation();
  const generation = service.getGeneration();

  const presentation = useMemo(() => {
    function isCurrent(): boolean {
      const { status, subjectId } = service.getSnapshot();
      if (status === 'anonymous' || service.getGeneration() !== generation) return false;
      return status !== 'authenticated' || subjectId === account;
    }
    return new PreparedTabPresentation(presentNativeTabViews, isCurrent);
  }, [service, generation, account]);

  useEffect(() => {
    presentation.activate();
    return () => {
      presentation.dispose();
      releaseNativeTabSurfaces();
    };
  }, [presentation]);

  return <PreparedPresentationContext value={presentation}>{children}</PreparedPresentationContext>;
}

/** Makes the scene that calls it known as the one of its tab. */
export function usePreparedHost(tab: string): void {
  const presentation = usePreparedTabPresentation();
  const host = use(PreparedHostContext);
  // Not before the view has its tag, which a layout effect would be.
  useEffect(() => {
    if (!presentation || !host) return undefined;
    return presentation.registerHost(tab, () => nativeViewTag(host.current));
  }, [presentation, host, tab]);
}
