/*
 * Shows the latest movements of coins and earnings as one short list on the wallet's home. Two
 * separate reads are tagged with their ledger, merged, sorted by time and cut. Each line then uses
 * its tag to choose how the amounts are worked out and formatted, and passes it on when the row is
 * opened. Either read may fail or lag behind, so whatever has arrived is shown together with the
 * feedback for the rest.
 */
import { StyleSheet, View } from 'react-native';
import { formatDateTime } from '../../core/i18n/isoDateTime';
import { useQuery } from '../../core/query';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import {
  Disc,
  Divided,
  Glyph,
  Heading,
  Hint,
  ListRow,
  layout,
  WalletCard,
  WalletText,
} from '../kit';
import { type Amount, isAboveZero } from '../money/amounts';
import type { WalletModel } from '../state/useWallet';
import { recordsRead } from '../state/useWalletReads';
import type { WalletRowRef } from '../state/walletState';
import {
  bucketChange,
  coinChange,
  newestFirst,
  recordTime,
  recordTitle,
  typeOf,
} from '../texts/recordText';

/** The three newest entries of both ledgers. */
export function RecentChanges({ model }: { model: WalletModel }) {
  // The same flag enables both reads; while it is false neither query starts by itself.
  const { copy, text, subject, canSend: enabled } = model;
  const coins = useQuery({ ...recordsRead(subject, 'coinLedger', 1), enabled });
  const earnings = useQuery({ ...recordsRead(subject, 'earnings', 1), enabled });
  // The source has to travel with the row: it selects the formatting below and forms part of the
  // key, since ids from two ledgers could coincide.
  const entries: WalletRowRef[] = [
    ...(coins.data?.items ?? []).map((row) => ({ row, source: 'coinLedger' as const })),
    ...(earnings.data?.items ?? []).map((row) => ({ row, source: 'earnings' as const })),
  ];
  // Sorting comes before cutting, so the three are not shared out between the ledgers. Coins at
  // 10:00, 9:00 and 8:00 with earnings at 9:30 leave 10:00, 9:30 and 9:00.
  const recent = newestFirst(entries, ({ row }) => row.created_at).slice(0, 3);
  const error = coins.error ?? earnings.error;
  // The empty text needs both answers; a single empty ledger says nothing about the other one.
  const bothRead = Boolean(coins.data && earnings.data);
  // After an error the wording depends on what is on screen: entries are called stale, and with
  // none the read is called failed.
  return (
    <WalletCard testID="wallet-home-ledger" style={styles.card}>
      <View style={layout.spread}>
        <Heading>{text('余额变动明细', 'ລາຍການປ່ຽນຍອດ')}</Heading>
        <AppPressable
          role="button"
          accessibilityLabel={copy.records}
          onPress={() => model.changeView('timeline')}
          style={[layout.target, styles.all]}
        >
          <Hint>{copy.timelineAll}</Hint>
          <Glyph name="chevron_right" />
        </AppPressable>
      </View>
      <Divided>
        {recent.map((entry, index) => (
          <Change
            key={`${entry.source}:${entry.row.id ?? index}`}
            {...entry}
            index={index}
            model={model}
          />
        ))}
      </Divided>
      {(!bothRead || error) && (
        <ReadFeedback
          hasContent={recent.length > 0}
          pending={coins.isPending || earnings.isPending}
          error={error}
        />
      )}
      {error && (
        <WalletText role="alert" variant="caption" colorVariant="error" style={styles.note}>
          {recent.length > 0 ? copy.staleData : copy.failed}
        </WalletText>
      )}
      {bothRead && recent.length === 0 && (
        <WalletText center colorVariant="secondary" style={styles.note}>
          {copy.empty}
        </WalletText>
      )}
    </WalletCard>
  );
}

function Change({
  row,
  source,
  index,
  model,
}: WalletRowRef & { index: number; model: WalletModel }) {
  const { copy, isLao, account } = model;
  const { walletPage } = useTheme().colors.semantic;
  const isCoin = source === 'coinLedger';
  const { bucket, change, after } = isCoin ? coinChange(row) : bucketChange(row);
  // Coins need only the number. Money takes currency and scale from the row, each falling back by
  // itself to the account's earnings.
  const format = (amount: Amount) =>
    isCoin
      ? model.coins(amount)
      : model.formatWalletAmount(
          amount,
          row.currency ?? account?.earnings.currency,
          row.minor_unit_scale ?? account?.earnings.minor_unit_scale,
        );
  const title = recordTitle(row, source, isLao, copy);
  // The order matters: a type containing both words gets the gift symbol.
  const avatars = [
    ['gift', 'redeem', walletPage.giftAvatar],
    ['withdrawal', 'payments', walletPage.actionStart],
  ] as const;
  // The fallback has the same three places as a table entry, so one destructuring serves both. Its
  // first place, the search word, is skipped.
  const [, symbol, container] =
    avatars.find(([word]) => typeOf(row).includes(word)) ??
    (['', 'toll', walletPage.feeAvatar] as const);
  // Only a change above zero gets the plus sign and the positive colour. Zero and falls use the
  // plain text colour, with whatever sign the formatter writes.
  const rose = isAboveZero(change);
  return (
    <ListRow
      testID={`wallet-home-ledger-${index}`}
      label={`${title}, ${format(change)}, ${recordTime(row.created_at)}`}
      leading={<Disc symbol={symbol} size={36} colors={{ container, text: walletPage.onAction }} />}
      title={title}
      lines={[formatDateTime(row.created_at)]}
      amount={(rose ? '+' : '') + format(change)}
      amountColor={rose ? walletPage.positive : walletPage.text}
      note={`${copy[bucket]} ${format(after)}`}
      stacked={isLao}
      onPress={() => model.store.openRow(row, source)}
    />
  );
}

const styles = StyleSheet.create({
  card: { paddingVertical: 6, paddingHorizontal: 14, gap: 0 },
  all: { flexDirection: 'row' },
  note: { paddingVertical: 16 },
});
