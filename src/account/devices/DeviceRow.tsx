import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { LIST_TOKENS } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { useFontScale } from '../../design/typography/useFontScale';
import { authCopy } from '../../startup/auth/authCopy';
import type { DeviceRecord } from '../../startup/identity/schemas';
import { AppButton } from '../../ui/button/AppButton';
import { isValueBelow } from '../../ui/lists/listItem';
import { SettingsListRow } from '../../ui/settings/SettingsListRow';
import { deviceRow } from './deviceRows';

interface DeviceRowProps {
  readonly device: DeviceRecord;
  /** The installation that counts as this phone. */
  readonly current: string;
  readonly busy: boolean;
  readonly onRevoke: () => void;
}

export function DeviceRow({ device, current, busy, onRevoke }: DeviceRowProps) {
  const { lang } = useI18n();
  const { width } = useWindowDimensions();
  // In large text a button beside the texts would leave them a word a line.
  const isBelow = isValueBelow('auto', width, useFontScale());
  const copy = authCopy[lang];
  const row = deviceRow(device, current, lang);
  const end = device.revoked ? (
    <AppText m3Role="bodyMedium" colorVariant="secondary">
      {copy.revoked}
    </AppText>
  ) : (
    <AppButton
      variant="destructive"
      shape="text"
      title={copy.revoke}
      accessibilityLabel={`${copy.revoke} ${row.label}`}
      disabled={busy}
      onPress={onRevoke}
      style={isBelow && styles.end}
    />
  );
  if (!isBelow) return <SettingsListRow {...row} trailing={end} />;
  return (
    <View>
      <SettingsListRow {...row} />
      <View style={styles.below}>{end}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  below: { alignItems: 'flex-end', paddingHorizontal: LIST_TOKENS.horizontal },
  end: { alignSelf: 'flex-end' },
});
