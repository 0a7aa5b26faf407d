import { FeatureAccess } from '../../navigation/features/FeatureAccess';
import { DiscoverySession } from './DiscoverySession';

export function PeopleDiscoveryScreen() {
  return (
    <FeatureAccess feature="discoveryList">
      <DiscoverySession mode="list" />
    </FeatureAccess>
  );
}
