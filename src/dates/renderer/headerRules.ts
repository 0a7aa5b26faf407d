// What the top bar says and offers on each page.
import type { TextPair } from '../../core/i18n/useText';
import { canFinallyConfirm } from '../../social/dates/confirmation';
import { dateTitleLabel } from '../../social/dates/dateLabels';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { canCancelConfirmedDate } from '../common/lateCancel';
import { dateTimeText } from '../common/timeTexts';
import type { DatesPageValue } from '../page/pageContext';
import { ageWord, genderWord, personLine } from '../page/pageRules';
import { frameCopy as copy } from './frameCopy';

/**
 * Gives undefined for the three pages ruled out below, and the bar then has no title. Ruling them
 * out also narrows shown to names that can index copy, so a new page needs either a text there or
 * a place in this list.
 */
export function headerTitle({ shown, draft }: DatesPageValue): TextPair | undefined {
  if (shown === 'createForm' || shown === 'similarSummary') {
    // A draft that carries the id of a cancelled date is titled as a similar date; a draft without
    // one is titled as a new date.
    return draft.sourceCancelledDateId ? copy.similar : copy.create;
  }
  const isDrawnElsewhere =
    shown === 'placePicker' || shown === 'notifications' || shown === 'discover';
  return isDrawnElsewhere ? undefined : copy[shown];
}

/**
 * Returns text already in the reader's language, or null for no line at all. The doubleDetail
 * check comes before the date check, so that page has its line even while no date is selected.
 */
export function headerSubtitle({ model, isLao, pick, text, now }: DatesPageValue): string | null {
  const { page, selected: date, viewerIsHost } = model;
  if (page === 'doubleDetail') return pick(copy.pairsMatch);
  if (!date) return null;
  const title = dateTitleLabel(date.title, isLao);
  if (page === 'checkIn') return `${title} · ${date.venue}`;
  if (page === 'applications') {
    return `${title} · ${dateTimeText(date.startAt, date.timeZone, isLao)}`;
  }
  // On finalConfirm the line says that the host has accepted, so it appears only while
  // canFinallyConfirm holds for this viewer at this moment. Pages not handled above end here with
  // null.
  if (page !== 'finalConfirm' || !canFinallyConfirm(date, viewerIsHost, now)) return null;
  const { name, gender, age } = date.host;
  // Both languages are built in full, each with its own word order; the boolean passed to the
  // helpers asks for the Lao form. An empty host name counts as missing in the Chinese text, which
  // then begins with 对方.
  return text(
    `${name || '对方'}（${genderWord(gender, false)} · ${ageWord(age, false)}）接受了你的申请。`,
    `${personLine(date.host, true)} ຮັບຄຳຂໍຂອງເຈົ້າແລ້ວ.`,
  );
}

/**
 * One button of a header menu. Its run function gets the page value as an argument and closes over
 * none, which lets choices such as MY_DATES be constants shared by several menus.
 */
interface MenuChoice {
  readonly text: TextPair;
  /** Given the page as it is when the choice is made: the dialog may have stood for a while. */
  readonly run: (page: DatesPageValue) => void;
  readonly destructive?: boolean;
}

/**
 * The texts and choices of one alert. PageHeader adds the closing button itself, so it doesn't
 * belong in choices.
 */
export interface HeaderMenu {
  readonly title: TextPair;
  readonly message?: TextPair;
  readonly choices: readonly MenuChoice[];
  readonly closing?: TextPair;
}

interface HeaderAction {
  /**
   * PageHeader draws more_horiz when this is absent.
   */
  readonly glyph?: MaterialSymbolName;
  readonly label: TextPair;
  /** None on the check-in page, whose menu is an overlay of its own. */
  readonly menu?: HeaderMenu;
}

/**
 * Only the text differs from menu to menu: where it leads is decided by the page's own onBack, so
 * the text must fit the place that leads to.
 */
const back = (text: TextPair): MenuChoice => ({ text, run: ({ onBack }) => onBack() });
const MY_DATES: MenuChoice = { text: copy.openMyDates, run: ({ go }) => go('myDates') };

/**
 * Decides on shown, not on model.page. Conditional choices are settled when the header renders,
 * while the handlers they call are looked up when the choice is made.
 */
export function headerAction(page: DatesPageValue): HeaderAction | null {
  const { selected: date, viewerIsHost } = page.model;
  // Builds the common form of an action, a label and a menu with neither message nor closing text.
  // It sets no glyph, so myDates adds its own beside the spread.
  const more = (label: TextPair, title: TextPair, ...choices: MenuChoice[]) => ({
    label,
    menu: { title, choices },
  });
  switch (page.shown) {
    case 'myDates':
      return {
        glyph: 'tune',
        ...more(
          copy.myDatesOptions,
          copy.myDates,
          { text: copy.openCases, run: ({ go }) => go('dateCases') },
          { text: copy.openNotifications, run: ({ go }) => go('notifications') },
          { text: copy.refreshDates, run: ({ go }) => go('myDates') },
          back(copy.backToDiscover),
        ),
      };
    case 'createForm':
      return {
        glyph: 'help_outline',
        label: copy.help,
        menu: {
          title: copy.help,
          message: copy.helpMessage,
          choices: [MY_DATES],
          closing: copy.understood,
        },
      };
    case 'similarSummary':
      return more(copy.createOptions, copy.create, MY_DATES, {
        text: copy.leaveForDiscover,
        run: ({ go }) => go('discover'),
      });
    case 'checkIn':
      // Having no menu is the signal for PageHeader to open the check-in overlay instead of an
      // alert.
      return { label: copy.checkInOptions };
    case 'finalConfirm': {
      const conversation: MenuChoice = {
        text: copy.openConversation,
        run: ({ onAction }) => onAction?.('openConversation'),
      };
      // The conversation needs both an application id and a handler; without either one, the menu
      // holds just the way back to the detail page.
      const first = date?.applicationId && page.onAction ? [conversation] : [];
      return more(copy.confirmOptions, copy.dateActions, ...first, back(copy.backToDetail));
    }
    case 'applications':
      return more(
        copy.applicationsOptions,
        copy.applicationActions,
        {
          text: copy.refreshApplications,
          // go takes an optional date, so a null selection is passed as undefined. The selection
          // is the one at the time of the press.
          run: ({ go, model }) => go('applications', model.selected ?? undefined),
        },
        back(copy.backToMyDates),
      );
    case 'detail':
    case 'doubleDetail':
    case 'cancelledDetail':
      // The second choice depends on the date: one that this viewer can still cancel offers the
      // cancellation, marked as destructive, and otherwise the place goes to the way back. The
      // menu thus has two choices in either case.
      return more(
        copy.detailOptions,
        copy.dateActions,
        MY_DATES,
        date && page.onAction && canCancelConfirmedDate(date, viewerIsHost, page.now)
          ? {
              text: copy.cancelDate,
              destructive: true,
              run: ({ onAction }) => onAction?.('cancel'),
            }
          : back(copy.backToDiscover),
      );
    case 'completed':
      return more(
        copy.completedOptions,
        copy.completed,
        {
          text: copy.openRecord,
          // The record is the myDates page with its history switched on, so both calls are needed.
          run: ({ go, setHistory }) => {
            setHistory(true);
            go('myDates');
          },
        },
        back(copy.backToMyDates),
      );
    // The header keeps an empty space where the button would be.
    default:
      return null;
  }
}
