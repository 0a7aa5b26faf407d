/*
 * Renders the card examples as a run of titled sections, from the choice of surface and appearance
 * down to long mixed-language text. Surface, appearance, the detail view and the entity card
 * belong to the caller: their values come in as props and presses go back through callbacks, so a
 * new surface or appearance shows only once the caller passes it in. The selected flag of the
 * selectable card is the only state kept here. Small tables drive the repeated cards, and the
 * measures named in captions are read from the design tokens.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import type { CardAppearance } from '../../design/theme/resolveThemeColors';
import { useTheme } from '../../design/theme/ThemeProvider';
import { CARD_TOKENS } from '../../design/tokens';
import {
  AppButton,
  AppCard,
  AppListItem,
  AppPressableCard,
  AppSelectableCard,
  AppText,
  CardGroup,
  CardStack,
  LaoText,
} from '../../ui';
import { type CardDensity, type CardVariant, variantOn } from '../../ui/cards/cardLook';
import type { CardSurface } from '../../ui/cards/cardSurface';
import { Choices } from '../common/Choices';
import { Note } from '../common/Note';
import { CardNote, CardTitle } from './CardText';
import { ProgressCard } from './ProgressCard';

/**
 * Each entry pairs the value handed to `setSurface` with its label. Both halves of a label are the
 * same word here, so the choice reads alike in either language and matches the raw value printed
 * in the `card-auto` caption.
 */
const SURFACES: readonly (readonly [CardSurface, TextPair])[] = [
  ['page', ['page', 'page']],
  ['subtle', ['subtle', 'subtle']],
  ['canvas', ['canvas', 'canvas']],
];
/**
 * Each name serves as key into `CARD_TOKENS.density`, as the `density` prop and as visible title,
 * so a name added here also needs an entry in that token table.
 */
const DENSITIES: readonly CardDensity[] = ['compact', 'standard', 'comfortable'];

/**
 * The notes are stored as pairs because no language is known when the module loads; `pick`
 * resolves them during render. The variant is also the React key and the end of the test id, so it
 * must not repeat: 'outlined' gives `card-variant-outlined`.
 */
const VARIANTS: readonly { variant: CardVariant; note: TextPair }[] = [
  {
    variant: 'plain',
    note: ['适合浅色页面；此处保留白底上的边界对照。', 'ໃຊ້ໃນໜ້າພື້ນຫຼັງອ່ອນ'],
  },
  { variant: 'outlined', note: ['白色页面上的默认独立边界。', 'ຂອບບັດມາດຕະຖານ'] },
  { variant: 'filled', note: ['局部辅助信息，不作为 Canvas 连续卡片默认。', 'ຂໍ້ມູນເສີມ'] },
  { variant: 'elevated', note: ['仅在确有浮起语义时使用轻阴影。', 'ໃຊ້ເງົາເບົາຕາມຄວາມຈຳເປັນ'] },
];

interface CardSectionsProps {
  surface: CardSurface;
  /**
   * Called with the first element of a `SURFACES` entry, not with its label.
   */
  setSurface: (surface: CardSurface) => void;
  appearance: CardAppearance;
  toggleAppearance: () => void;
  /**
   * Gets a title already resolved to the current language, so a title the caller stores does not
   * follow a later language switch.
   */
  openDetail: (title: string) => void;
  /** The card with actions of its own, or what has taken its place. */
  entity: ReactNode;
}

export function CardSections({
  surface,
  setSurface,
  appearance,
  toggleAppearance,
  openDetail,
  entity,
}: CardSectionsProps) {
  // `text` takes the two wordings in place, while `pick` takes a stored pair such as the notes in
  // `VARIANTS`.
  const { text, pick } = useText();
  // The appearance button names where a press leads, not the present state: under 'light' it
  // offers the dark look. The `card-auto` card gets no variant, while its caption works one out
  // with `variantOn(surface)`. The two agree only if the caller places this tree in a container of
  // the same surface as the prop.
  return (
    <>
      <CardNote>
        {text('先选择内容组织方式，再决定是否需要卡片。', 'ເລືອກໂຄງສ້າງເນື້ອຫາກ່ອນໃຊ້ບັດ')}
      </CardNote>
      <Choices options={SURFACES} chosen={surface} onChoose={setSurface} testID="card-surface" />
      <AppButton
        variant="text"
        title={
          appearance === 'light' ? text('切换深色', 'ປ່ຽນເປັນສີມືດ') : text('切换浅色', 'ປ່ຽນເປັນສີອ່ອນ')
        }
        testID="card-theme-toggle"
        onPress={toggleAppearance}
      />

      <Section title={text('Surface 默认映射', 'Surface ມາດຕະຖານ')}>
        <AppCard testID="card-auto">
          <AppText>{`${surface} → ${variantOn(surface)}`}</AppText>
          <CardNote>
            {text('由页面容器决定默认变体；显式变体保持自己的语义。', 'ໜ້າເປັນຜູ້ກຳນົດພື້ນຫຼັງ')}
          </CardNote>
        </AppCard>
      </Section>

      <Section title={text('四种视觉变体', 'ສີ່ຮູບແບບ')}>
        <CardStack>
          {VARIANTS.map(({ variant, note }) => (
            <AppCard key={variant} variant={variant} testID={`card-variant-${variant}`}>
              <CardTitle>{variant}</CardTitle>
              <CardNote>{pick(note)}</CardNote>
            </AppCard>
          ))}
        </CardStack>
      </Section>

      <Section title={text('三档信息密度', 'ສາມລະດັບຄວາມໜາແໜ້ນ')}>
        <CardStack>
          {DENSITIES.map((density) => {
            // Taking the numbers from the token table keeps the caption in step when a density's
            // padding or radius is changed there.
            const { padding, radius } = CARD_TOKENS.density[density];
            return (
              <AppCard key={density} density={density} testID={`card-density-${density}`}>
                <CardTitle>{density}</CardTitle>
                <AppText colorVariant="secondary">{`${padding}dp padding · R${radius}`}</AppText>
              </AppCard>
            );
          })}
        </CardStack>
      </Section>

      <Section title={text('NavigationCard · 单一导航', 'NavigationCard')}>
        <AppPressableCard
          testID="card-navigation"
          accessibilityLabel={text('打开入门课程', 'ເປີດບົດຮຽນ')}
          onPress={() => openDetail(text('入门课程', 'ບົດຮຽນ'))}
        >
          <CardTitle>{text('入门课程', 'ບົດຮຽນເບື້ອງຕົ້ນ')}</CardTitle>
          <CardNote>{text('整卡打开课程，没有重复的详情按钮。', 'ແຕະບັດເພື່ອເປີດ')}</CardNote>
        </AppPressableCard>
      </Section>

      <Section title={text('Selectable · 选择与禁用', 'Selectable')}>
        <SelectableCards />
      </Section>

      <Section title={text('ProgressCard · 加载不改变尺寸', 'ProgressCard')}>
        <ProgressCard />
      </Section>

      <Section title={text('EntityCard · 独立操作', 'EntityCard')}>{entity}</Section>

      <Section title={text('MetricCard · 纯展示', 'MetricCard')}>
        <AppCard
          density="comfortable"
          testID="card-metric"
          accessibilityLabel={text('示例积分 1280，非真实余额', 'ຄະແນນຕົວຢ່າງ 1280')}
        >
          <CardNote>{text('示例积分', 'ຄະແນນຕົວຢ່າງ')}</CardNote>
          <AppText m3Role="headlineMedium" isNum>
            1,280
          </AppText>
          <CardNote>{text('核心数据无需强制整卡点击。', 'ຂໍ້ມູນບໍ່ຈຳເປັນຕ້ອງກົດ')}</CardNote>
        </AppCard>
      </Section>

      <Section title={text('FeatureCard · 一个主操作', 'FeatureCard')}>
        <AppCard>
          <CardTitle>{text('每日练习', 'ຝຶກທຸກມື້')}</CardTitle>
          <CardNote>
            {text('围绕目标组织内容，不给每条权益再套一层卡片。', 'ຈັດເນື້ອຫາໃຫ້ຊັດເຈນ')}
          </CardNote>
          <AppButton
            fullWidth
            title={text('了解练习', 'ເບິ່ງການຝຶກ')}
            onPress={() => openDetail(text('练习介绍', 'ແນະນຳການຝຶກ'))}
          />
        </AppCard>
      </Section>

      <Section title={text('CardGroup · 一组边界', 'CardGroup')}>
        <CardGroup testID="card-group">
          <AppListItem
            kind="navigation"
            title={text('个人资料', 'ໂປຣໄຟລ໌')}
            onPress={() => openDetail(text('个人资料', 'ໂປຣໄຟລ໌'))}
          />
          <AppListItem title={text('语言', 'ພາສາ')} value="中文 / ພາສາລາວ" />
        </CardGroup>
      </Section>

      <Section title={text('长内容与弱状态区', 'ຂໍ້ຄວາມຍາວ')}>
        <AppCard testID="card-long">
          <LaoText>
            中文、ພາສາລາວ and English
            可以自然换行；系统字体放大时卡片随内容增长，不固定高度、不裁切重要信息。
          </LaoText>
          <StatusArea>
            {text('弱状态区是普通容器，不重复边框和阴影。', 'ບ່ອນນີ້ເປັນກ່ອງທຳມະດາ ບໍ່ຊ້ຳຂອບ ຫຼື ເງົາ.')}
          </StatusArea>
        </AppCard>
      </Section>
    </>
  );
}

/**
 * The sections are siblings in a plain fragment, which adds no spacing, so each one brings its own
 * top margin. The gap of the same style then separates the heading from the content.
 */
function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <AppText medium role="heading">
        {title}
      </AppText>
      {children}
    </View>
  );
}

/**
 * Holding the selection in a component of its own means that a press re-renders these two cards
 * and not the whole list of sections.
 */
function SelectableCards() {
  const { text } = useText();
  // The toggle uses the updater form, so two presses handled before a render go false, true,
  // false; with the captured value both would set true.
  const [selected, setSelected] = useState(false);
  // The second card is `disabled` and has no `onPress` at all; its note gives the reason for the
  // state in words.
  return (
    <CardStack>
      <AppSelectableCard
        testID="card-selectable"
        accessibilityLabel={text('选择日常会话', 'ເລືອກບົດສົນທະນາ')}
        selected={selected}
        onSelect={() => setSelected((before) => !before)}
      >
        <CardTitle>{text('日常会话', 'ບົດສົນທະນາ')}</CardTitle>
        <AppText colorVariant="secondary">中文 · ພາສາລາວ · English</AppText>
      </AppSelectableCard>
      <AppPressableCard
        disabled
        testID="card-disabled"
        accessibilityLabel={text('暂不可用', 'ຍັງໃຊ້ບໍ່ໄດ້')}
      >
        <CardTitle>{text('暂不可用', 'ຍັງໃຊ້ບໍ່ໄດ້')}</CardTitle>
        <CardNote>{text('请先完成上一节学习。', 'ຮຽນບົດກ່ອນໃຫ້ສຳເລັດ')}</CardNote>
      </AppPressableCard>
    </CardStack>
  );
}

/**
 * A tinted block inside a card. It is a bare View with neither border nor shadow, so the
 * surrounding card remains the only outline.
 */
function StatusArea({ children }: { children: string }) {
  // The colour depends on the active theme and has to be read during render, unlike the padding
  // and radius, which are fixed in the style sheet.
  const { card } = useTheme().colors.semantic;
  return (
    <View style={[styles.status, { backgroundColor: card.filled }]}>
      <Note>{children}</Note>
    </View>
  );
}

/**
 * The status block borrows the compact density's padding and radius, so a change to that density
 * reshapes it as well.
 */
const styles = StyleSheet.create({
  section: { marginTop: CARD_TOKENS.section.md, gap: CARD_TOKENS.gap.md },
  status: {
    padding: CARD_TOKENS.density.compact.padding,
    borderRadius: CARD_TOKENS.density.compact.radius,
  },
});
