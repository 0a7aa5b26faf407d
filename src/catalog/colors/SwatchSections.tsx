/*
 * Draws the colour samples of the catalogue as four sections: surface levels, ways of separating
 * content, foreground on background, and brand colours. Colours are read from the theme context at
 * render, so the samples change with the theme instead of holding values of their own. Where a
 * section also takes a theme name, that name only selects: it picks the colour family whose
 * contrast is shown, or drops a brand colour. Samples share one padded block, which gets an
 * outline wherever its colour might melt into the page. The sections keep no state and can be
 * shown in any order.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import type { ColorThemeName } from '../../design/theme/colorSurfaceTheme';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LAYOUT_TOKENS, SHAPE } from '../../design/tokens';
import { AppButton, AppLayoutSection, AppText } from '../../ui';
import { Note } from '../common/Note';
import { contrastPairs, ratioText } from './contrastPairs';

const { spacing } = LAYOUT_TOKENS;

/**
 * The order here is the order on screen. Each name is at once a key of the theme's colorSurface,
 * the React key, the visible label and the end of a test id, as in color-surface-surfaceDim, so
 * renaming one changes all four. The const assertion keeps the literal names, without which they
 * could not index colorSurface by type.
 */
const SURFACES = [
  'surface',
  'surfaceContainerLowest',
  'surfaceContainerLow',
  'surfaceContainer',
  'surfaceContainerHigh',
  'surfaceContainerHighest',
  'surfaceBright',
  'surfaceDim',
  'inverseSurface',
] as const;

interface BlockProps {
  /**
   * Left out, the block has no background and the page shows through; the first sample of
   * BorderSection relies on that.
   */
  color?: string;
  children: ReactNode;
  testID?: string;
}

/**
 * Stacks its children with a small gap on the given colour. It sets no text colour, so callers
 * must choose an ink that fits the background.
 */
function Block({ color, children, testID }: BlockProps) {
  return (
    <View testID={testID} style={[styles.block, { backgroundColor: color }]}>
      {children}
    </View>
  );
}

/** A block whose outline shows where a white one ends on the white page. */
function Swatch(block: BlockProps) {
  // Frame and block are two views with the same corner radius, and the frame clips what lies
  // inside it. The test id goes with the other props to the inner block, so a test that finds it
  // gets the view with the background colour, not the outline.
  const { outlineVariant } = useTheme().colors;
  return (
    <View style={[styles.swatch, { borderColor: outlineVariant }]}>
      <Block {...block} />
    </View>
  );
}

/**
 * Shows each surface role with its name and its current colour value written on it, so the sample
 * also proves that text can stand there.
 */
export function SurfaceSection() {
  const { text } = useText();
  const { colorSurface } = useTheme().colors.semantic;
  return (
    <AppLayoutSection title={text('表面层级', 'ລະດັບພື້ນຜິວ')}>
      <Note>
        {text(
          '先用留白分组，再按需使用表面色差。以下为色阶对照，不要求业务页面全部使用。',
          'ຈັດກຸ່ມດ້ວຍໄລຍະຫ່າງກ່ອນ; ໃຊ້ລະດັບພື້ນຜິວຕາມຄວາມຈຳເປັນ.',
        )}
      </Note>
      {SURFACES.map((role) => {
        const { inverseOnSurface, onSurface, onSurfaceVariant } = colorSurface;
        // The inverse surface needs its own ink. Both lines of text then use inverseOnSurface,
        // while on the other roles the second line takes the weaker onSurfaceVariant.
        const inverse = role === 'inverseSurface';
        return (
          <Swatch key={role} color={colorSurface[role]} testID={`color-surface-${role}`}>
            <AppText m3Role="bodyMedium" style={{ color: inverse ? inverseOnSurface : onSurface }}>
              {role}
            </AppText>
            <AppText
              m3Role="bodySmall"
              style={{ color: inverse ? inverseOnSurface : onSurfaceVariant }}
            >
              {colorSurface[role]}
            </AppText>
          </Swatch>
        );
      })}
    </AppLayoutSection>
  );
}

/**
 * Goes from the weakest separation to the strongest: shared background, tinted container,
 * hairline, outlined button. The hairline is hidden from screen readers because it carries no
 * content. A press on the button only calls `report`; what the user then sees is up to the caller.
 */
export function BorderSection({ report }: { report: () => void }) {
  const { text } = useText();
  const { colorSurface } = useTheme().colors.semantic;
  return (
    <AppLayoutSection title={text('边界与视觉分离', 'ຂອບ ແລະ ການແບ່ງຊັ້ນ')}>
      <Block>
        <AppText>{text('连续内容共享页面背景', 'ເນື້ອຫາໃຊ້ພື້ນຫຼັງຮ່ວມກັນ')}</AppText>
      </Block>
      <Block color={colorSurface.surfaceContainerLow}>
        <AppText>{text('低强调容器 · 无边框和阴影', 'ພື້ນຜິວອ່ອນ · ບໍ່ມີຂອບ ຫຼື ເງົາ')}</AppText>
      </Block>
      <View
        aria-hidden
        style={[styles.divider, { backgroundColor: colorSurface.outlineVariant }]}
      />
      <AppButton
        variant="outlined"
        title={text('白色按钮 · 功能边界', 'ປຸ່ມຂາວ · ມີຂອບ')}
        style={{ backgroundColor: colorSurface.surface }}
        labelStyle={{ color: colorSurface.onSurface }}
        onPress={report}
        testID="color-white-button"
      />
      <Note>
        {text(
          '普通内容不添加阴影；浮起组件使用中性轻阴影。Card 专项表面仍按卡片规范展示。',
          'ເນື້ອຫາທົ່ວໄປບໍ່ມີເງົາ; ບັດໃຊ້ມາດຕະຖານບັດ.',
        )}
      </Note>
    </AppLayoutSection>
  );
}

/**
 * Writes each pair's name and ratio in the very colours that were measured, so the eye can check
 * the number. Pair names serve as React keys and must therefore stay unique within the list.
 */
export function ContrastSection({ theme }: { theme: ColorThemeName }) {
  const { text } = useText();
  const { colorSurface } = useTheme().colors.semantic;
  return (
    <AppLayoutSection title={text('前景与背景可读性', 'ການອ່ານສີພື້ນໜ້າ ແລະ ພື້ນຫຼັງ')}>
      {contrastPairs(colorSurface, theme).map((pair) => (
        <Swatch key={pair.name} color={pair.background}>
          <AppText m3Role="bodyMedium" style={{ color: pair.foreground }}>
            {pair.name}
          </AppText>
          <AppText m3Role="bodySmall" style={{ color: pair.foreground }}>
            {`${text('参考对比度', 'ອັດຕາຄວາມຕ່າງອ້າງອີງ')} ${ratioText(pair)}`}
          </AppText>
        </Swatch>
      ))}
      <Note>
        {text(
          '普通文字结合背景、字号与状态检查可读性，不设统一最低对比度。大号文字和必要非文本元素仍需至少 3:1；照片叠字与透明叠层按实际背景判断。',
          'ຂໍ້ຄວາມທົ່ວໄປກວດຕາມພື້ນຫຼັງ, ຂະໜາດ ແລະ ສະຖານະ. ຂໍ້ຄວາມໃຫຍ່ ແລະ ສັນຍາລັກຈຳເປັນຕ້ອງຢ່າງໜ້ອຍ 3:1; ກວດຮູບພາບຕາມພື້ນຫຼັງຈິງ.',
        )}
      </Note>
    </AppLayoutSection>
  );
}

export function BrandSection({ theme }: { theme: ColorThemeName }) {
  const { text } = useText();
  const { accent } = useTheme().colors;
  // A brand is dropped only if both tests fail, that is for blue in the dating theme: there red,
  // yellow and green remain, elsewhere all four. The const assertion lets each name index
  // `accent`.
  const brands = (['blue', 'red', 'yellow', 'green'] as const).filter(
    (brand) => theme !== 'dating' || brand !== 'blue',
  );
  return (
    <AppLayoutSection title={text('品牌识别 · 按需点缀', 'ສີແບຣນ · ໃຊ້ຕາມຈຳເປັນ')}>
      <View style={styles.brands}>
        {brands.map((brand) => (
          <View key={brand} style={[styles.brand, { backgroundColor: accent[brand].emphasis }]}>
            <AppText m3Role="labelMedium" style={{ color: accent[brand].onEmphasis }}>
              {brand}
            </AppText>
          </View>
        ))}
      </View>
      <Note>
        {text(
          '品牌色不等于通用角色色。这里是色样对照，业务页面无需同时出现四色；约会场景不展示蓝色。',
          'ສີແບຣນເປັນຕົວຢ່າງ; ໜ້າທຸລະກິດບໍ່ຈຳເປັນມີທຸກສີ.',
        )}
      </Note>
    </AppLayoutSection>
  );
}

/**
 * Hairline width is the thinnest line the device can draw, so outline and divider follow the
 * screen density. The brand row wraps, so pills that don't fit move to the next line.
 */
const styles = StyleSheet.create({
  block: { gap: spacing.micro, padding: spacing.content, borderRadius: SHAPE.md },
  swatch: { borderWidth: StyleSheet.hairlineWidth, borderRadius: SHAPE.md, overflow: 'hidden' },
  divider: { height: StyleSheet.hairlineWidth },
  brands: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.tight },
  brand: {
    paddingHorizontal: spacing.group,
    paddingVertical: spacing.tight,
    borderRadius: SHAPE.full,
  },
});
