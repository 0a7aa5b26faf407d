/*
 * Draws the top bar of the nearby-people page, with a way back and a filter button that shows
 * whether filters are set. The caller owns the count and both actions. The bar shows the count
 * only as a dot, while the number itself goes into the button's label.
 */
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { TopAppBarEdgeContext } from '../../ui/edge/edgeContext';
import { DiscoveryIcon } from './DiscoveryIcon';

interface DiscoveryHeaderProps {
  readonly onBack: () => void;
  readonly onFilter: () => void;
  /**
   * Left out, it counts as 0: the plain label and no dot.
   */
  readonly filterCount?: number;
}

export function DiscoveryHeader({ onBack, onFilter, filterCount = 0 }: DiscoveryHeaderProps) {
  const { text } = useText();
  const { primary, surfaceContainer } = useTheme().colors;
  // With 3 filters the label reads "筛选，已设置 3 项". The dot has no text, so a screen reader learns
  // the number from here.
  const label =
    filterCount > 0
      ? text(`筛选，已设置 ${filterCount} 项`, `ຕົວກອງ ${filterCount}`)
      : text('筛选', 'ຕົວກອງ');
  return (
    <AppTopAppBar
      title={text('附近的人', 'ຄົນໃກ້ຄຽງ')}
      onBack={onBack}
      backAccessibilityLabel={text('返回社区', 'ກັບໄປຊຸມຊົນ')}
      action={
        // The bar lines up what is painted with the page's edge, and looks for the paint here.
        <View style={[styles.surface, { backgroundColor: surfaceContainer }]}>
          <TopAppBarEdgeContext value={null}>
            <DiscoveryIcon accented label={label} icon={SlidersHorizontal} onPress={onFilter} />
          </TopAppBarEdgeContext>
          {filterCount > 0 && <View style={[styles.dot, { backgroundColor: primary }]} />}
        </View>
      }
    />
  );
}

/**
 * The dot lies over the button, so it lets touches through to it. A radius of 3.5 is half of 7,
 * which makes it a circle.
 */
const styles = StyleSheet.create({
  surface: { borderRadius: 14 },
  dot: {
    position: 'absolute',
    top: 7,
    right: 7,
    width: 7,
    height: 7,
    borderRadius: 3.5,
    pointerEvents: 'none',
  },
});
