import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import { use, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useNameLines } from '../../design/typography/useNameLines';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { useCopy } from '../../ui/copy/useCopy';
import { SheetPresenceContext } from '../../ui/overlays/sheetMotion';
import { AppPressable } from '../../ui/pressable/AppPressable';

const COPIED_MS = 1600;

const shortened = (number: string) => (number.length > 16 ? `${number.slice(0, 13)}…` : number);

interface ProfileAccountNumberProps {
  /** Null also while nobody is signed in. */
  readonly accountId: string | null;
  readonly onEdit: () => void;
}

export function ProfileAccountNumber({ accountId, onEdit }: ProfileAccountNumberProps) {
  const t = useSocialText();
  const { copySuccess, secondary } = useTheme().colors.semantic.profileTab;
  const copy = useCopy();
  const lines = useNameLines();
  const isOpen = use(SheetPresenceContext)?.visible ?? true;
  const [outcome, setOutcome] = useState<{ readonly copied: boolean } | null>(null);
  if (outcome && !isOpen) setOutcome(null);
  useEffect(() => {
    if (!outcome?.copied) return undefined;
    const timer = setTimeout(() => setOutcome(null), COPIED_MS);
    return () => clearTimeout(timer);
  }, [outcome]);

  const messages = {
    copied: t('账号已复制', 'ຄັດລອກບັນຊີແລ້ວ'),
    failed: t('复制失败，请重试', 'ຄັດລອກບໍ່ສຳເລັດ'),
  };
  async function copyNumber(): Promise<void> {
    if (accountId) setOutcome({ copied: await copy(accountId, messages) });
  }

  const color = outcome?.copied ? copySuccess : secondary;
  const Glyph = outcome?.copied ? Check : Copy;
  return (
    <>
      <View testID="profile-menu-account" style={styles.line}>
        <AppPressable
          role="button"
          feedback="none"
          aria-label={accountId ? t('复制账号号码', 'ຄັດລອກເລກບັນຊີ') : t('查看账号资料', 'ເບິ່ງຂໍ້ມູນບັນຊີ')}
          accessibilityHint={accountId ?? undefined}
          onPress={accountId ? copyNumber : onEdit}
          style={styles.number}
        >
          <Text numberOfLines={lines} style={[styles.text, { color }]}>
            {accountId
              ? t('账号 ', 'ບັນຊີ ') + shortened(accountId)
              : t('点击完善个人资料', 'ແຕະເພື່ອຕື່ມໂປຣໄຟລ໌')}
          </Text>
        </AppPressable>
        {accountId ? (
          <AppPressable
            role="button"
            feedback="none"
            aria-label={t('复制账号', 'ຄັດລອກບັນຊີ')}
            testID="profile-copy-account"
            hitSlop={13}
            onPress={copyNumber}
          >
            <Glyph size={15} strokeWidth={1.8} color={color} />
          </AppPressable>
        ) : null}
      </View>
      {/* Toasts wait while the drawer is open. */}
      {outcome && (
        <Text role="alert" variant="caption" colorVariant={outcome.copied ? 'success' : 'error'}>
          {outcome.copied ? messages.copied : messages.failed}
        </Text>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  number: { flexShrink: 1 },
  text: { fontSize: 13, lineHeight: 19.5 },
});
