/*
 * Sets variants of the top app bar under one another, each below a caption, to compare tabs,
 * titles, back buttons and colours. Two state values are shared between samples. The chosen tab
 * applies to both bars with tabs, and the sync button, placed in two bars, switches the indicator
 * in the centre of one of them. Pressing in one sample can therefore change another.
 */
import { type ReactNode, useState } from 'react';
import { useTheme } from '../../src/design/theme/ThemeProvider';
import {
  AppPage,
  AppPageContent,
  AppPressable,
  AppStack,
  AppText,
  AppTopAppBar,
  DelayedActivityIndicator,
  MaterialSymbol,
} from '../../src/ui';
import { TOP_APP_BAR_ACTION_STYLE } from '../../src/ui/appBar/appBarLayout';
import { useMemberLanguage } from '../../src/ui/member/useMemberLanguage';
import { preview } from './preview';

export function TopBars() {
  const { text, isLao } = useMemberLanguage();
  const { colors } = useTheme();
  // An index into the tabs below, so the choice holds when the language changes their titles.
  const [chosen, setChosen] = useState(0);
  // Starts as true so that the indicator is asked for at once. When it is false, the centre
  // content is the value false, which React does not draw.
  const [syncing, setSyncing] = useState(true);
  // Built anew on each render, because the titles follow the language and the selected flag
  // follows the chosen index. Exactly one tab is selected.
  const titleTabs = [
    text('消息', 'ຂໍ້ຄວາມ'),
    text('好友', 'ໝູ່'),
    text('好友请求', 'ຄຳຂໍເປັນໝູ່'),
    text('黑名单', 'ລາຍຊື່ບລັອກ'),
  ].map((title, index) => ({
    title,
    selected: index === chosen,
    onPress: () => setChosen(index),
  }));
  // Does nothing, but passing it gives a bar its back action. The dating sample leaves it out.
  const back = () => {};
  // One element used as the action of two bars. Both copies flip the same flag, so the button in
  // the first sample also works on the centred one. The icon has no text, hence the label.
  const sync = (
    <AppPressable
      role="button"
      accessibilityLabel={text('同步', 'ຊິງຂໍ້ມູນ')}
      onPress={() => setSyncing(!syncing)}
      style={TOP_APP_BAR_ACTION_STYLE}
    >
      <MaterialSymbol name="sync" color={colors.onSurface} />
    </AppPressable>
  );

  return (
    <AppPage fullBleed title={text('顶部栏', 'ແຖບເທິງ')} isLao={isLao}>
      <AppStack>
        <Sample title={text('标题标签', 'ແທັບໃນຫົວຂໍ້')}>
          <AppTopAppBar onBack={back} titleTabs={titleTabs} isLao={isLao} action={sync} />
        </Sample>
        <Sample title={text('约会配色', 'ສີຂອງການນັດພົບ')}>
          <AppTopAppBar titleTabs={titleTabs} titleTabsTheme="dating" isLao={isLao} />
        </Sample>
        <Sample title={text('居中内容', 'ເນື້ອຫາຢູ່ກາງ')}>
          <AppTopAppBar
            onBack={back}
            title={text('诺伊和她的老挝语小组', 'ນ້ອຍ ແລະ ກຸ່ມພາສາລາວ')}
            centerContent={syncing && <DelayedActivityIndicator color={colors.onSurface} />}
            action={sync}
          />
        </Sample>
        <Sample title={text('文字返回与居中标题', 'ປຸ່ມກັບແບບຂໍ້ຄວາມ')}>
          <AppTopAppBar
            onBack={back}
            backLabel={text('取消', 'ຍົກເລີກ')}
            titleAlignment="center"
            title={text('编辑资料', 'ແກ້ໄຂໂປຣໄຟລ໌')}
            bottomBorderColor={colors.outlineVariant}
          />
        </Sample>
        <Sample title={text('圆形背景', 'ພື້ນຫຼັງວົງມົນ')}>
          <AppTopAppBar
            onBack={back}
            navigationIcon="chevronBack"
            backButtonBackgroundColor={colors.surfaceContainerHigh}
            backButtonBackgroundSize={36}
            titleAlignment="available"
            title={text('湄公河边的一天', 'ມື້ໜຶ່ງຢູ່ແຄມຂອງ')}
          />
        </Sample>
      </AppStack>
    </AppPage>
  );
}

/** Bars reach from edge to edge; only their captions keep to the gutter. */
function Sample({ title, children }: { title: string; children: ReactNode }) {
  // The caption alone is wrapped in the page content. The bar is its sibling, and moving it inside
  // would give it the gutter as well and end its full width.
  return (
    <AppStack gap={4}>
      <AppPageContent>
        <AppText m3Role="titleSmall" colorVariant="secondary">
          {title}
        </AppText>
      </AppPageContent>
      {children}
    </AppStack>
  );
}

export default preview(TopBars);
