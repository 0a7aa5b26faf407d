/*
 * Draws a previous and a next button around the page number, and leaves the current page to its
 * owner. It reports the wanted page through onPage and changes only when new props come back.
 */
import { View } from 'react-native';
import { PAGE_SIZE } from '../api/records';
import { layout } from './layout';
import { WalletText } from './typography';
import { WalletButton } from './WalletButton';

interface PagerProps {
  /**
   * Counted from 1: page 1 turns the previous button off, and the test for a next page multiplies
   * by this number.
   */
  page: number;
  /**
   * Number of records, not of pages.
   */
  total: number;
  onPage: (page: number) => void;
  labels: { previous: string; next: string };
  disabled?: boolean;
  /** Shown for a single page too, and without the number of pages. */
  always?: boolean;
}

export function Pager({
  page,
  total,
  onPage,
  labels,
  disabled = false,
  always = false,
}: PagerProps) {
  // If PAGE_SIZE were 20, a total of 20 would show nothing, while 45 would give "1 / 3"; on page 3
  // the next button is off because 60 >= 45.
  if (total <= PAGE_SIZE && !always) return null;
  return (
    <View style={layout.row}>
      <View style={layout.free}>
        <WalletButton
          variant="ghost"
          title={labels.previous}
          disabled={disabled || page <= 1}
          onPress={() => onPage(page - 1)}
        />
      </View>
      <WalletText isNum>
        {always ? String(page) : `${page} / ${Math.ceil(total / PAGE_SIZE)}`}
      </WalletText>
      <View style={layout.free}>
        <WalletButton
          variant="ghost"
          title={labels.next}
          disabled={disabled || page * PAGE_SIZE >= total}
          onPress={() => onPage(page + 1)}
        />
      </View>
    </View>
  );
}
