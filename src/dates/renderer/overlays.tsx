/*
 * Holds two overlays that stay mounted beside the page and open from state in the page context: a
 * full-screen map of a venue and the small menu of the check-in page. The map opens while venueMap
 * holds a date and closes when it is set to null. The menu moves between closed, 'menu' and 'map'
 * through checkInMenu, which PageHeader sets first. Both draw the venue with the same read-only
 * picker.
 */
import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { FocusTarget } from '../../platform/accessibility';
import { AppScrollView, AppTopAppBar, ScreenContainer } from '../../ui';
import { DialogFrame } from '../../ui/overlays/DialogFrame';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { OverlayHeading } from '../../ui/overlays/OverlayHeading';
import { SecondaryButton } from '../page/buttons';
import { DateText } from '../page/DateText';
import { type DatePageProps, useDatesPage } from '../page/pageContext';
import { hasMapPoint } from '../page/pageRules';
import { DatePlacePicker } from '../place/DatePlacePicker';
import { frameCopy as copy } from './frameCopy';

/**
 * Stands in as the pick handler of a map that only shows a place. Being a constant, it stays the
 * same function from render to render.
 */
const ignorePick = () => {};

/**
 * The rest props are spread first, so a caller can set the height but can't override readOnly or
 * the venue's position.
 */
function Venue({ date, ...rest }: DatePageProps & { height?: number }) {
  return (
    <DatePlacePicker
      {...rest}
      readOnly
      latitude={date.venueLatitude}
      longitude={date.venueLongitude}
      placeName={date.venue}
      onPick={ignorePick}
    />
  );
}

/**
 * One value serves as both the open flag and the content, so the map needs its own null check
 * inside the modal.
 */
export function VenueMapOverlay() {
  const { venueMap, setVenueMap, pick } = useDatesPage();
  const { bottom } = useSafeAreaInsets();
  const close = () => setVenueMap(null);
  return (
    <FeedbackModal visible={venueMap !== null} animationType="slide" onRequestClose={close}>
      <ScreenContainer testID="dates-detail-map">
        <AppTopAppBar title={pick(copy.venueMap)} onBack={close} />
        <AppScrollView contentContainerStyle={[styles.map, { paddingBottom: 16 + bottom }]}>
          {venueMap && <Venue date={venueMap} />}
        </AppScrollView>
      </ScreenContainer>
    </FeedbackModal>
  );
}

/**
 * The menu and its small map share one dialog: showing the map swaps the content and the heading,
 * and closing from either ends both.
 */
export function CheckInMenu() {
  const { model, checkInMenu, setCheckInMenu, pick, onAction } = useDatesPage();
  const heading = useRef<FocusTarget>(null);
  const close = () => setCheckInMenu(null);
  const isMap = checkInMenu === 'map';
  const title = pick(isMap ? copy.venueMap : copy.checkInActions);
  // Null also when the date has no point on the map. The button for the venue is then left out,
  // and the refresh and cancel buttons remain.
  const date = model.selected && hasMapPoint(model.selected) ? model.selected : null;
  // Closes the menu before asking for the refresh, so the dialog doesn't stand over the page
  // meanwhile. With no onAction the button gets no handler at all.
  const refresh = () => {
    close();
    onAction?.('refreshCheckIn');
  };
  // The page is part of the condition, so the menu disappears on leaving the check-in page even if
  // checkInMenu is still set.
  return (
    <DialogFrame
      testID="dates-checkin-menu"
      open={model.page === 'checkIn' && checkInMenu !== null}
      close={close}
      heading={heading}
    >
      <AppScrollView contentContainerStyle={styles.menu}>
        <OverlayHeading ref={heading} title={title}>
          <DateText size={18} weight={700}>
            {title}
          </DateText>
        </OverlayHeading>
        {date &&
          (isMap ? (
            <Venue date={date} height={200} />
          ) : (
            <SecondaryButton title={pick(copy.showVenue)} onPress={() => setCheckInMenu('map')} />
          ))}
        {!isMap && (
          <SecondaryButton title={pick(copy.refreshCheckIn)} onPress={onAction && refresh} />
        )}
        <SecondaryButton title={pick(isMap ? copy.closeMap : copy.cancel)} onPress={close} />
      </AppScrollView>
    </DialogFrame>
  );
}

const styles = StyleSheet.create({ map: { padding: 16 }, menu: { padding: 20, gap: 12 } });
