/*
 * Shows the app's typography on one page: weights side by side, every role of the type scale,
 * mixed scripts, and which texts may be shortened. The sections take their samples from
 * `typeSamples` and their wording from `useText`. The page itself holds one piece of state,
 * whether the summary is expanded, and passes it to `WholenessSection`. The font scale is read
 * both here, for the percentage, and in that section, for the decision to shorten.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS, LIST_TOKENS } from '../../design/tokens';
import { useFontScale } from '../../design/typography/useFontScale';
import { useBackStep } from '../../navigation/back/useBackStep';
import {
  AppButton,
  AppCard,
  AppList,
  AppListItem,
  AppListSection,
  AppPage,
  AppText,
  LaoText,
} from '../../ui';
import { InlineFeedback } from '../../ui/feedback';
import type { CatalogPageProps } from '../common/catalogPage';
import { EdgeToEdge } from '../common/EdgeToEdge';
import { Note } from '../common/Note';
import {
  PARAGRAPH,
  ROLE_SAMPLES,
  roleLabel,
  TYPE_ROLES,
  WEIGHT_SAMPLES,
  WEIGHTS,
} from './typeSamples';

const { spacing } = LAYOUT_TOKENS;

export function TypographyCatalog({ onBack }: CatalogPageProps) {
  const { text } = useText();
  const fontScale = useFontScale();
  // Kept on the page because two buttons change it: the one in `WholenessSection` toggles it,
  // while the long one at the end of the page only sets it to true.
  const [expanded, setExpanded] = useState(false);
  useBackStep(onBack);
  // Rounding is needed because 1.15 * 100 comes out slightly below 115 in floating point.
  const percent = Math.round(fontScale * 100);
  return (
    <AppPage
      title={text('字体排版', 'ຮູບແບບຕົວອັກສອນ')}
      onBack={onBack}
      testID="typography-catalog"
      backButtonTestID="typography-back"
    >
      <EdgeToEdge>
        <WeightSection />
        <RoleSection />
        <ScriptSection />
        <WholenessSection expanded={expanded} setExpanded={setExpanded} />
        <AppListSection title={text('系统字体大小', 'ຂະໜາດຕົວອັກສອນ')}>
          <AppText m3Role="bodyMedium" testID="typography-system-scale" style={styles.note}>
            {text(
              `当前系统文字倍率：${percent}%。可在手机设置中调整字体大小，再回到此页检查。`,
              `ຂະໜາດລະບົບ: ${percent}%. ປັບໄດ້ໃນການຕັ້ງຄ່າໂທລະສັບ.`,
            )}
          </AppText>
          <View style={styles.inset}>
            <AppButton
              fullWidth
              title={text('展开完整内容并检查长操作标签', 'ສະແດງເນື້ອຫາທັງໝົດ ແລະ ກວດປ້າຍປຸ່ມຍາວ')}
              onPress={() => setExpanded(true)}
              testID="typography-long-action"
            />
          </View>
        </AppListSection>
      </EdgeToEdge>
    </AppPage>
  );
}

/** Names the sample that stands under it. */
function SampleLabel({ children }: { children: string }) {
  return <Note m3Role="bodySmall">{children}</Note>;
}

/**
 * Gives a sample the list's horizontal inset on all four sides, since the surrounding `EdgeToEdge`
 * holds the sections without one of their own.
 */
function Sample({ children }: { children: ReactNode }) {
  return <View style={styles.sample}>{children}</View>;
}

/**
 * Every sample is drawn once per weight, with size and line height held equal, so that the weight
 * is the sole difference within a group. Four samples in four weights make 16 rows, and the test
 * ID of each joins the sample's `id` and the weight.
 */
function WeightSection() {
  const { text, pick } = useText();
  return (
    <AppListSection first title={text('标题字重对比', 'ປຽບທຽບຄວາມໜາຫົວຂໍ້')}>
      <Note style={styles.note}>
        {text(
          '同文案、同字号比较。400 为正文，500 为按钮，600 为当前标题；700 仅用于比较。',
          'ປຽບທຽບຂໍ້ຄວາມ ແລະ ຂະໜາດດຽວກັນ: 400 ເນື້ອຫາ, 500 ປຸ່ມ, 600 ຫົວຂໍ້ປັດຈຸບັນ; 700 ສຳລັບປຽບທຽບ.',
        )}
      </Note>
      {WEIGHT_SAMPLES.map(({ id, label, sample, fontSize, lineHeight }) => (
        <Sample key={id}>
          <SampleLabel>{pick(label)}</SampleLabel>
          {WEIGHTS.map((fontWeight) => (
            <View key={fontWeight} style={styles.weightRow}>
              <Note m3Role="bodySmall" style={styles.weight}>
                {fontWeight}
              </Note>
              <AppText
                testID={`typography-weight-${id}-${fontWeight}`}
                style={[styles.weightSample, { fontSize, lineHeight, fontWeight }]}
              >
                {sample}
              </AppText>
            </View>
          ))}
        </Sample>
      ))}
    </AppListSection>
  );
}

/**
 * The rows follow `TYPE_ROLES`, so a role added to the type scale appears by itself. The number 10
 * in the note is fixed text, counting the roles beside Display Small, and has to be changed by
 * hand.
 */
function RoleSection() {
  const { text, pick } = useText();
  return (
    <AppListSection title={text('字体层级', 'ລະດັບຕົວອັກສອນ')}>
      <Note style={styles.note}>
        {text(
          '10 个常用角色；Display Small 仅用于重要数字与学习成果。下列行高是默认基准，老挝文字形按需要适配。',
          '10 ຮູບແບບທົ່ວໄປ; Display Small ໃຊ້ສຳລັບຕົວເລກສຳຄັນ ແລະ ຜົນການຮຽນ.',
        )}
      </Note>
      {TYPE_ROLES.map((role) => (
        <Sample key={role}>
          <SampleLabel>{roleLabel(role)}</SampleLabel>
          <AppText m3Role={role} testID={`typography-role-${role}`}>
            {pick(ROLE_SAMPLES[role])}
          </AppText>
        </Sample>
      ))}
    </AppListSection>
  );
}

/**
 * The sample lines are written out instead of going through `text`, so all the scripts appear
 * whichever language the user has chosen. Lines purely in Lao use `LaoText`; the mixed line stays
 * in `AppText`, which puts several scripts into one run of text.
 */
function ScriptSection() {
  const { text } = useText();
  return (
    <AppListSection title={text('多语言与自然混排', 'ຫຼາຍພາສາ')}>
      <Sample>
        <Note>
          {text(
            'Roboto 英文与数字 · 中老文系统字体 · 正文 400 · 按钮 500 · 标题 600',
            'Roboto ອັງກິດ/ຕົວເລກ · ຈີນ/ລາວຟອນລະບົບ · 400/500/600',
          )}
        </Note>
        <AppText>中文：一起学习语言。</AppText>
        <LaoText m3Role="bodyLarge">ພາສາລາວ: ສະບາຍດີ ເພື່ອນທຸກຄົນ</LaoText>
        <AppText>English: Learn together, every day.</AppText>
        <AppText testID="typography-mixed">你好 · ສະບາຍດີ · Quorvelin 2026</AppText>
        <AppText testID="typography-pinyin">nǐ hǎo · xué xí · lǜ sè</AppText>
        <LaoText m3Role="bodyLarge" testID="typography-lao-marks">
          ຜູ້ຮຽນ ເພື່ອນ ນ້ຳ ຮູ້ ກຸ່ມ
        </LaoText>
        <AppText bold>{text('特殊强调 · 600 字重', 'ຂໍ້ຄວາມເນັ້ນ · 600')}</AppText>
      </Sample>
    </AppListSection>
  );
}

/**
 * Controlled by the page: the section shows `expanded` and asks for a change, but keeps no copy.
 */
interface WholenessSectionProps {
  expanded: boolean;
  setExpanded: (expanded: boolean) => void;
}

/** What may be shortened at normal text size, and what never. */
function WholenessSection({ expanded, setExpanded }: WholenessSectionProps) {
  const { text, pick } = useText();
  // Both the line limit and the expand button hang on this. At scale 1 the summary has two lines
  // until `expanded` is true; at 1.15 it has no limit whatever `expanded` says, and the button
  // goes because there is nothing left to unfold. The card's paragraph and the warning are given
  // no limit at any scale.
  const shortens = useFontScale() <= 1;
  return (
    <AppListSection title={text('内容与信息完整性', 'ຂໍ້ມູນຄົບຖ້ວນ')}>
      <View style={styles.inset}>
        <AppCard>
          <View style={styles.lines}>
            <AppText m3Role="titleMedium" role="heading">
              {text('卡片标题', 'ຫົວຂໍ້ບັດ')}
            </AppText>
            <AppText testID="typography-paragraph">{pick(PARAGRAPH)}</AppText>
            <SampleLabel>{text('内容示例 · 今天', 'ຕົວຢ່າງ · ມື້ນີ້')}</SampleLabel>
          </View>
        </AppCard>
      </View>
      <AppList>
        <AppListItem
          title={text('普通列表主文字', 'ຂໍ້ຄວາມຫຼັກ')}
          description={text('辅助描述使用 Body Medium', 'ລາຍລະອຽດໃຊ້ Body Medium')}
        />
      </AppList>
      <Sample>
        <AppText m3Role="titleSmall">{text('可展开的辅助摘要', 'ລາຍລະອຽດເສີມ')}</AppText>
        <AppText
          m3Role="bodyMedium"
          numberOfLines={shortens && !expanded ? 2 : undefined}
          ellipsizeMode="tail"
          testID="typography-summary"
        >
          {pick(PARAGRAPH)}
        </AppText>
        {shortens && (
          <AppButton
            variant="text"
            title={expanded ? text('收起摘要', 'ຫຍໍ້') : text('展开全文', 'ເບິ່ງທັງໝົດ')}
            onPress={() => setExpanded(!expanded)}
            testID="typography-expand"
          />
        )}
        <InlineFeedback
          tone="warn"
          message={text(
            '重要提示示例：此操作将永久删除内容。请确认已保存需要保留的信息；完整提示不会因为字体放大而省略。',
            'ຄຳເຕືອນ: ການດຳເນີນການນີ້ຈະລຶບເນື້ອຫາຢ່າງຖາວອນ. ກະລຸນາບັນທຶກຂໍ້ມູນສຳຄັນກ່ອນ.',
          )}
          testID="typography-important"
        />
        <AppText isNum testID="typography-number" style={styles.number}>
          12,345.67 LAK · 100%
        </AppText>
      </Sample>
    </AppListSection>
  );
}

/**
 * The same inset as the list rows, so that notes, cards and samples line up with the texts of the
 * list items.
 */
const EDGE = LIST_TOKENS.horizontal;

/**
 * `weight` has a least width so that the samples beside the numbers start in one column, and can
 * still grow with larger text. `weightSample` takes the rest of the row, which lets a long sample
 * wrap instead of running out of it.
 */
const styles = StyleSheet.create({
  inset: { marginHorizontal: EDGE },
  note: { marginHorizontal: EDGE, marginVertical: spacing.group },
  sample: { margin: EDGE, gap: spacing.tight },
  lines: { gap: spacing.tight },
  weightRow: { flexDirection: 'row', alignItems: 'center', gap: spacing.group },
  weight: { minWidth: 40 },
  weightSample: { flex: 1 },
  number: { textAlign: 'right' },
});
