import type { ParamListBase, Router, TabNavigationState } from '@react-navigation/native';

type State = TabNavigationState<ParamListBase>;
type Names = Router<State, never>['getStateForRouteNamesChange'];

const isLearning = ({ name }: { readonly name: string }) => name.startsWith('learn-');

/**
 * The learning tab has another route once a person learns another language. To the navigator its
 * old one is gone, and it would lead whoever is there to the tab visited before.
 */
export function keepLearningTab(
  router: Pick<Router<State, never>, 'getStateForRouteNamesChange' | 'getStateForRouteFocus'>,
): { getStateForRouteNamesChange: Names } {
  return {
    getStateForRouteNamesChange(state, change) {
      const next = router.getStateForRouteNamesChange(state, change);
      const learning = next.routes.find(isLearning);
      const wasThere = state.routes.slice(state.index, state.index + 1).some(isLearning);
      return learning && wasThere ? router.getStateForRouteFocus(next, learning.key) : next;
    },
  };
}
