import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';

interface ContentNoticeProps {
  readonly title: string;
  readonly text: string;
  readonly action?: { readonly label: string; readonly onPress: () => void };
}

export function ContentNotice({ title, text, action }: ContentNoticeProps) {
  const { ink, secondary, button } = useTheme().colors.semantic.myProfileHome;
  return (
    <View testID="profile-content-state" style={styles.notice}>
      <Text bold center style={[styles.title, { color: ink }]}>
        {title}
      </Text>
      <Text center style={[styles.text, { color: secondary }]}>
        {text}
      </Text>
      {action && (
        <AppPressable
          role="button"
          onPress={action.onPress}
          style={[styles.button, { backgroundColor: button }]}
        >
          <Text bold style={{ color: ink }}>
            {action.label}
          </Text>
        </AppPressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  notice: {
    alignItems: 'center',
    gap: 8,
    paddingTop: 70,
    paddingBottom: 80,
    paddingHorizontal: 24,
  },
  title: { fontSize: 16, lineHeight: 24 },
  text: { fontSize: 14, lineHeight: 21 },
  button: {
    minHeight: 48,
    justifyContent: 'center',
    marginTop: 8,
    paddingHorizontal: 32,
    borderRadius: 12,
  },
});
