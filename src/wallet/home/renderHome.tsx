/*
 * Chooses what the wallet's home page shows from one model. While there is no account, the state
 * of the wallet read picks a paused, loading or failed view. Once there is an account, the
 * restricted flag decides between the full home and a short page with the held amount, a reason,
 * three links and a refresh button. Nothing is kept here: taps go back to the model through
 * changeView and refresh.
 */
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import {
  Glyph,
  Heading,
  Hint,
  layout,
  WalletAmount,
  WalletButton,
  WalletCard,
  WalletLink,
  WalletSkeleton,
} from '../kit';
import type { WalletModel } from '../state/useWallet';
import { WalletHome } from './WalletHome';

export function renderHome(model: WalletModel) {
  const { copy, account, changeView } = model;
  const { wallet } = model.reads;
  // An account that is already there wins over the read's state, so a later pause or failure does
  // not replace the page. Code below this block can rely on account being set.
  if (!account) {
    // Must come before the pending test: if both flags are set, the reader sees the paused
    // feedback and not a skeleton.
    if (wallet.isPaused)
      return (
        <WalletCard>
          <ReadFeedback pending />
        </WalletCard>
      );
    if (wallet.isPending) return <WalletSkeleton label={copy.loading} />;
    return (
      <WalletCard style={layout.centred}>
        <Glyph name="wifi_off" tint="error" size={40} />
        <Heading center>{copy.failed}</Heading>
        <Hint center>{copy.loadHint}</Hint>
      </WalletCard>
    );
  }
  if (!model.restricted) return <WalletHome model={model} />;
  return (
    <>
      <WalletCard>
        <WalletAmount
          label={copy.held}
          value={model.cash(account.earnings.held_minor, account.earnings)}
        />
      </WalletCard>
      <WalletCard>
        <Heading>{copy.restrictionTitle}</Heading>
        <Hint>{copy.restrictionHint}</Hint>
      </WalletCard>
      <WalletLink icon="monitoring" title={copy.earnings} onPress={() => changeView('earnings')} />
      <WalletLink icon="receipt_long" title={copy.records} onPress={() => changeView('sent')} />
      <WalletLink icon="redeem" title={copy.rewards} onPress={() => changeView('rewards')} />
      <WalletButton
        variant="secondary"
        title={copy.refresh}
        disabled={model.operation.pending}
        onPress={model.refresh}
      />
    </>
  );
}
