// The game hub around its path of lessons.
import BookOpen from 'lucide-react-native/icons/book-open';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { StyleSheet, View } from 'react-native';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DelayedActivityIndicator } from '../../ui/states/DelayedActivityIndicator';
import { AText } from '../kit/AText';
import { AButton, Tile } from '../kit/buttons';
import { type GameRead, GameReadState, readErrorText } from '../kit/GameStates';
import { layout, toneStyle, useCoursePalette } from '../kit/look';
import { GameCard } from '../kit/surfaces';
import { useGameText } from '../kit/useGameText';
import { GameSoundToggle } from '../sounds/GameSoundToggle';

interface BarProps extends GameRead {
  readonly stage: number;
  readonly onBack: () => void;
  readonly onPickStage: () => void;
}

/**
 * Builds the bar's title from the stage picker and, beside it, either a loading indicator or an
 * error. An error is hidden while a fetch is running, so a retry does not show the old failure
 * next to its own progress.
 */
export function HubBar({ stage, fetching, error, onBack, onPickStage }: BarProps) {
  const palette = useCoursePalette();
  // Each text call supplies the Chinese wording first and the Lao one second; swapping them would
  // show the wrong language. The language itself is passed on to the sound toggle.
  const { text, lang } = useGameText();
  // Passed as the title of the app bar. The error is limited to one line and may shrink, which
  // leaves the picker its room on narrow screens.
  const titleContent = (
    <View style={[layout.row, layout.shrink]}>
      <Tile
        accessibilityLabel={text(
          `选择学习阶段，当前第 ${stage} 阶段`,
          `ເລືອກຂັ້ນການຮຽນ, ຂັ້ນປັດຈຸບັນ ${stage}`,
        )}
        hitSlop={4}
        style={styles.picker}
        onPress={onPickStage}
      >
        <AText size={14} maxFontSizeMultiplier={1.3}>
          {`🌸 ${text('阶段', 'ຂັ້ນ')} ${stage}`}
          <AText size={14} color={palette.muted}>
            /10
          </AText>
        </AText>
        <ChevronDown size={16} color={palette.muted} />
      </Tile>
      {fetching && (
        <DelayedActivityIndicator
          networkRead
          color={palette.primary}
          accessibilityLabel={text('正在加载关卡', 'ກຳລັງໂຫຼດບົດຮຽນ')}
        />
      )}
      {!fetching && Boolean(error) && (
        <AText
          accessibilityRole="alert"
          size={11}
          weight="600"
          numberOfLines={1}
          color={palette.onError}
          style={layout.shrink}
        >
          {readErrorText(error, text)}
        </AText>
      )}
    </View>
  );
  return (
    <AppTopAppBar
      {...{ onBack, titleContent }}
      titleContentMode="control"
      titleAlignment="available"
      action={<GameSoundToggle toolbar locale={lang} />}
    />
  );
}

interface BannerProps {
  readonly stage: number;
  readonly unit: number;
  readonly title: string;
  readonly onPickUnit: () => void;
  readonly onGuide: () => void;
}

/**
 * The unit area and the guide button are siblings rather than nested, so each has its own press
 * target and its own label for screen readers.
 */
export function UnitBanner({ stage, unit, title, onPickUnit, onGuide }: BannerProps) {
  const palette = useCoursePalette();
  const { text } = useGameText();
  // Used both as visible text and in the spoken label, so the two cannot drift apart.
  const place = text(`第 ${stage} 阶段，第 ${unit} 单元`, `ຂັ້ນ ${stage}, ໜ່ວຍ ${unit}`);
  return (
    <View style={[styles.banner, toneStyle(palette, 'filled')]}>
      <AppPressable
        accessibilityRole="button"
        accessibilityLabel={`${text('选择单元', 'ເລືອກໜ່ວຍຮຽນ')} · ${place}`}
        style={styles.unit}
        onPress={onPickUnit}
      >
        <AText weight="700" numberOfLines={1} color={palette.selected}>
          {place}
        </AText>
        <AText size={18} numberOfLines={1} color={palette.onPrimary}>
          {title}
        </AText>
      </AppPressable>
      <AppPressable
        accessibilityRole="button"
        accessibilityLabel={text('单元指南', 'ຄູ່ມືໜ່ວຍຮຽນ')}
        style={[layout.centred, styles.guide, { borderColor: palette.brandOverlay }]}
        onPress={onGuide}
      >
        <BookOpen size={24} color={palette.onPrimary} />
      </AppPressable>
    </View>
  );
}

/**
 * Stands in for the path when a stage has no lessons to show. The checks run in order: an error
 * first, then a pending read, and only then the message that the stage is empty. Testing for
 * emptiness earlier would announce a missing course while it is still loading.
 */
export function EmptyStage({
  stage,
  pending,
  error,
  onFirstStage,
}: GameRead & { readonly stage: number; readonly onFirstStage: () => void }) {
  // Called ahead of the early returns, because React hooks must run in the same order on every
  // render.
  const { text } = useGameText();
  if (error) return <GameReadState error={error} />;
  // The bar has the spinner; this says something only while there is no network.
  if (pending) return <GameReadState pending fetching={false} />;
  // Stage 1 gets its own message, since there is no earlier stage to point to. Other stages are
  // described as in preparation.
  return (
    <GameCard>
      <AText center size={16}>
        {stage === 1
          ? text('这个学习方向暂时没有可用的学练课程。', 'ຍັງບໍ່ມີບົດຮຽນໃນພາສານີ້')
          : '本阶段课程正在准备'}
      </AText>
      <AText center weight="500">
        可以查看阶段大纲，或返回已发布的阶段开始学习。
      </AText>
      <AButton onPress={onFirstStage}>返回第一阶段</AButton>
    </GameCard>
  );
}

/**
 * The picker is at least 40 high, and its hit slop of 4 on each side brings the touch height to
 * 48. In the banner the unit area takes whatever width the fixed 60 of the guide button leaves,
 * and the hidden overflow clips both to the rounded corners.
 */
const styles = StyleSheet.create({
  picker: { flexDirection: 'row', gap: 4, minHeight: 40, paddingVertical: 2, borderRadius: 14 },
  banner: { flexDirection: 'row', borderRadius: 18, borderBottomWidth: 4, overflow: 'hidden' },
  unit: { flex: 1, paddingHorizontal: 16, paddingVertical: 12, gap: 2 },
  guide: { width: 60, borderLeftWidth: 2 },
});
