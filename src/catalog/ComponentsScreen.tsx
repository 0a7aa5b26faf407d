/*
 * Shows the component catalog as a navigation screen whose back action leaves it.
 */
import { useSocialNavigation } from '../navigation/entries/useSocialNavigation';
import { CatalogIndex } from './CatalogIndex';

export function ComponentsScreen() {
  const navigation = useSocialNavigation();
  return <CatalogIndex onBack={() => navigation.goBack()} />;
}
