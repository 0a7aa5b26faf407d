import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react';
import { beginForegroundInteraction, type InteractionHandle } from '../../core/http/preloadRuntime';
import { FeedbackRouteContext } from '../../design/feedback/feedbackContexts';
import { useClosesWithScreen } from '../../navigation/back/useClosesWithScreen';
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

  const close = useCallback(() => setOpen(false), []);
  useClosesWithScreen(close);
  const { select, cancel, onExited, leaving, exitImmediately } = useMenuDestination(close);

  const open = useCallback(
    (route: CurrentRoute) => {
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

  return (
    <TabMenuContext value={open}>
      <MenuDrawerHost
        overlay={
          <FeedbackRouteContext value={openedFrom}>
            <SheetPresence
              visible={isOpen || leaving}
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
