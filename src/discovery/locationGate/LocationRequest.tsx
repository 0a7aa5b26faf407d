import MapPin from 'lucide-react-native/icons/map-pin';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { openAppSettings } from '../../platform/appSettings';
import { Button } from '../../social/kit/Button';
import { DialogTitle } from '../../social/kit/Dialog';
import { Text } from '../../social/kit/Text';
import type { LocationIssue } from '../../social/location/locationSnapshot';
import { useFeedbackAlert } from '../../ui/confirm/useFeedbackAlert';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { AppPressable } from '../../ui/pressable/AppPressable';
import type { GateView } from './gateView';
import { locationIssueCopy } from './locationIssueCopy';

interface LocationRequestProps {
  readonly view: GateView;
  readonly issue: LocationIssue | null;
  readonly onEnable: () => void;
  /** Missing where no other tab could be led to. */
  readonly onLeave: (() => void) | undefined;
}

/** The card that says what the location is shared for, and asks for it. */
export function LocationRequest({ view, issue, onEnable, onLeave }: LocationRequestProps) {
  const { text, pick } = useText();
  const { mainTabs, modalScrim, stitchPartnerState: art } = useTheme().colors.semantic;
  const alert = useFeedbackAlert();
  // With large text the room is the button's.
  const isIllustrated = useFontScale() <= 1.5;
  const problem = locationIssueCopy(issue, text);

  const openSettings = () =>
    void openAppSettings().catch(() =>
      alert.error(
        text('无法打开系统设置', 'ເປີດການຕັ້ງຄ່າບໍ່ໄດ້'),
        text(
          '请在手机设置中允许 Quorvelin 使用定位。',
          'ກະລຸນາອະນຸຍາດຕຳແໜ່ງໃຫ້ Quorvelin ໃນການຕັ້ງຄ່າໂທລະສັບ.',
        ),
      ),
    );

  return (
    <AppScrollView style={{ backgroundColor: modalScrim }} contentContainerStyle={styles.scrim}>
      <View
        testID="partner-location-modal"
        aria-modal
        onAccessibilityEscape={onLeave}
        style={[styles.card, { backgroundColor: mainTabs.surface }]}
      >
        {isIllustrated && (
          <View
            aria-hidden
            style={[styles.pin, { backgroundColor: art.circle, borderColor: art.circleOutline }]}
          >
            <MapPin size={32} strokeWidth={1.8} color={mainTabs.coral} />
          </View>
        )}
        <DialogTitle>{pick(view.title)}</DialogTitle>
        <Text center colorVariant="secondary">
          {pick(view.description)}
        </Text>
        <PrivacyNote />
        {problem !== null && (
          <Text center role="alert" colorVariant="error">
            {problem}
          </Text>
        )}
        <View style={styles.actions}>
          {view.primary && (
            <Button
              testID="partner-location-enable"
              context="dating"
              title={pick(view.primary)}
              disabled={view.disabled}
              onPress={view.inSettings ? openSettings : onEnable}
            />
          )}
          {view.inSettings && (
            <Button
              testID="partner-location-continue"
              variant="ghost"
              fullWidth
              title={text('已开启定位，继续', 'ເປີດຕຳແໜ່ງແລ້ວ, ດຳເນີນຕໍ່')}
              disabled={view.disabled}
              onPress={onEnable}
            />
          )}
          {onLeave && (
            <Button
              testID="partner-location-leave"
              variant="ghost"
              fullWidth
              title={text('返回', 'ກັບຄືນ')}
              onPress={onLeave}
            />
          )}
        </View>
      </View>
    </AppScrollView>
  );
}

function PrivacyNote() {
  const { text } = useText();
  const { mainTabs, partnerFilter } = useTheme().colors.semantic;
  const [expanded, setExpanded] = useState(false);
  return (
    <View style={[styles.privacy, { backgroundColor: mainTabs.quiet }]}>
      <View style={styles.privacyLine}>
        <View style={styles.promise}>
          <ShieldCheck size={16} strokeWidth={2} color={mainTabs.greenInk} />
          <Text variant="caption" colorVariant="secondary" style={styles.shrinking}>
            {text('不公开精确位置', 'ປິດບັງຕຳແໜ່ງລະອຽດ')}
          </Text>
        </View>
        <AppPressable
          testID="partner-location-details"
          role="button"
          aria-expanded={expanded}
          onPress={() => setExpanded(!expanded)}
          style={styles.toggle}
        >
          <Text variant="caption" medium style={{ color: partnerFilter.selectedInk }}>
            {expanded ? text('收起说明', 'ຫຍໍ້ລາຍລະອຽດ') : text('定位说明', 'ລາຍລະອຽດ')}
          </Text>
        </AppPressable>
      </View>
      {expanded && (
        <Text variant="caption" colorVariant="secondary" style={styles.details}>
          {text(
            '仅在使用 App 时更新，位置有效期 1 小时。撤销系统权限后停止更新并清除账号位置。',
            'ອັບເດດສະເພາະເວລາໃຊ້ແອັບ, ຕຳແໜ່ງມີອາຍຸ 1 ຊົ່ວໂມງ. ຖອນສິດແລ້ວຈະຢຸດອັບເດດແລະລຶບຕຳແໜ່ງບັນຊີ.',
          )}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  scrim: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 28 },
  card: { width: '100%', maxWidth: 340, borderRadius: 28, padding: 20, paddingBottom: 12, gap: 10 },
  pin: {
    width: 72,
    height: 72,
    marginVertical: 4,
    borderRadius: 36,
    borderWidth: 6,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
  },
  privacy: { borderRadius: 14, paddingHorizontal: 12 },
  privacyLine: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
  },
  promise: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
  shrinking: { flexShrink: 1 },
  toggle: { minHeight: 44, justifyContent: 'center', borderRadius: 8 },
  details: { marginBottom: 12 },
  actions: { gap: 4, marginTop: 4 },
});
