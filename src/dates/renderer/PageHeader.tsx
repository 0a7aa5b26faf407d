/*
 * Draws the top bar of a page: title, back button, an action at the right and sometimes a line of
 * text below. What to say and offer comes from the functions in headerRules, which get the whole
 * page value; this component puts their text pairs into the current language. An action with a
 * menu opens it as an alert, and one without sets checkInMenu, which makes the check-in overlay
 * appear.
 */
import { StyleSheet, View } from 'react-native';
import { useLatest } from '../../core/state/useLatest';
import { AppPressable, AppTopAppBar, MaterialSymbol } from '../../ui';
import { useFeedbackAlert } from '../../ui/confirm/useFeedbackAlert';
import { DateText, useDateTones } from '../page/DateText';
import { useDatesPage } from '../page/pageContext';
import type { ShownPage } from '../page/pageLook';
import { frameCopy as copy } from './frameCopy';
import { type HeaderMenu, headerAction, headerSubtitle, headerTitle } from './headerRules';

/**
 * Shown pages without an entry get an undefined test id.
 */
const TEST_IDS: Partial<Record<ShownPage, string>> = {
  checkIn: 'dates-checkin-header',
  finalConfirm: 'dates-confirm-header',
  applications: 'dates-applications-header',
  createForm: 'dates-create-header',
};

export function PageHeader() {
  const page = useDatesPage();
  const { shown, pick, onBack, setCheckInMenu } = page;
  const { surface, hairline, primaryText } = useDateTones();
  const { alert } = useFeedbackAlert();
  // Lets a button of an open alert reach the newest page value, not the one from the render that
  // opened it.
  const latest = useLatest(page);

  // Turns a menu into an alert. The closing button comes last and has no onPress, so it runs no
  // choice; its text is copy.cancel unless the menu brings its own.
  const open = ({ title, message, choices, closing = copy.cancel }: HeaderMenu) =>
    alert(pick(title), message && pick(message), [
      ...choices.map(({ text, destructive, run }) => ({
        text: pick(text),
        style: destructive ? ('destructive' as const) : undefined,
        // The ref is read at the press. Reading it while the buttons are built would freeze the
        // page value too early.
        onPress: () => run(latest.current),
      })),
      { text: pick(closing), style: 'cancel' },
    ]);

  const title = headerTitle(page);
  const subtitle = headerSubtitle(page);
  // When this is null, an empty box with the button's 48 by 48 style stands in, so the space at
  // the right of the bar stays the same.
  const action = headerAction(page);
  return (
    <>
      <AppTopAppBar
        testID={TEST_IDS[shown]}
        title={title && pick(title)}
        onBack={onBack}
        style={{ backgroundColor: surface }}
        bottomBorderColor={hairline}
        action={
          action ? (
            <AppPressable
              role="button"
              aria-label={pick(action.label)}
              onPress={() => (action.menu ? open(action.menu) : setCheckInMenu('menu'))}
              style={styles.action}
            >
              <MaterialSymbol name={action.glyph ?? 'more_horiz'} color={primaryText} />
            </AppPressable>
          ) : (
            <View style={styles.action} />
          )
        }
      />
      {subtitle !== null && (
        // It never scrolls away, so it must leave the page its room at a large text size.
        <DateText
          center
          size={12}
          tone="secondaryText"
          maxFontSizeMultiplier={1.4}
          style={styles.subtitle}
        >
          {subtitle}
        </DateText>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  action: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
  subtitle: { flexShrink: 0, marginHorizontal: 16, marginTop: 10, marginBottom: 4 },
});
