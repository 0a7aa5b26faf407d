/*
 * Shows the top app bar in its different roles: tab root, subpage, task, centred title, search,
 * conversation and selection. The buttons don't navigate; most call announce with a message, and
 * two ask the caller to open its action sheet. The caller also owns the refs of those two buttons
 * and the selection flag, since focus return and the back step are handled there. Only the search
 * text is kept in this code.
 */
import { type Ref, type RefObject, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { dismissKeyboard } from '../../platform/keyboard';
import {
  AppLayoutSection,
  AppListItem,
  AppPressable,
  AppText,
  AppTopAppBar,
  AvatarCircle,
  MaterialSymbol,
} from '../../ui';
import { TOP_APP_BAR_ACTION_STYLE } from '../../ui/appBar/appBarLayout';
import { useTypedText } from '../../ui/fields/useTypedText';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { FormList } from '../pickers/FormList';

const { spacing } = LAYOUT_TOKENS;
/**
 * Used as the bar title, the avatar glyph and the visible name, so the three agree.
 */
const PEER = 'Toravi';

interface BarActionProps {
  icon: MaterialSymbolName;
  // Not "title": the bar would take the action for a filled button.
  label: string;
  onPress: () => void;
  testID: string;
  /**
   * Lets the caller reach the button itself, which the "more" action needs so that the focus can
   * return to it once the sheet closes.
   */
  ref?: Ref<View>;
}

/**
 * An icon button for the action slot of a bar. Icon and label are taken out, and onPress, testID
 * and ref pass through to AppPressable. The spread comes first, so the fixed role, feedback and
 * style win over it. The label becomes the accessibility label, because the icon alone gives a
 * screen reader no words.
 */
function BarAction({ icon, label, ...button }: BarActionProps) {
  // One colour serves both the icon and the pressed state, so they change together with the theme.
  const { selected } = useTheme().colors.semantic.navigation;
  return (
    <AppPressable
      {...button}
      role="button"
      accessibilityLabel={label}
      feedback="ripple"
      stateColor={selected}
      style={TOP_APP_BAR_ACTION_STYLE}
    >
      <MaterialSymbol name={icon} color={selected} />
    </AppPressable>
  );
}

/**
 * Names the two buttons that can open the sheet. The same names key the record of refs, so adding
 * one here makes the compiler ask for a matching ref.
 */
export type SheetOpener = 'root' | 'more';

interface TopBarSamplesProps {
  announce: (message: string) => void;
  /**
   * The button tells which one it is, so that the caller can remember where the focus goes
   * afterwards.
   */
  openSheet: (from: SheetOpener) => void;
  /**
   * Created by the caller and only attached here: root to the menu button of the first bar, more
   * to the action of the second. Each current is null until its bar is mounted.
   */
  openers: Readonly<Record<SheetOpener, RefObject<View | null>>>;
}

/** The bars of a tab, a page, a task, and one with its title in the middle. */
export function TopBarSamples({ announce, openSheet, openers }: TopBarSamplesProps) {
  const { text } = useText();
  return (
    <AppLayoutSection title={text('顶部导航 · 一级、子页与任务', 'ເມນູເທິງ')}>
      <AppTopAppBar
        variant="tab"
        title={text('一级页面', 'ໜ້າຫຼັກ')}
        onMenu={() => openSheet('root')}
        menuButtonRef={openers.root}
        action={
          <BarAction
            icon="search"
            label={text('搜索', 'ຄົ້ນຫາ')}
            onPress={() => announce(text('已点击搜索', 'ເລືອກຄົ້ນຫາ'))}
            testID="navigation-root-search"
          />
        }
        testID="navigation-root-bar"
      />
      <AppTopAppBar
        title={text('子页面', 'ໜ້າຍ່ອຍ')}
        onBack={() => announce(text('子页返回按钮示例已响应', 'ປຸ່ມກັບຄືນຕົວຢ່າງຕອບສະໜອງແລ້ວ'))}
        backButtonTestID="navigation-example-back"
        action={
          <BarAction
            ref={openers.more}
            icon="more_vert"
            label={text('更多操作', 'ເພີ່ມເຕີມ')}
            onPress={() => openSheet('more')}
            testID="navigation-more"
          />
        }
        testID="navigation-page-bar"
      />
      <AppTopAppBar
        navigationIcon="close"
        title={text('独立任务', 'ວຽກ')}
        onBack={() => announce(text('任务关闭按钮示例已响应', 'ປຸ່ມປິດຕົວຢ່າງຕອບສະໜອງແລ້ວ'))}
        testID="navigation-task-bar"
      />
      <AppTopAppBar
        titleAlignment="center"
        title={text('特殊居中标题', 'ຫົວຂໍ້ຢູ່ກາງ')}
        testID="navigation-centered-bar"
      />
    </AppLayoutSection>
  );
}

interface SpecialBarSamplesProps extends Pick<TopBarSamplesProps, 'announce'> {
  /**
   * One flag drives both the bar and the checkbox. True swaps the normal bar for the contextual
   * one; its close button, its action and the checkbox can all set the flag back to false. The
   * count in the title is fixed at 1 because there is just one item to select.
   */
  selecting: boolean;
  setSelecting: (selecting: boolean) => void;
}

/** Bars that hold more than a title, or change with what is selected. */
export function SpecialBarSamples({ announce, selecting, setSelecting }: SpecialBarSamplesProps) {
  const { text } = useText();
  return (
    <AppLayoutSection title={text('搜索、会话与多选', 'ຄົ້ນຫາ, ສົນທະນາ ແລະ ເລືອກ')}>
      <SearchBar announce={announce} />
      <AppTopAppBar
        title={PEER}
        onBack={() => announce(text('会话返回按钮示例已响应', 'ປຸ່ມກັບຄືນການສົນທະນາຕົວຢ່າງຕອບສະໜອງແລ້ວ'))}
        titleContent={
          <View style={styles.peer}>
            <AvatarCircle size={32} fallbackGlyph={PEER} />
            <View style={styles.peerTexts}>
              <AppText>{PEER}</AppText>
              <AppText m3Role="bodySmall" colorVariant="secondary">
                {text('会话状态示例', 'ຕົວຢ່າງສະຖານະ')}
              </AppText>
            </View>
          </View>
        }
        testID="navigation-chat-bar"
      />
      {selecting ? (
        <AppTopAppBar
          navigationIcon="close"
          title={text('已选 1 项', 'ເລືອກ 1 ລາຍການ')}
          onBack={() => setSelecting(false)}
          action={
            <BarAction
              icon="close"
              label={text('取消选择', 'ຍົກເລີກເລືອກ')}
              onPress={() => setSelecting(false)}
              testID="navigation-selection-action"
            />
          }
          testID="navigation-contextual-bar"
        />
      ) : (
        <AppTopAppBar title={text('内容列表', 'ລາຍການ')} testID="navigation-normal-bar" />
      )}
      <FormList>
        <AppListItem
          kind="checkbox"
          title={text('选择示例内容', 'ເລືອກຕົວຢ່າງ')}
          selected={selecting}
          onPress={() => setSelecting(!selecting)}
          testID="navigation-select-content"
        />
      </FormList>
    </AppLayoutSection>
  );
}

/**
 * Puts a text input in the title slot of a bar. The clear button exists only while there is
 * something to clear; for an empty query the action is false and React draws nothing.
 */
function SearchBar({ announce }: Pick<TopBarSamplesProps, 'announce'>) {
  const { text } = useText();
  const { inactive, selected } = useTheme().colors.semantic.navigation;
  // The back button leaves this untouched, as its message says; only typing and the clear button
  // change it.
  const [query, setQuery] = useState('');
  // Serves as placeholder, as accessibility label and as the text to measure the style by while
  // the field is empty.
  const prompt = text('搜索内容', 'ຄົ້ນຫາເນື້ອຫາ');
  // Styles the field for the text actually on show: the prompt while the query is empty, the typed
  // text afterwards. Lao typed on a Chinese screen can thus get a line height that fits its marks.
  // The result goes first in the style array, so the query style and colour override it where they
  // overlap, and typed.scaled turns the input's own font scaling off.
  const typed = useTypedText({ shown: query || prompt, inputStyle: {} });
  return (
    <AppTopAppBar
      title={text('搜索', 'ຄົ້ນຫາ')}
      onBack={() => {
        // Puts the keyboard away before the message is announced, so it doesn't cover it.
        dismissKeyboard();
        announce(text('搜索返回按钮示例已响应，搜索词已保留', 'ປຸ່ມກັບຄືນຕອບສະໜອງແລ້ວ; ຮັກສາຄຳຄົ້ນຫາ.'));
      }}
      backButtonTestID="navigation-search-back"
      titleContent={
        <TextInput
          value={query}
          onChangeText={setQuery}
          placeholder={prompt}
          accessibilityLabel={prompt}
          placeholderTextColor={inactive}
          testID="navigation-search-input"
          allowFontScaling={!typed.scaled}
          style={[typed.style, styles.query, { color: selected }]}
        />
      }
      action={
        query !== '' && (
          <BarAction
            icon="close"
            label={text('清空搜索', 'ລ້າງ')}
            onPress={() => setQuery('')}
            testID="navigation-clear-search"
          />
        )
      }
      testID="navigation-search-bar"
    />
  );
}

/**
 * In the conversation bar, flex with a minWidth of 0 lets the name column shrink to the room left
 * beside the avatar; with the web default, long text could push the row wider. The query input has
 * a minWidth of 0 for the same reason.
 */
const styles = StyleSheet.create({
  peer: { flexDirection: 'row', alignItems: 'center', gap: spacing.tight },
  peerTexts: { flex: 1, minWidth: 0 },
  query: {
    width: '100%',
    minWidth: 0,
    paddingVertical: spacing.tight,
    // The caret shows the focus; there is no box to draw a ring around.
    ...NO_FOCUS_RING,
  },
});
