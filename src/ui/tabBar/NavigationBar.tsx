import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { NAVIGATION_TOKENS } from '../../design/tokens';
import { useKitText } from '../../design/typography/useKitText';
import { type NavigationThemeName, useNavigationPalette } from '../appBar/navigationPalette';
import { AppPressable } from '../pressable/AppPressable';
import type { MaterialSymbolName } from '../symbols/materialSymbols';
import { PreparedArtwork } from './PreparedArtwork';
import { TabPicture, tabInk } from './TabPicture';
import { badgeCount } from './tabBarItems';

export interface NavigationBarItem {
  key: string;
  label: string;
  icon: MaterialSymbolName;
  badge?: number | undefined;
  /** Colours the selected look of a main tab. */
  accent?: 'coral' | 'green' | undefined;
  /** Spoken in place of the label. */
  accessibilityLabel?: string | undefined;
  testID?: string | undefined;
}

interface NavigationBarProps {
  items: readonly NavigationBarItem[];
  selectedKey: string;
  /** Called for the selected tab as well. */
  onSelect: (key: string) => void;
  onLongPress?: ((key: string) => void) | undefined;
  theme?: NavigationThemeName | undefined;
  /** The look of the app's own main tabs, in place of the plain one. */
  appearance?: 'mainTabs' | undefined;
  isLao?: boolean | undefined;
  bottomInset?: number | undefined;
  testID?: string | undefined;
}

/** Tabs of equal width along the bottom of a screen. */
export const NavigationBar = memo(function NavigationBar({
  items,
  selectedKey,
  onSelect,
  onLongPress,
  theme,
  appearance,
  isLao: givenIsLao,
  bottomInset = 0,
  testID = 'navigation-bar',
}: NavigationBarProps) {
  const { isLao, text } = useKitText(givenIsLao);
  const main = useTheme().colors.semantic.mainTabs;
  const mainTabs = appearance === 'mainTabs';
  // The main tabs have colours of their own; a theme would only draw them all again at each switch.
  const palette = useNavigationPalette(mainTabs ? undefined : theme);

  return (
    <View
      testID={testID}
      style={[
        styles.bar,
        { paddingBottom: bottomInset, backgroundColor: palette.surface },
        mainTabs && [styles.mainBar, { backgroundColor: main.surface, borderTopColor: main.line }],
      ]}
    >
      <View role="tablist" testID={`${testID}-items`} style={styles.items}>
        {items.map((item) => {
          const selected = item.key === selectedKey;
          const count = badgeCount(item.badge);
          const name = item.testID ?? `${testID}-${item.key}`;
          const look = { palette, mainTabs, accent: item.accent ?? 'green' };
          return (
            <AppPressable
              key={item.key}
              testID={name}
              role="tab"
              aria-selected={selected}
              accessibilityLabel={item.accessibilityLabel ?? item.label}
              // Android goes on reading a value that is only taken away; an empty one replaces it.
              aria-valuetext={count > 0 ? `${count}${text(' 项未读或待处理', ' ລາຍການລໍຖ້າ')}` : ''}
              feedback="none"
              focusIndicator={false}
              stateColor={tabInk({ ...look, selected }, main)}
              onPress={() => onSelect(item.key)}
              onLongPress={onLongPress && (() => onLongPress(item.key))}
              style={[styles.tab, mainTabs && styles.mainTab]}
            >
              <PreparedArtwork
                tab={item.testID?.replace(/^tab-/, '') ?? item.key}
                selected={selected}
                enabled={mainTabs}
              >
                {(drawnSelected) => (
                  <TabPicture
                    {...look}
                    icon={item.icon}
                    label={item.label}
                    count={count}
                    selected={drawnSelected}
                    isLao={isLao}
                    testID={name}
                  />
                )}
              </PreparedArtwork>
            </AppPressable>
          );
        })}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  bar: { width: '100%' },
  mainBar: { paddingTop: 6, borderTopWidth: 1 },
  items: { flexDirection: 'row', alignItems: 'stretch' },
  tab: {
    flex: 1,
    minWidth: NAVIGATION_TOKENS.touchTarget,
    minHeight: NAVIGATION_TOKENS.bottomHeight,
    paddingVertical: 6,
    alignItems: 'center',
    // Icons stay in one line when large text gives the labels different heights.
    justifyContent: 'flex-start',
  },
  mainTab: { minHeight: 53 },
});
