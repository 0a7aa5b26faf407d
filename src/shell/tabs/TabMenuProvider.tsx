import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react';
import { beginForegroundInteraction, type InteractionHandle } from '../../core/http/preloadRuntime';
import { FeedbackRouteContext } from '../../design/feedback/feedbackContexts';
import { useClosesWithScreen } from '../../navigation/back/useClosesWithScreen';
import type { FocusTarget } from '../../platform/accessibility';
import { AccountTabMenu } from '../../profile/menu/AccountTabMenu';
import { MenuDrawerHost } from '../../profile/menu/MenuDrawerHost';
import { useMenuDestination } from '../../profile/menu/useMenuDestination';
import { type CurrentRoute, TabMenuContext } from '../../ui/appBar/appBarContexts';
import { SheetPresence } from '../../ui/overlays/SheetPresence';

/** Lets the top bars of the tabs open the account menu, which lies over all of them. */
export function TabMenuProvider({ children }: { readonly children?: ReactNode }) {
  const [isOpen, setOpen] = useState(false);
  const [openedFrom, setOpenedFrom] = useState<CurrentRoute>();
  // Nothing is fetched ahead while somebody uses the menu.
  const interaction = useRef<InteractionHandle>(null);
  const opener = useRef<FocusTarget>(null);

  const close = useCallback(() => setOpen(false), []);
  useClosesWithScreen(close);
  const { select, cancel, onExited, leaving, exitImmediately } = useMenuDestination(close);

  const open = useCallback(
    (route: CurrentRoute, control: FocusTarget | null) => {
      opener.current = control;
      interaction.current ??= beginForegroundInteraction();
      cancel();
      setOpenedFrom(route);
      setOpen(true);
    },
    [cancel],
  );

  const release = useCallback(() => {
    interaction.current?.finish();
    interaction.current = null;
  }, []);
  useEffect(() => release, [release]);

  function exited(): void {
    release();
    onExited();
  }

  const isShown = isOpen || leaving;
  return (
    <TabMenuContext value={open}>
      <MenuDrawerHost
        covered={isShown}
        opener={opener}
        overlay={
          <FeedbackRouteContext value={openedFrom}>
            <SheetPresence
              visible={isShown}
              keepMounted
              exitImmediately={exitImmediately}
              onExited={exited}
            >
              <AccountTabMenu close={close} select={select} />
            </SheetPresence>
          </FeedbackRouteContext>
        }
      >
        {children}
      </MenuDrawerHost>
    </TabMenuContext>
  );
}
