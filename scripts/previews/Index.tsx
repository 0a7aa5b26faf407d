// What the component catalog inside the app does not show:
// npm run preview -- scripts/previews/Index.tsx --serve
import { type ComponentType, useState } from 'react';
import { AppButton, AppList, AppListItem, AppPage } from '../../src/ui';
import { useMemberLanguage } from '../../src/ui/member/useMemberLanguage';
import { Course } from './Course';
import { Drawers } from './Drawers';
import { MainTab } from './MainTab';
import { Member } from './Member';
import { Playback } from './Playback';
import { preview } from './preview';
import { Questions } from './Questions';
import { Settings } from './Settings';
import { SocialKit } from './SocialKit';
import { Spelling } from './Spelling';
import { States } from './States';
import { Texts } from './Texts';
import { TopBars } from './TopBars';
import { WholeScreens } from './WholeScreens';

/**
 * Each key is the title in the list and also the name kept as state, in the order shown here. A
 * new preview needs only an entry, but it has to work without props.
 */
const SCREENS: Record<string, ComponentType> = {
  TopBars,
  MainTab,
  Course,
  Spelling,
  Playback,
  Questions,
  Drawers,
  Settings,
  Member,
  SocialKit,
  States,
  Texts,
  WholeScreens,
};

function Index() {
  const { text, isLao } = useMemberLanguage();
  // Undefined stands for the list; otherwise it is a key of SCREENS.
  const [open, setOpen] = useState<string>();
  const Screen = open === undefined ? undefined : SCREENS[open];
  // The way back sits outside the screen, so no preview has to offer one. Going back unmounts the
  // screen, and what was chosen in it is forgotten.
  if (Screen) {
    return (
      <>
        <AppButton
          variant="text"
          title={text('全部预览', 'ຕົວຢ່າງທັງໝົດ')}
          isLao={isLao}
          onPress={() => setOpen(undefined)}
        />
        <Screen />
      </>
    );
  }
  return (
    <AppPage fullBleed title={text('全部预览', 'ຕົວຢ່າງທັງໝົດ')} isLao={isLao}>
      <AppList>
        {Object.keys(SCREENS).map((name) => (
          <AppListItem key={name} kind="navigation" title={name} onPress={() => setOpen(name)} />
        ))}
      </AppList>
    </AppPage>
  );
}

/**
 * The wrapper goes around the index as a whole. Course, for one, comes in by its named export and
 * not by its default, which already has a wrapper of its own.
 */
export default preview(Index);
