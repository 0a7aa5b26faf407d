import { useLayoutEffect } from 'react';
import { useText } from '../../core/i18n/useText';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { tapShield } from '../../ui/tapShield/tapShield';
import { DatesLifecyclePage } from '../lifecycle/DatesLifecyclePage';
import { DatesNotificationsPage } from '../lifecycle/DatesNotificationsPage';
import { DatesCoreScreen } from '../renderer/DatesCoreScreen';
import { FLOW_COPY } from './flowCopy';
import { awaitsFirstLoad, modelOf } from './flowModel';
import { type DatesFlowOptions, useDatesFlow } from './useDatesFlow';

export interface DatesHomeContentProps extends DatesFlowOptions {
  readonly onDiscover: () => void;
}

export function DatesHomeContent({ onDiscover, ...options }: DatesHomeContentProps) {
  const { account, isCurrentAccount } = options;
  const { pick, lang } = useText();
  const [state, flow] = useDatesFlow(options);
  const { page } = state;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new page may put a binding answer under the finger.
  useLayoutEffect(() => tapShield.raise(), [page]);

  if (page === 'notifications') {
    return (
      <DatesNotificationsPage
        isCurrentAccount={isCurrentAccount}
        backLabel={state.earlier.length === 0 ? pick(FLOW_COPY.back) : undefined}
        onBack={flow.back}
        onOpen={flow.openNotification}
      />
    );
  }

  if (account !== null && (page === 'lifecycle' || page === 'dateCases')) {
    const dateId = page === 'lifecycle' ? state.dateId : undefined;
    return (
      <DatesLifecyclePage
        key={`${page}:${dateId}`}
        account={account}
        dateId={dateId}
        isCurrentAccount={isCurrentAccount}
        onBack={flow.back}
        onChanged={flow.load}
      />
    );
  }

  return (
    <DatesCoreScreen
      model={modelOf(state, lang)}
      onNavigate={flow.navigate}
      onBack={flow.back}
      onAction={state.busy ? undefined : flow.act}
      onPublishDraft={flow.publish}
      onDiscover={onDiscover}
      readFeedback={
        awaitsFirstLoad(state) ? (
          <ReadFeedback pending mode="page-error" error={state.loadError} />
        ) : undefined
      }
      embeddedInTabs
    />
  );
}
