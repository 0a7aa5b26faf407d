/*
 * Shows every kind of drawer from one page of buttons: from the left, the right and the bottom, a
 * menu, and one that is a layer of the page. A single state names the open one, so opening and
 * closing are just changes of that state. The first four go through the local Drawer, which sets
 * the panel at its edge inside a modal; the last uses BottomSheet directly. The list of cities and
 * its selection are shared by three of them.
 */
import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useTheme } from '../../src/design/theme/ThemeProvider';
import {
  AppButton,
  AppList,
  AppListItem,
  AppPage,
  AppSafeAreaView,
  AppStack,
  AppText,
} from '../../src/ui';
import { BottomSheet } from '../../src/ui/feedback';
import { useMemberLanguage } from '../../src/ui/member/useMemberLanguage';
import { DrawerCancel, DrawerHeader } from '../../src/ui/overlays/DrawerHeader';
import { FeedbackModal } from '../../src/ui/overlays/FeedbackModal';
import { SheetPresence } from '../../src/ui/overlays/SheetPresence';
import { bottomDrawerShape, type SlideSide } from '../../src/ui/overlays/sheetMotion';
import { preview } from './preview';

/**
 * Menu and inline are no directions: the menu also slides from the bottom, so it needs a name of
 * its own to be told apart from the drawer with the confirm button.
 */
type Open = SlideSide | 'menu' | 'inline';

export function Drawers() {
  const { text, isLao } = useMemberLanguage();
  // One value for all drawers means that two can never be open together; undefined means none.
  const [open, setOpen] = useState<Open>();
  // An index and not a title, so the choice holds when the language changes the titles. Choosing
  // Kunming on the left stores 2, and the right drawer then shows it selected too.
  const [city, setCity] = useState(0);
  const close = () => setOpen(undefined);
  const cities = [text('万象', 'ວຽງຈັນ'), text('琅勃拉邦', 'ຫຼວງພະບາງ'), text('昆明', 'ຄຸນໝິງ')];
  // Inside this component, places is the list of cities; in Drawer below the same name means the
  // styles that align the panel.
  const places = (
    <AppList>
      {cities.map((title, index) => (
        <AppListItem
          key={title}
          kind="check"
          title={title}
          selected={index === city}
          onPress={() => setCity(index)}
        />
      ))}
    </AppList>
  );
  // The first item of each pair becomes the state when its button is pressed, so it must equal the
  // name that the matching drawer compares with below.
  const openers: [Open, string][] = [
    ['left', text('左侧抽屉', 'ລິ້ນຊັກດ້ານຊ້າຍ')],
    ['right', text('右侧抽屉', 'ລິ້ນຊັກດ້ານຂວາ')],
    ['bottom', text('带确定的抽屉', 'ລິ້ນຊັກທີ່ມີປຸ່ມຢືນຢັນ')],
    ['menu', text('菜单', 'ເມນູ')],
    ['inline', text('页面内的抽屉', 'ລິ້ນຊັກໃນໜ້າ')],
  ];

  // The drawers stand beside the page and not within it, and stay mounted while only visible
  // changes. Pressing a city stores it at once and leaves the drawer open; cancel and confirm both
  // merely close.
  return (
    <View style={styles.fill}>
      <AppPage title={text('抽屉', 'ລິ້ນຊັກ')} isLao={isLao}>
        <AppStack>
          {openers.map(([which, title]) => (
            <AppButton
              key={which}
              variant="secondary"
              title={title}
              isLao={isLao}
              onPress={() => setOpen(which)}
            />
          ))}
        </AppStack>
      </AppPage>
      <Drawer visible={open === 'left'} from="left" onClose={close}>
        {places}
      </Drawer>
      <Drawer visible={open === 'right'} from="right" onClose={close}>
        {places}
      </Drawer>
      <Drawer visible={open === 'bottom'} from="bottom" onClose={close}>
        <DrawerHeader
          title={text('选择城市', 'ເລືອກເມືອງ')}
          isLao={isLao}
          onCancel={close}
          onConfirm={close}
        />
        {places}
      </Drawer>
      <Drawer visible={open === 'menu'} from="bottom" onClose={close}>
        <AppList>
          <AppListItem kind="action" title={text('置顶', 'ປັກໝຸດ')} onPress={close} />
          <AppListItem kind="action" destructive title={text('删除', 'ລຶບ')} onPress={close} />
        </AppList>
        <DrawerCancel isLao={isLao} onPress={close} />
      </Drawer>
      <BottomSheet
        inline
        visible={open === 'inline'}
        title={text('页面内的抽屉', 'ລິ້ນຊັກໃນໜ້າ')}
        isLao={isLao}
        onClose={close}
      >
        <AppText isLao={isLao}>
          {text('它是页面的一层，不是单独的窗口。', 'ມັນເປັນຊັ້ນໜຶ່ງຂອງໜ້າ, ບໍ່ແມ່ນໜ້າຕ່າງແຍກ.')}
        </AppText>
      </BottomSheet>
    </View>
  );
}

/**
 * The drawer holds no state of its own: the parent decides on visible, and onClose only asks for
 * the change.
 */
interface DrawerProps {
  visible: boolean;
  from: SlideSide;
  onClose: () => void;
  children: ReactNode;
}

/** The modal moves whichever child of its root has a background, and fades the root's own. */
function Drawer({ visible, from, onClose, children }: DrawerProps) {
  const { surface } = useTheme().colors;
  const { text } = useMemberLanguage();
  // The pressable fills the root and comes before the panel, so the panel lies above it and only
  // presses beside the panel close the drawer. The background belongs on the panel, since that is
  // how the modal finds what to slide. Side panels reach the full height and so get safe-area
  // edges at top and bottom; from the bottom, the children stand in the panel directly.
  return (
    <SheetPresence visible={visible}>
      <FeedbackModal
        transparent
        animationType="slide"
        slideFrom={from}
        visible={visible}
        onRequestClose={onClose}
      >
        <View style={[styles.fill, places[from]]}>
          <Pressable
            role="button"
            aria-label={text('关闭抽屉', 'ປິດລິ້ນຊັກ')}
            onPress={onClose}
            style={StyleSheet.absoluteFill}
          />
          <View
            aria-modal
            style={[
              from === 'bottom' ? bottomDrawerShape : styles.side,
              { backgroundColor: surface },
            ]}
          >
            {from === 'bottom' ? (
              children
            ) : (
              <AppSafeAreaView edges={['top', 'bottom']}>{children}</AppSafeAreaView>
            )}
          </View>
        </View>
      </FeedbackModal>
    </SheetPresence>
  );
}

/**
 * The side panel takes 80% of the width up to 320: a window of 360 gives 288, and from 400 on it
 * stays at 320.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  side: { width: '80%', maxWidth: 320, height: '100%' },
});

/**
 * The keys must match the values of SlideSide, as Drawer looks them up by from. Children stack in
 * a column, so alignItems moves the panel sideways and justifyContent moves it down.
 */
const places = StyleSheet.create({
  left: { alignItems: 'flex-start' },
  right: { alignItems: 'flex-end' },
  bottom: { justifyContent: 'flex-end' },
});

export default preview(Drawers);
