import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Bone } from '../../social/kit/Bone';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';

export const PROFILE_MENU_AVATAR_SIZE = 68;

interface ProfileMenuIdentityProps {
  readonly avatar: ReactNode;
  /** Missing until it has been read. */
  readonly name: string | undefined;
  /** Stands under the name. */
  readonly children?: ReactNode;
  readonly testID: string;
  readonly action?: { readonly label: string; readonly onPress: () => void } | undefined;
}

/** The head of a side menu: whose it is. */
export function ProfileMenuIdentity({
  avatar,
  name,
  children,
  testID,
  action,
}: ProfileMenuIdentityProps) {
  const { profileMenuDrawer: drawer, myProfileHome } = useTheme().colors.semantic;
  const style = [styles.row, { backgroundColor: drawer.surface }];
  const content = (
    <>
      <View testID={`${testID}-avatar`} style={[styles.avatar, { borderColor: drawer.surface }]}>
        {avatar}
      </View>
      <View style={styles.texts}>
        <View style={styles.nameRow}>
          {name === undefined ? (
            <Bone width={120} height={20} />
          ) : (
            <Text
              testID={`${testID}-name`}
              bold
              numberOfLines={2}
              style={[styles.name, { color: drawer.ink }]}
            >
              {name}
            </Text>
          )}
          {action && (
            <AppPressable
              role="button"
              feedback="none"
              aria-label={action.label}
              testID={`${testID}-edit`}
              onPress={action.onPress}
              style={styles.edit}
            >
              <ChevronRight size={18} color={myProfileHome.secondary} />
            </AppPressable>
          )}
        </View>
        {children}
      </View>
    </>
  );
  return action ? (
    <Pressable
      accessible={false}
      tabIndex={-1}
      testID={testID}
      onPress={action.onPress}
      style={style}
    >
      {content}
    </Pressable>
  ) : (
    <View testID={testID} style={style}>
      {content}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 16,
  },
  avatar: {
    width: 72,
    height: 72,
    borderRadius: 36,
    borderWidth: 2,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { flex: 1, minWidth: 0 },
  nameRow: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  name: { flexShrink: 1, fontSize: 20, lineHeight: 28 },
  edit: { width: 18, minHeight: 44, justifyContent: 'center' },
});
