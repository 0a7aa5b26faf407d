/*
 * Shows record ids that can be copied, and a button for contacting support. The copying itself is
 * left to the caller's onCopy, so nothing here touches the clipboard or reports success. All texts
 * come from the wallet copy that is passed in.
 */
import { useWindowDimensions, View } from 'react-native';
import { useFeedback } from '../../design/feedback/useFeedback';
import { AppPressable } from '../../ui/pressable/AppPressable';
import type { WalletCopy } from '../texts/walletCopy';
import { layout } from './layout';
import { Glyph } from './symbols';
import { WalletText } from './typography';
import { WalletButton } from './WalletButton';

/** A record's id, with a button that copies it. */
export function RecordId({
  label,
  id,
  copy,
  onCopy,
}: {
  label: string;
  /**
   * While it is undefined, the row shows the copy's empty value and the button is disabled, so
   * onCopy is not called without an id.
   */
  id: string | undefined;
  copy: WalletCopy;
  onCopy: () => void;
}) {
  return (
    <View style={layout.row}>
      <View style={layout.free}>
        <WalletText variant="bodySmall" colorVariant="secondary">
          {label}
        </WalletText>
        <WalletText variant="caption" isNum selectable>
          {String(id ?? copy.emptyValue)}
        </WalletText>
      </View>
      <AppPressable
        role="button"
        accessibilityLabel={copy.copyRecord}
        disabled={!id}
        onPress={onCopy}
        style={layout.target}
      >
        <Glyph name="content_copy" tint="action" />
      </AppPressable>
    </View>
  );
}

/** An id on one line, which copies itself. */
export function IdButton({
  id,
  copy,
  onCopy,
}: {
  id: string;
  copy: WalletCopy;
  onCopy: () => void;
}) {
  // Read through the hook so that the limit follows a rotation or a resized window. The button may
  // take the window's width less 150, for example 240 of 390; a longer id is cut to one line by
  // the shrinking text, and the icon keeps its place.
  const { width } = useWindowDimensions();
  return (
    <AppPressable
      role="button"
      accessibilityLabel={copy.copyRecord}
      onPress={onCopy}
      style={[layout.target, { flexDirection: 'row', gap: 6, maxWidth: width - 150 }]}
    >
      <WalletText
        variant="caption"
        colorVariant="secondary"
        isNum
        numberOfLines={1}
        style={layout.shrink}
      >
        {id}
      </WalletText>
      <Glyph name="content_copy" tint="action" size={16} />
    </AppPressable>
  );
}

/**
 * Opens no support channel: a press only shows the notOpen text as an info message.
 */
export function SupportLink({ copy }: { copy: WalletCopy }) {
  const feedback = useFeedback();
  return (
    <WalletButton
      variant="ghost"
      symbol="help_outline"
      title={copy.contactSupport}
      onPress={() => feedback.info(copy.notOpen)}
    />
  );
}
