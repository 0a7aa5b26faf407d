import { StyleSheet, View } from 'react-native';
import { useNetworkState } from '../../core/network/useNetworkState';
import { useRouteParams } from '../../navigation/entries/useSocialNavigation';
import { RestoreNotice } from '../../startup/auth/RestoreNotice';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { renderDetail } from '../details/renderDetail';
import { renderMoney } from '../earnings/renderMoney';
import { renderContacts } from '../gifts/renderContacts';
import { renderGiftSelection } from '../gifts/renderGiftSelection';
import { renderHome } from '../home/renderHome';
import { WalletHomeServices } from '../home/WalletHomeServices';
import {
  Hint,
  layout,
  readStateView,
  Summary,
  useCardLook,
  WalletButton,
  WalletCard,
  WalletSkeleton,
} from '../kit';
import { renderPendingConfirmation, renderPendingTransaction } from '../pending/renderPending';
import { renderRecharge } from '../recharge/renderRecharge';
import { renderRecords } from '../records/renderRecords';
import { WalletRefundUnavailable } from '../records/WalletRefundUnavailable';
import { WalletRewards } from '../records/WalletRewards';
import { useWallet, type WalletModel } from '../state/useWallet';
import { renderTimeline } from '../timeline/renderTimeline';
import { renderNotices } from './notices';
import { OrderSheet } from './OrderSheet';
import { hasOrderSheet, pageName } from './pageHead';
import { renderConfirmation } from './renderConfirmation';
import { renderFooter } from './renderFooter';
import { WalletFrame } from './WalletFrame';

/** Another account gets a screen of its own, with nothing left of the one before. */
export function WalletScreen() {
  return <WalletContent key={useAccountScope().key} />;
}

function WalletContent() {
  const model = useWallet(useRouteParams('Wallet'));
  const { state, signedIn } = model;
  const cardLook = useCardLook();
  const sheetIsOpen = hasOrderSheet(state) && model.order !== undefined && !state.confirmation;
  return (
    <View style={layout.free}>
      <WalletFrame model={model} covered={sheetIsOpen} footer={signedIn && renderFooter(model)}>
        <RestoreNotice style={[cardLook, styles.notice]} />
        {renderNotices(model, sheetIsOpen)}
        <View testID={`wallet-view-${signedIn ? pageName(state) : 'login'}`} style={{ gap: 12 }}>
          {renderPage(model)}
        </View>
      </WalletFrame>
      <WalletHomeServices model={model} />
      <OrderSheet model={model} visible={sheetIsOpen} />
    </View>
  );
}

function renderPage(model: WalletModel) {
  const { state, copy } = model;
  if (!model.signedIn) return <SignInPrompt model={model} />;
  if (model.restoring) return <Restoring label={copy.loading} />;
  if (state.confirmation) return renderConfirmation(model, state.confirmation);
  if (hasOrderSheet(state)) {
    // An order that is made but cannot be read has no sheet to say so.
    const { data, error } = model.reads.detail;
    return (
      <>
        {!data && readStateView(model, false, error)}
        {renderRecharge(model)}
      </>
    );
  }
  if (state.record || state.row) return renderDetail(model);
  switch (state.view) {
    case 'home':
      return renderHome(model);
    case 'pendingTransaction':
      return renderPendingTransaction(model);
    case 'pendingConfirmation':
      return renderPendingConfirmation(model);
    case 'timeline':
      return renderTimeline(model);
    case 'contacts':
      return renderContacts(model);
    case 'send':
      return renderGiftSelection(model);
    case 'exchange':
    case 'withdraw':
      return renderMoney(model);
    case 'recharge':
      return renderRecharge(model);
    case 'rewards':
      return <WalletRewards model={model} />;
    case 'refunds':
      return renderRefundHistoryUnavailable(model);
    case 'refundRequest':
      return renderDetail(model);
    default:
      return renderRecords(model, state.view);
  }
}

const renderRefundHistoryUnavailable = ({ copy, changeView }: WalletModel) => (
  <WalletRefundUnavailable copy={copy} onOpenOrders={() => changeView('orders')} />
);

function Restoring({ label }: { label: string }) {
  const offline = useNetworkState().connectivity === 'offline';
  return offline ? (
    <WalletCard>
      <ReadFeedback pending />
    </WalletCard>
  ) : (
    <WalletSkeleton label={label} />
  );
}

function SignInPrompt({ model: { copy } }: { model: WalletModel }) {
  const signIn = useSignInRequest();
  return (
    <>
      <Summary symbol="account_balance_wallet" title={copy.login}>
        <Hint center>{copy.loginHint}</Hint>
      </Summary>
      <WalletButton title={copy.signin} onPress={signIn} />
    </>
  );
}

const styles = StyleSheet.create({ notice: { padding: 14, borderRadius: 16 } });
