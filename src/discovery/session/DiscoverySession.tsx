import { useState } from 'react';
import type { DiscoveryListFilters, DiscoveryMode } from '../../social/api/discoveryRecords';
import { socialApi } from '../../social/api/socialApi';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { useSocialData, useSocialQuery } from '../../social/queries/useSocialQuery';
import { PartnerLocationGate } from '../locationGate/PartnerLocationGate';
import { PartnerLocationPreview } from '../locationGate/PartnerLocationPreview';
import { type Browse, createBrowse } from './browse';
import { type DeckHost, DiscoveryContent } from './DiscoveryContent';
import { PeopleList } from './PeopleList';

interface DiscoverySessionProps extends DeckHost {
  readonly mode: DiscoveryMode;
}

/** The recommended people: one at a time as a deck ("single"), or as a list. */
export function DiscoverySession(props: DiscoverySessionProps) {
  return <DiscoveryFilterSession key={`${useSocialAccount()}:${props.mode}`} {...props} />;
}

/** Holds what must outlive the gate's content. */
function DiscoveryFilterSession({ mode, active = true, ...host }: DiscoverySessionProps) {
  const [browse] = useState(createBrowse);
  const [filters, setFilters] = useState<DiscoveryListFilters>({});
  return (
    <PartnerLocationGate active={active} preview={<PartnerLocationPreview active={active} />}>
      {mode === 'single' ? (
        <PartnerSession {...host} active={active} browse={browse} />
      ) : (
        <PeopleList
          key={JSON.stringify(filters)}
          filters={filters}
          onFilters={setFilters}
          active={active}
        />
      )}
    </PartnerLocationGate>
  );
}

function PartnerSession(props: DeckHost & { readonly browse: Browse }) {
  const hasProfile = Boolean(useSocialData(['me'], socialApi.me)?.profile);
  const settings = useSocialQuery(['partner-settings'], socialApi.partnerSettings, hasProfile);
  const [generation, setGeneration] = useState(0);
  return (
    <DiscoveryContent
      key={generation}
      {...props}
      partner={{
        record: settings.data,
        error: settings.error,
        loading: hasProfile && settings.isPending,
      }}
      onPartnerApplied={() => {
        setGeneration(generation + 1);
        void settings.refetch();
      }}
    />
  );
}
