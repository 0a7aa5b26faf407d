export { useNavigationPalette } from '../appBar/navigationPalette';
export { BottomTabBar } from './BottomTabBar';
export { NavigationBar, type NavigationBarItem } from './NavigationBar';
export { PreparedArtwork } from './PreparedArtwork';
export {
  PreparedHostContext,
  PreparedPresentationContext,
  type PreparedTabPresentation,
  usePreparedTabPresentation,
} from './preparedContexts';
export { TabButton } from './TabButton';
