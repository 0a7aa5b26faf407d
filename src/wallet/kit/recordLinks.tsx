import { View } from 'react-native';
import { useFeedback } from '../../design/feedback/useFeedback';
import { AppText } from '../../design/typography/AppText';
import { useCopy } from '../../ui/copy/useCopy';
import { AppPressable } from '../../ui/pressable/AppPressable';
import type { WalletCopy } from '../texts/walletCopy';
import { Glyph, layout } from './parts';
import { WalletButton } from './pieces';

/** A record's id, with a button that puts it on the clipboard. */
export function RecordId({
  label,
  id,
  copy,
}: {
  label?: string;
  id: string | undefined;
  copy: WalletCopy;
}) {
  const copyText = useCopy();
  const messages = { copied: copy.copiedRecord, failed: copy.failed };
  return (
    <View style={layout.row}>
      <View style={layout.free}>
        {label ? (
          <AppText variant="bodySmall" colorVariant="secondary">
            {label}
          </AppText>
        ) : null}
        <AppText variant="caption" isNum selectable>
          {String(id ?? copy.emptyValue)}
        </AppText>
      </View>
      <AppPressable
        role="button"
        accessibilityLabel={copy.copyRecord}
        disabled={!id}
        onPress={() => void copyText(String(id), messages)}
        style={layout.target}
      >
        <Glyph name="content_copy" tint="action" />
      </AppPressable>
    </View>
  );
}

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
