/*
 * Draws the sections of the layout page, each showing a layout rule with live numbers or real
 * components. Window size, safe area and theme are read from hooks, so the figures follow a
 * rotation or resize. Choices that affect the whole page are not stored here: they come in as
 * props and go back through callbacks to the page that applies them.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type TextPair, useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LAYOUT_TOKENS, resolveAdaptiveGutter } from '../../design/tokens';
import {
  AppAdaptiveColumns,
  AppButton,
  AppLayoutSection,
  AppPageContent,
  AppStack,
  AppText,
} from '../../ui';
import type { ContentWidth } from '../../ui/layout/pageLayout';
import { Choices } from '../common/Choices';

const { spacing } = LAYOUT_TOKENS;

/**
 * Each entry pairs the value handed to setContentWidth with its label in Chinese and Lao. The 560
 * and 720 are plain text in the labels, so they have to be changed together with the widths they
 * describe.
 */
const WIDTHS: readonly [ContentWidth, TextPair][] = [
  ['settings', ['设置 · 560', 'ຕັ້ງຄ່າ · 560']],
  ['reading', ['阅读 · 720', 'ອ່ານ · 720']],
  ['fluid', ['自由宽度', 'ຄວາມກວ້າງປັບໄດ້']],
];

interface WidthSectionProps {
  contentWidth: ContentWidth;
  setContentWidth: (width: ContentWidth) => void;
}

/**
 * The chosen width acts on the whole surrounding page, not just on this section, because the
 * caller passes the same state to its AppPage.
 */
export function WidthSection({ contentWidth, setContentWidth }: WidthSectionProps) {
  const { text } = useText();
  const { width, height } = useWindowDimensions();
  // Window sizes can be fractions, so they are rounded for reading: 411.4 by 890.7 is shown as 411
  // × 891dp.
  const size = `${Math.round(width)} × ${Math.round(height)}dp`;
  // The margin is worked out from the unrounded width, so rounding the text above cannot shift the
  // result at a limit between two margins.
  const margin = `${text('页面边距', 'ຂອບໜ້າ')} ${resolveAdaptiveGutter(width)}dp`;
  return (
    <AppLayoutSection title={text('页面边距与内容宽度', 'ຂອບໜ້າ ແລະ ຄວາມກວ້າງ')}>
      <AppText m3Role="bodyMedium" colorVariant="secondary" testID="layout-window">
        {`${size} · ${margin}`}
      </AppText>
      <AppText>
        {text(
          '改变窗口大小时，内容会重排；字体与控件保持自己的尺寸。',
          'ເນື້ອຫາປັບຕາມຄວາມກວ້າງໜ້າຈໍ ໂດຍບໍ່ຂະຫຍາຍຕົວອັກສອນ ແລະ ປຸ່ມ.',
        )}
      </AppText>
      <Choices
        fullWidth
        options={WIDTHS}
        chosen={contentWidth}
        onChoose={setContentWidth}
        testID="layout-width"
      />
    </AppLayoutSection>
  );
}

interface SpacingSectionProps {
  compact: boolean;
  setCompact: (compact: boolean) => void;
}

/**
 * Draws one bar for each value in the spacing tokens, as wide as the step it stands for, so a step
 * of 16 gives a bar 16dp wide. The step is also the key and part of the testID, which means that
 * the token values must differ from one another. A new token appears here by itself, but the title
 * names a fixed number of steps.
 */
export function SpacingSection({ compact, setCompact }: SpacingSectionProps) {
  const { text } = useText();
  const { outlineVariant } = useTheme().colors;
  // The button only flips the flag; the gap itself is picked by the page, from spacing.content
  // when compact and spacing.section otherwise. The 24dp and 16dp in the button's titles are
  // literal text and must be kept in step with those tokens.
  return (
    <AppLayoutSection title={text('七档间距', 'ເຈັດໄລຍະຫ່າງ')}>
      <AppStack gap={spacing.tight}>
        {Object.values(spacing).map((step) => (
          <View key={step} style={styles.step}>
            <AppText m3Role="bodyMedium" style={styles.stepSize}>
              {`${step}dp`}
            </AppText>
            <View
              aria-hidden
              testID={`layout-space-${step}`}
              style={[styles.bar, { width: step, backgroundColor: outlineVariant }]}
            />
          </View>
        ))}
      </AppStack>
      <AppButton
        variant="text"
        title={
          compact
            ? text('恢复 24dp 章节间距', 'ກັບໄປ 24dp')
            : text('体验 16dp 紧凑章节', 'ລອງໄລຍະຫ່າງ 16dp')
        }
        selected={compact}
        onPress={() => setCompact(!compact)}
        testID="layout-compact"
      />
    </AppLayoutSection>
  );
}

/**
 * Two related blocks are handed to AppAdaptiveColumns with a minimum column width of 280. The
 * decision between one column and two is left to that component, and nothing here sets a height
 * that could cut off longer text.
 */
export function ColumnSection() {
  const { text } = useText();
  return (
    <AppLayoutSection title={text('关联内容与自适应列', 'ເນື້ອຫາທີ່ກ່ຽວຂ້ອງ')}>
      <AppAdaptiveColumns minColumnWidth={280} gap={spacing.content} testID="layout-columns">
        <AppLayoutSection title={text('主要内容', 'ເນື້ອຫາຫຼັກ')}>
          <AppText testID="layout-primary-copy">
            {text(
              '中文、ພາສາລາວ 与 English 可自然换行，内容不被固定高度裁切。',
              'ຂໍ້ຄວາມພາສາຈີນ 中文, ພາສາລາວ ແລະ English ສາມາດປັບແຖວໄດ້ຕາມທຳມະຊາດ.',
            )}
          </AppText>
        </AppLayoutSection>
        <AppLayoutSection title={text('相关说明', 'ຂໍ້ມູນປະກອບ')}>
          <AppText>
            {text(
              '这两组信息存在并列关系，空间充足时并排；短窗口或大字体下退回单列。',
              'ສອງກຸ່ມນີ້ສຳພັນກັນ; ເມື່ອພື້ນທີ່ພຽງພໍຈະຢູ່ຄຽງກັນ. ໜ້າຈໍເຕ້ຍ ຫຼື ຕົວອັກສອນໃຫຍ່ຈະໃຊ້ຖັນດຽວ.',
            )}
          </AppText>
        </AppLayoutSection>
      </AppAdaptiveColumns>
    </AppLayoutSection>
  );
}

export function BoundarySection({ openBleed }: { openBleed: () => void }) {
  const { text } = useText();
  // The insets are joined in the order that the label names: top, right, bottom, left. Values of
  // 24, 0, 16 and 0 read as 24 / 0 / 16 / 0dp, so label and array must be reordered together.
  const { top, right, bottom, left } = useSafeAreaInsets();
  const label = text('安全区 上／右／下／左', 'ຂອບປອດໄພ ເທິງ/ຂວາ/ລຸ່ມ/ຊ້າຍ');
  // The AppPageContent below sits inside the page's own content on purpose: it shows that nesting
  // the container does not add the page margin a second time.
  return (
    <AppLayoutSection title={text('安全区与内容边界', 'ພື້ນທີ່ປອດໄພ')}>
      <AppText m3Role="bodyMedium" colorVariant="secondary" testID="layout-insets">
        {`${label}: ${[top, right, bottom, left].join(' / ')}dp`}
      </AppText>
      <AppPageContent width="fluid" testID="layout-nested-boundary">
        <AppText>
          {text(
            '这里嵌套内容容器，继续沿用同一边界，不再次增加页面边距。',
            'ພາກນີ້ໃຊ້ຂອບດຽວກັນ ໂດຍບໍ່ເພີ່ມຂອບໜ້າຊ້ຳ.',
          )}
        </AppText>
      </AppPageContent>
      <AppButton
        variant="text"
        title={text('查看通栏与安全文字', 'ເບິ່ງເນື້ອຫາເຕັມຄວາມກວ້າງ')}
        onPress={openBleed}
        testID="layout-open-bleed"
      />
    </AppLayoutSection>
  );
}

const styles = StyleSheet.create({
  step: { flexDirection: 'row', alignItems: 'center', gap: spacing.content },
  // The bars begin in one line, however long the number is.
  stepSize: { minWidth: 40 },
  bar: { height: 8 },
});
