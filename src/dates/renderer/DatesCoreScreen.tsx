// Draws the flow's current page from its model. It stays mounted from page to page, and so does
// what a person has typed: the place picker would otherwise lose the draft.
import { type ComponentType, type ReactElement, useRef, useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { ScreenContainer } from '../../ui';
import { CancelledPage } from '../attend/CancelledPage';
import { CheckInPage } from '../attend/CheckInPage';
import { CompletedPage } from '../attend/CompletedPage';
import { ConversationPage } from '../attend/ConversationPage';
import { FinalConfirmPage } from '../attend/FinalConfirmPage';
import type { DatesCoreScreenProps, DatesPage } from '../common/flowContract';
import { CreatePage } from '../create/CreatePage';
import { PlacePickerPage } from '../create/PlacePickerPage';
import { ApplicationsPage } from '../detail/ApplicationsPage';
import { DetailPage } from '../detail/DetailPage';
import { MissingDatePage } from '../detail/MissingDatePage';
import { MyDatesPage } from '../mine/MyDatesPage';
import { useDateTones } from '../page/DateText';
import { PageLayout, PageScroll } from '../page/PageLayout';
import {
  type DatePageProps,
  DatesPageContext,
  useDatesPage,
  usePageContextValue,
} from '../page/pageContext';
import { hasFields } from '../page/pageLook';
import { usePageTones } from '../page/pieces';
import { CheckInMenu, VenueMapOverlay } from './overlays';
import { PageHeader } from './PageHeader';

/** These lead nowhere once the date has been cancelled. */
const TOWARDS_MEETING: readonly DatesPage[] = ['finalConfirm', 'checkIn'];

/**
 * The pages that need a selected date, each with the component that draws it. The two detail pages
 * share one component. The record is partial because some pages, such as create and myDates, are
 * handled in Page before the lookup, and a name without an entry falls back to an empty layout.
 */
const PAGES_OF_A_DATE: Partial<Record<DatesPage, ComponentType<DatePageProps>>> = {
  detail: DetailPage,
  doubleDetail: DetailPage,
  applications: ApplicationsPage,
  finalConfirm: FinalConfirmPage,
  checkIn: CheckInPage,
  completed: CompletedPage,
  conversation: ConversationPage,
};

/**
 * The provider stands outside the choice of page, so its value outlives a switch to the place
 * picker and back. The picker takes the whole screen: Frame goes away with its header, keyboard
 * handling and overlays, and is mounted anew afterwards.
 */
export function DatesCoreScreen(props: DatesCoreScreenProps) {
  return (
    <DatesPageContext value={usePageContextValue(props)}>
      {props.model.page === 'placePicker' ? (
        <PlacePickerPage />
      ) : (
        <Frame readFeedback={props.readFeedback} />
      )}
    </DatesPageContext>
  );
}

/**
 * When readFeedback is given it takes the place of the page body, while the header and the
 * overlays stay. The body is keyed by page, so moving to another page starts it with fresh local
 * state even where two pages share a component, as detail and doubleDetail do.
 */
function Frame({ readFeedback }: { readonly readFeedback: ReactElement | undefined }) {
  const { page } = useDatesPage().model;
  const { canvas } = usePageTones();
  const { surface } = useDateTones();
  const frame = useRef<View>(null);
  // Stays 0 until the first layout has been measured. The position must be taken in window
  // coordinates, since the layout event itself only tells where the view lies within its parent.
  const [frameTop, setFrameTop] = useState(0);
  return (
    <ScreenContainer
      muted
      testID={`dates-core-${page}`}
      topSafeAreaColor={surface}
      style={{ backgroundColor: canvas }}
    >
      <View
        ref={frame}
        onLayout={() => frame.current?.measureInWindow((_x, top) => setFrameTop(top))}
        style={styles.fill}
      >
        {/* The window reaches under the status bar, so the frame's top holds its height already. */}
        <KeyboardAvoidingView
          testID="dates-keyboard-layout"
          behavior="padding"
          enabled={hasFields(page)}
          keyboardVerticalOffset={frameTop}
          style={styles.fill}
        >
          <PageHeader />
          {readFeedback ? <PageScroll key={page}>{readFeedback}</PageScroll> : <Page key={page} />}
        </KeyboardAvoidingView>
      </View>
      <VenueMapOverlay />
      <CheckInMenu />
    </ScreenContainer>
  );
}

/**
 * The order of the checks matters: create and myDates work without a selected date, so they must
 * come before the test that sends the other pages to MissingDatePage.
 */
function Page() {
  const { page, selected } = useDatesPage().model;
  if (page === 'create') return <CreatePage />;
  if (page === 'myDates') return <MyDatesPage />;
  if (!selected) return <MissingDatePage />;
  // A cancelled date opened at checkIn gives CancelledPage, while the same date at detail still
  // gives DetailPage.
  if (selected.status === 'cancelled' && TOWARDS_MEETING.includes(page)) {
    return <CancelledPage date={selected} />;
  }
  const PageOfDate = PAGES_OF_A_DATE[page];
  return PageOfDate ? <PageOfDate date={selected} /> : <PageLayout />;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
