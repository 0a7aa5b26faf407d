import UserRoundPen from 'lucide-react-native/icons/user-round-pen';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Button } from '../kit/Button';
import { DialogTitle } from '../kit/Dialog';
import { ModalPanel } from '../kit/ModalPanel';
import { Text } from '../kit/Text';
import { useSocialText } from '../kit/useSocialText';
import { profileActionLabel } from './profileActionLabel';

interface ProfileInteractionGateProps {
  readonly open: boolean;
  readonly close: () => void;
  /** The caller closes the gate and opens the editor through `useProfileCompletion`. */
  readonly onComplete: () => void;
  readonly source?: string | undefined;
}

/** Names the action that needs a complete profile, and offers to complete it. */
export function ProfileInteractionGate({
  open,
  close,
  onComplete,
  source = 'community',
}: ProfileInteractionGateProps) {
  const t = useSocialText();
  const { greenSoft, greenInk } = useTheme().colors.semantic.mainTabs;
  const title =
    source === 'community'
      ? t('完善资料后再互动', 'ຕື່ມໂປຣໄຟລ໌ກ່ອນໂຕ້ຕອບ')
      : t('完善资料后', 'ຕື່ມໂປຣໄຟລ໌ກ່ອນ') + profileActionLabel(source, t);
  return (
    <ModalPanel open={open} close={close} closeLabel={t('关闭提示', 'ປິດແຈ້ງເຕືອນ')}>
      <View aria-hidden style={[styles.badge, { backgroundColor: greenSoft }]}>
        <UserRoundPen size={28} strokeWidth={1.8} color={greenInk} />
      </View>
      <View style={styles.group}>
        <DialogTitle>{title}</DialogTitle>
        <Text center colorVariant="secondary">
          {t(
            '参与互动前，请先完善社交资料。\n你也可以继续浏览动态。',
            'ກ່ອນໂຕ້ຕອບ ກະລຸນາຕື່ມໂປຣໄຟລ໌ສັງຄົມ.\nທ່ານຍັງສາມາດເບິ່ງໂພສຕໍ່ໄດ້.',
          )}
        </Text>
      </View>
      <View style={styles.group}>
        <Button title={t('去完善资料', 'ໄປຕື່ມໂປຣໄຟລ໌')} onPress={() => onComplete()} />
        <Button variant="ghost" fullWidth title={t('暂时不了', 'ໄວ້ກ່ອນ')} onPress={() => close()} />
      </View>
    </ModalPanel>
  );
}

const styles = StyleSheet.create({
  badge: {
    width: 60,
    height: 60,
    borderRadius: 30,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
  },
  group: { gap: 8 },
});
