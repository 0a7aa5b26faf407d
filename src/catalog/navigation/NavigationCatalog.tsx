/*
 * Assembles the navigation samples into one page and adds a detail page and an action sheet over
 * it. It owns the state that crosses sample borders: the theme, the selection mode, the open
 * detail, and the sheet with its opener. The samples change these through callbacks, and stepBack
 * undoes them one at a time before leaving the page.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { useBackStep } from '../../navigation/back/useBackStep';
import { dismissKeyboard } from '../../platform/keyboard';
import { AppListItem, AppPage, AppStack, AppText } from '../../ui';
import { ActionSheet } from '../../ui/feedback';
import type { CatalogPageProps } from '../common/catalogPage';
import { PageLayer } from '../common/PageLayer';
import { usePageFeedback } from '../common/usePageFeedback';
import { FormList } from '../pickers/FormList';
import { type BarTheme, BottomBarSample } from './BottomBarSample';
import { TabSamples } from './TabSamples';
import { type SheetOpener, SpecialBarSamples, TopBarSamples } from './TopBarSamples';

const { spacing } = LAYOUT_TOKENS;

export function NavigationCatalog({ onBack }: CatalogPageProps) {
  const { text } = useText();
  const feedback = usePageFeedback();
  // Kept here because BottomBarSample sets it and TabSamples reads it too.
  const [theme, setTheme] = useState<BarTheme>('neutral');
  // Kept here rather than in SpecialBarSamples so that stepBack can end the selection.
  const [selecting, setSelecting] = useState(false);
  // Adds the detail as a second layer. The first layer stays in the tree with front set to false
  // instead of being swapped out, which is how the samples can keep their local choices.
  const [inDetail, setInDetail] = useState(false);
  const [sheetShown, setSheetShown] = useState(false);
  // Outlives the sheet, which leads the focus back to it on the way out.
  const [opener, setOpener] = useState<SheetOpener>('root');
  // The object is new on each render, but the refs inside it are stable. The keys match
  // SheetOpener, so openers[opener] gives the control that should get the focus back.
  const openers = { root: useRef<View>(null), more: useRef<View>(null) };

  // Closes the current feedback before showing the new message, so repeated taps don't build on an
  // earlier one.
  const announce = (message: string) => {
    feedback.close();
    feedback.info(message);
  };
  // Undoes one thing per call, topmost first. With a selection active and the detail open, the
  // first step closes the detail, the second ends the selection and the third calls onBack.
  // Testing selecting before inDetail would change the page underneath while the detail stayed up.
  const stepBack = () => {
    if (sheetShown) setSheetShown(false);
    else if (inDetail) setInDetail(false);
    else if (selecting) setSelecting(false);
    else onBack();
  };
  // Registers the same function that both page back buttons use, so all of them follow one order.
  useBackStep(stepBack);

  return (
    <View style={styles.fill}>
      <PageLayer front={!inDetail}>
        <AppPage
          avoidKeyboard
          title={text('导航组件', 'ອົງປະກອບນຳທາງ')}
          onBack={stepBack}
          active={!inDetail && !sheetShown}
          testID="navigation-catalog"
          backButtonTestID="navigation-catalog-back"
        >
          <AppStack gap={spacing.section}>
            <BottomBarSample theme={theme} setTheme={setTheme} />
            <TopBarSamples
              announce={announce}
              openers={openers}
              openSheet={(from) => {
                // Set in the same event as the visibility, so React renders both together and the
                // sheet opens with the right return target.
                setOpener(from);
                setSheetShown(true);
              }}
            />
            <SpecialBarSamples
              announce={announce}
              selecting={selecting}
              setSelecting={setSelecting}
            />
            <TabSamples theme={theme} />
            <FormList>
              <AppListItem
                kind="navigation"
                title={text('打开示例详情', 'ເປີດລາຍລະອຽດ')}
                description={text('返回后保留导航选择和滚动位置', 'ກັບຄືນແລ້ວຮັກສາສະຖານະ')}
                onPress={() => {
                  // The search field on this page may still have the focus, and its keyboard would
                  // otherwise stay up over the detail.
                  dismissKeyboard();
                  feedback.close();
                  setInDetail(true);
                }}
                testID="navigation-open-detail"
              />
            </FormList>
          </AppStack>
        </AppPage>
      </PageLayer>
      {inDetail && (
        <PageLayer>
          <AppPage
            title={text('示例详情', 'ລາຍລະອຽດ')}
            onBack={stepBack}
            testID="navigation-detail"
            backButtonTestID="navigation-detail-back"
          >
            <AppText style={styles.line}>
              {text('返回会恢复来源页的导航选择和滚动位置。', 'ກັບຄືນໄປສະຖານະເດີມ.')}
            </AppText>
          </AppPage>
        </PageLayer>
      )}
      <ActionSheet
        visible={sheetShown}
        title={text('更多操作', 'ເພີ່ມເຕີມ')}
        onClose={() => setSheetShown(false)}
        returnFocusRef={openers[opener]}
        actions={[
          {
            id: 'example',
            title: text('查看示例说明', 'ເບິ່ງຕົວຢ່າງ'),
            onPress: () => announce(text('导航示例不修改账号数据', 'ຕົວຢ່າງບໍ່ແກ້ໄຂບັນຊີ')),
          },
        ]}
        testID="navigation-actions"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  line: { paddingVertical: spacing.group },
});
