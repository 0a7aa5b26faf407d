import { StyleSheet } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Button } from './Button';
import { ModalPanel, type ModalPanelProps } from './ModalPanel';
import { Text } from './Text';
import { useSocialText } from './useSocialText';

export function DialogTitle({ children }: { readonly children: string }) {
  const { ink } = useTheme().colors.semantic.mainTabs;
  return (
    <Text role="heading" bold center style={[styles.title, { color: ink }]}>
      {children}
    </Text>
  );
}

interface DialogProps extends Omit<ModalPanelProps, 'closeLabel'> {
  readonly title: string;
}

/** Hosts menus, forms and notices. The caller owns `open`. */
export function Dialog({ title, children, ...panel }: DialogProps) {
  const closeLabel = useSocialText()('关闭', 'ປິດ');
  return (
    <ModalPanel {...panel} closeLabel={closeLabel}>
      <DialogTitle>{title}</DialogTitle>
      {children}
      <Button
        variant="ghost"
        size="small"
        fullWidth={false}
        title={closeLabel}
        onPress={panel.close}
        style={styles.close}
      />
    </ModalPanel>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: 18, lineHeight: 26 },
  close: { alignSelf: 'center', minHeight: 38 },
});
