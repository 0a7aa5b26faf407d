/*
 * Shows screens that fill the app by themselves, one at a time, with tabs above to switch between
 * them. The selected key decides which screen is mounted, so leaving a tab drops the state of its
 * screen.
 */
import { useState } from 'react';
import { AuthBootstrapView } from '../../src/startup/screens/AuthBootstrapView';
import { SessionRecoveryView } from '../../src/startup/screens/SessionRecoveryView';
import { AppTabs } from '../../src/ui';
import { ConfigErrorScreen } from '../../src/ui/feedback';
import { useMemberLanguage } from '../../src/ui/member/useMemberLanguage';
import { preview } from './preview';

/**
 * Rejects after one second without a reason, which lets the waiting and the failure of signing out
 * both be seen.
 */
const fail = () => new Promise((_, reject) => setTimeout(reject, 1000));

/** Screens that stand in for the whole app. */
export function WholeScreens() {
  const { text, isLao } = useMemberLanguage();
  // Must equal one of the item keys below; any other value would leave the space under the tabs
  // empty.
  const [shown, setShown] = useState('recovery');
  return (
    <>
      <AppTabs
        isLao={isLao}
        selectedKey={shown}
        onSelect={setShown}
        items={[
          { key: 'recovery', label: text('恢复登录', 'ກູ້ຄືນ') },
          { key: 'start', label: text('启动', 'ເລີ່ມ') },
          { key: 'config', label: text('配置错误', 'ຕັ້ງຄ່າຜິດ') },
        ]}
      />
      {shown === 'recovery' && <SessionRecoveryView signOut={fail} />}
      {shown === 'start' && <AuthBootstrapView />}
      {shown === 'config' && <ConfigErrorScreen detail="EXPO_PUBLIC_API_URL" />}
    </>
  );
}

export default preview(WholeScreens);
