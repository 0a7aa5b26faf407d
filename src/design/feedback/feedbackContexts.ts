/** How feedback finds the screen it belongs to; a menu drawn outside all screens provides its own. */
export {
  NavigationContext as FeedbackNavigationContext,
  NavigationRouteContext as FeedbackRouteContext,
} from '@react-navigation/native';
