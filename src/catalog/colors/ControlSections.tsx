/*
 * Provides the interactive sections of the colour page: actions, navigation, status messages and
 * input states. The theme comes in as a prop and selects wording, palettes and a few
 * theme-specific parts, while the colours of the controls are left to the shared components.
 * Actions and focus samples answer through the caller's `report`, whose message returns to the
 * action section as `result`. The other samples keep their state in their own section, so using
 * one re-renders that section and not its neighbours.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import type { ColorThemeName } from '../../design/theme/colorSurfaceTheme';
import { LAYOUT_TOKENS } from '../../design/tokens';
import {
  AppButton,
  AppChoiceChip,
  AppLayoutSection,
  AppListItem,
  AppTabs,
  AppText,
  AppTextField,
  NavigationBar,
} from '../../ui';
import { InlineFeedback, ProgressIndicator, Snackbar } from '../../ui/feedback';
import { Note } from '../common/Note';
import { useRunsFor } from '../common/useRunsFor';
import { useUndoOffer } from '../common/useUndoOffer';
import { FormList } from '../pickers/FormList';

const { spacing } = LAYOUT_TOKENS;
/**
 * How long the loading sample is asked to run, in milliseconds.
 */
const LOADING_MS = 1200;

interface ThemeProps {
  theme: ColorThemeName;
}

interface ReportProps {
  /** Tells the person that the sample has answered. */
  report: () => void;
}

/**
 * Typed as a record over the theme names, so adding a theme does not compile until its note and
 * action are written here. That lets the lookup by theme go without a fallback.
 */
const BUSINESS: Readonly<Record<ColorThemeName, { note: TextPair; action: TextPair }>> = {
  neutral: {
    note: [
      '通用页面以中性内容承载为主，主要操作使用品牌翡翠绿。',
      'ໃຊ້ສີກາງເປັນພື້ນ ແລະ ເນັ້ນການດຳເນີນການຫຼັກດ້ວຍສີຂຽວ.',
    ],
    action: ['确认操作', 'ຢືນຢັນ'],
  },
  learning: {
    note: ['学习以翡翠绿强调当前任务；多色只用于明确的分类或成就。', 'ການຮຽນໃຊ້ສີຂຽວເນັ້ນວຽກປັດຈຸບັນ.'],
    action: ['继续学习', 'ຮຽນຕໍ່'],
  },
  dating: {
    note: [
      '两个约会 Tab 共享黑白与珊瑚粉红，文字操作与加载指示器也不使用蓝色。',
      'ແທັບນັດພົບໃຊ້ສີກາງ ແລະ ສີບົວ; ບໍ່ໃຊ້ສີຟ້າ.',
    ],
    action: ['打招呼', 'ທັກທາຍ'],
  },
  wallet: {
    note: [
      '钱包以中性文字呈现金额和记录，必要操作用蓝色强调。',
      'ຈຳນວນເງິນໃຊ້ສີກາງ, ການດຳເນີນການໃຊ້ສີຟ້າ.',
    ],
    action: ['充值', 'ເຕີມເງິນ'],
  },
};

/**
 * Every control here calls the same `report`, so the feedback line confirms that a press arrived
 * but not which one. The amount row exists for the wallet theme alone and is unmounted on a switch
 * to another.
 */
export function ActionSection({
  theme,
  result,
  report,
}: ThemeProps & ReportProps & { result: string }) {
  const { text, pick } = useText();
  // For 'dating' this yields the greeting as the title of the primary button; the button and its
  // test id stay the same across themes.
  const { note, action } = BUSINESS[theme];
  return (
    <AppLayoutSection title={text('业务强调与操作', 'ສີເນັ້ນ ແລະ ການດຳເນີນການ')}>
      <Note>{pick(note)}</Note>
      <AppButton title={pick(action)} onPress={report} testID="color-primary" />
      <AppButton
        variant="secondary"
        title={text('次级操作', 'ການດຳເນີນການຮອງ')}
        onPress={report}
        testID="color-secondary"
      />
      <AppButton
        variant="outlined"
        title={text('描边操作', 'ການດຳເນີນການມີຂອບ')}
        onPress={report}
        testID="color-outlined"
      />
      <AppButton
        fullWidth
        variant="text"
        title={text('查看说明', 'ເບິ່ງຄຳອະທິບາຍ')}
        labelStyle={styles.underlined}
        onPress={report}
        testID="color-link"
      />
      <InlineFeedback tone="success" message={result} testID="color-result" />
      <FormList>
        <AppListItem
          kind="action"
          icon="info"
          title={text('显示操作反馈', 'ສະແດງຜົນການດຳເນີນການ')}
          onPress={report}
          testID="color-neutral-row"
        />
      </FormList>
      {theme === 'wallet' && (
        <View style={styles.amount}>
          <AppText m3Role="titleLarge" isNum testID="color-amount">
            1,280
          </AppText>
          <Note m3Role="bodyLarge" style={styles.amountNote}>
            {text('示例金额 · +20 收入', 'ຈຳນວນຕົວຢ່າງ · +20')}
          </Note>
        </View>
      )}
    </AppLayoutSection>
  );
}

export function NavigationSection({ theme }: ThemeProps) {
  const { text } = useText();
  // Stored as a key and not as a label. The keys are the same in every theme, so the selection
  // survives when 'second' changes from records to matching.
  const [tab, setTab] = useState('first');
  // Separate from `tab` although both use the keys 'first' and 'second': choosing in the tabs does
  // not move the navigation bar, or the reverse.
  const [place, setPlace] = useState('first');
  // Set by the chip and also read by the progress bar, which stands at 25 while unselected and 75
  // once selected.
  const [selected, setSelected] = useState(false);
  // The wallet theme borrows the learning palette for tabs and navigation; the other themes pass
  // through unchanged. This also narrows the type, so 'wallet' is not among the values handed to
  // those two components.
  const palette = theme === 'wallet' ? 'learning' : theme;
  const isDating = theme === 'dating';
  const tabs = [
    { key: 'first', label: isDating ? text('打招呼', 'ທັກທາຍ') : text('内容', 'ເນື້ອຫາ') },
    { key: 'second', label: isDating ? text('约会匹配', 'ຈັບຄູ່ນັດພົບ') : text('记录', 'ປະຫວັດ') },
  ];
  // The navigation bar repeats the two tabs and adds a third place, so a label changed in `tabs`
  // changes in both. The icon is added only where the bar is built, since the tabs have none.
  const places = [...tabs, { key: 'third', label: text('我的', 'ຂອງຂ້ອຍ') }];
  return (
    <AppLayoutSection title={text('导航与选中', 'ການນຳທາງ ແລະ ການເລືອກ')}>
      <AppTabs
        items={tabs}
        selectedKey={tab}
        onSelect={setTab}
        theme={palette}
        testID="color-business-tabs"
      />
      <NavigationBar
        items={places.map((item) => ({ ...item, icon: 'person' }))}
        selectedKey={place}
        onSelect={setPlace}
        theme={palette}
        testID="color-navigation"
      />
      <View style={styles.chips}>
        <AppChoiceChip
          label={text('选择示例', 'ຕົວຢ່າງການເລືອກ')}
          selected={selected}
          onPress={() => setSelected(!selected)}
          testID="color-selection"
        />
      </View>
      <ProgressIndicator
        variant="linear"
        label={text('示例进度', 'ຄວາມຄືບໜ້າຕົວຢ່າງ')}
        value={selected ? 75 : 25}
        testID="color-progress"
      />
    </AppLayoutSection>
  );
}

/**
 * Shows one message per tone, then a removal that can be undone. The error message passes no tone
 * and relies on the component's default.
 */
export function StatusSection({ theme }: ThemeProps) {
  const { text } = useText();
  const undo = useUndoOffer();
  // Swaps the button for a notice, so the sample cannot be removed twice in a row; only the undo
  // callback turns it back.
  const [removed, setRemoved] = useState(false);
  // Starts visible and is only ever set to false, so a dismissed snackbar stays away until the
  // section is mounted again.
  const [hasSnackbar, setHasSnackbar] = useState(true);
  return (
    <AppLayoutSection title={text('状态与错误语义', 'ສະຖານະ ແລະ ຂໍ້ຜິດພາດ')}>
      <InlineFeedback
        tone="success"
        message={text('已完成 · 中性确认', 'ສຳເລັດແລ້ວ')}
        testID="color-success"
      />
      <InlineFeedback
        tone="warn"
        message={text('请留意 · 中性提醒', 'ກະລຸນາສັງເກດ')}
        testID="color-warning"
      />
      <InlineFeedback
        tone="info"
        message={text('说明 · 中性信息', 'ຄຳອະທິບາຍ')}
        testID="color-info"
      />
      <InlineFeedback
        message={text('示例操作失败 · 错误红色', 'ການດຳເນີນການຕົວຢ່າງຜິດພາດ')}
        testID="color-error"
      />
      {removed ? (
        <AppText m3Role="bodyMedium" testID="color-removed">
          {text('本地示例已移除', 'ລຶບເນື້ອຫາຕົວຢ່າງແລ້ວ')}
        </AppText>
      ) : (
        <AppButton
          variant="destructive"
          title={text('移除本地示例', 'ລຶບຕົວຢ່າງ')}
          onPress={() => {
            setRemoved(true);
            // The offer carries the way back with it: its callback clears `removed`, which
            // replaces the notice with the button. Nothing is deleted meanwhile, so undoing needs
            // no saved copy.
            undo.offer(text('示例内容已移除', 'ລຶບຕົວຢ່າງແລ້ວ'), () => setRemoved(false));
          }}
          testID="color-destructive"
        />
      )}
      <Note>
        {text(
          '错误与危险操作使用独立红色语义；珊瑚粉红只表达情感互动。状态同时配有文字和图标。',
          'ສີແດງສຳລັບຂໍ້ຜິດພາດ; ສີບົວສຳລັບການທັກທາຍ. ສະຖານະມີຂໍ້ຄວາມ ແລະ ສັນຍາລັກ.',
        )}
      </Note>
      {hasSnackbar && (
        <Snackbar
          message={text('Snackbar 示例：保持中性表面', 'ຕົວຢ່າງ Snackbar')}
          context={theme === 'dating' ? 'dating' : 'default'}
          actionLabel={text('知道了', 'ເຂົ້າໃຈແລ້ວ')}
          onAction={() => setHasSnackbar(false)}
          testID="color-snackbar"
        />
      )}
    </AppLayoutSection>
  );
}

export function FocusSection({ report }: ReportProps) {
  const { text } = useText();
  // Lives in this section, which stays mounted when the theme changes, so text already typed is
  // kept.
  const [typed, setTyped] = useState('');
  const [loading, setLoading] = useState(false);
  // The press only raises the flag; this callback lowers it again. Without it the button would
  // stay in its loading state, as nothing else resets `loading`.
  useRunsFor(LOADING_MS, loading, () => setLoading(false));
  return (
    <AppLayoutSection title={text('聚焦、禁用与加载', 'ຈຸດສົນໃຈ, ປິດ ແລະ ໂຫຼດ')}>
      <AppTextField
        label={text('输入示例', 'ຕົວຢ່າງປ້ອນ')}
        value={typed}
        onChangeText={setTyped}
        testID="color-field"
      />
      <AppButton
        focused
        title={text('聚焦操作', 'ປຸ່ມມີຈຸດສົນໃຈ')}
        onPress={report}
        testID="color-focused"
      />
      <AppButton
        disabled
        title={text('暂不可操作', 'ຍັງໃຊ້ບໍ່ໄດ້')}
        onPress={() => {}}
        testID="color-disabled"
      />
      <AppButton
        title={text('点击体验加载', 'ແຕະເພື່ອລອງໂຫຼດ')}
        loading={loading}
        onPress={() => setLoading(true)}
        testID="color-loading"
      />
      <Note>
        {text(
          '正常灰色按钮与 Disabled 分开；加载期间禁止重复提交。聚焦轮廓与选中形态分开。',
          'ປຸ່ມສີເທົາທົ່ວໄປແຕກຕ່າງຈາກປຸ່ມປິດ; ເວລາໂຫຼດບໍ່ສາມາດສົ່ງຊ້ຳ.',
        )}
      </Note>
    </AppLayoutSection>
  );
}

/**
 * The note beside the amount may shrink, so a long translation wraps within the row instead of
 * running past its edge.
 */
const styles = StyleSheet.create({
  underlined: { textDecorationLine: 'underline' },
  chips: { flexDirection: 'row' },
  amount: { flexDirection: 'row', alignItems: 'center', gap: spacing.group },
  amountNote: { flexShrink: 1 },
});
