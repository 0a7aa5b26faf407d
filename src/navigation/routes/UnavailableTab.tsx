import type { ComponentType } from 'react';
import { useI18n } from '../../core/i18n/context';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { activeNavigation } from '../../startup/tabs/appNavigation';
import { navigationLabel } from '../../startup/tabs/navigationLabel';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { StateView } from '../../ui/states/StateView';
import { entryForRoute } from '../entries/tabEntries';
import { targetForTab } from '../readiness/targetForTab';
import { useTabReady } from '../readiness/useTabReady';
import type { TabRoute } from './params';

const LEARNT = new Map<TabRoute, LanguageCode>([
  ['learn-zh', 'zh'],
  ['learn-lao', 'lo'],
]);

const TITLE = { zh: '暂未开放', lo: 'ຍັງບໍ່ເປີດໃຊ້' };

/** Stands in a tab, or in a section of one, whose content is not open yet. */
export function UnavailableNotice() {
  return <StateView kind="empty" title={TITLE[useI18n().lang]} />;
}

function UnavailableTab({ route }: { readonly route: TabRoute }) {
  const { lang } = useI18n();
  // Whoever prepares the tabs waits until each of them can be used.
  useTabReady(targetForTab(route), true);

  const entry = entryForRoute(route);
  const title = navigationLabel(activeNavigation(), entry, lang, LEARNT.get(route));
  return (
    <ScreenContainer>
      <AppTopAppBar variant="tab" title={title} />
      <UnavailableNotice />
    </ScreenContainer>
  );
}

/** Makes the page that stands in for the page of a main tab. */
export function createUnavailableTab(route: TabRoute): ComponentType {
  return () => <UnavailableTab route={route} />;
}
