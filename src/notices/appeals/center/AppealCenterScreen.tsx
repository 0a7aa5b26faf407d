/*
 * Lists decisions, appeals or notices, one tab at a time, and opens the record that is pressed.
 * The chosen tab is this screen's only state; it goes to useCenterList, which gives back the
 * records, the error and the paging controls. Rows passes each record through centerRow and draws
 * the result. The tabs and the list sit inside SessionBoundary, but the list hook is called above
 * it and so runs whatever the boundary draws.
 */
import Bell from 'lucide-react-native/icons/bell';
import ClipboardList from 'lucide-react-native/icons/clipboard-list';
import FileText from 'lucide-react-native/icons/file-text';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../../core/i18n/context';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { SHAPE, SPACING } from '../../../design/tokens';
import { useGoBack } from '../../../navigation/back/useGoBack';
import { useSocialNavigation } from '../../../navigation/entries/useSocialNavigation';
import { AppButton, AppPressable, DelayedActivityIndicator, StateView } from '../../../ui';
import { SettingsListScreen, SettingsListSection } from '../../../ui/settings/SettingsList';
import { SettingsListRow } from '../../../ui/settings/SettingsListRow';
import { useAppealCopy } from '../appealCopy';
import { Loading, ReadError, SessionBoundary, Words } from '../appealPieces';
import { type CenterRecord, type CenterRow, centerRow } from './centerRows';
import { type CenterTab, useCenterList } from './useCenterList';

/**
 * Sets the order of the tabs on screen. Each name must also be a key of TAB_TEXTS, where its label
 * and empty text are looked up.
 */
const TABS = ['decisions', 'appeals', 'notices'] as const;
/**
 * The values are keys into the copy and not texts, so the language is chosen while drawing.
 * Without as const they would widen to string and could no longer index the copy by type.
 */
const TAB_TEXTS = {
  decisions: { label: 'decisions', empty: 'emptyDecisions' },
  appeals: { label: 'myAppeals', empty: 'emptyAppeals' },
  notices: { label: 'notices', empty: 'emptyNotices' },
} as const;
/**
 * Keyed by the kind of a row, in the singular, and not by the name of a tab.
 */
const ICONS = { decision: ClipboardList, appeal: FileText, notice: Bell };

export function AppealCenterScreen() {
  const copy = useAppealCopy();
  const { colors } = useTheme();
  const goBack = useGoBack();
  const [tab, setTab] = useState<CenterTab>('decisions');
  const list = useCenterList(tab);
  // Null records mean that nothing has arrived, and the error then decides between the failure and
  // the loading view. An empty array is an answer, and gets the empty text of the chosen tab. The
  // button for more needs records as well as offersMore, so it cannot appear under a loading or
  // failed list.
  const { records, error } = list;
  return (
    <SettingsListScreen title={copy.center} onBack={goBack}>
      <SessionBoundary>
        <Tabs selected={tab} onSelect={setTab} />
        <AppButton variant="text" title={copy.refresh} onPress={list.refresh} style={styles.end} />
        {records === null ? (
          error ? (
            <ReadError error={error} />
          ) : (
            <Loading />
          )
        ) : records.length === 0 ? (
          <StateView kind="empty" title={copy[TAB_TEXTS[tab].empty]} />
        ) : (
          <Rows records={records} />
        )}
        {list.readsMore && (
          <DelayedActivityIndicator networkRead color={colors.primary} style={styles.more} />
        )}
        {records && list.offersMore && (
          <AppButton
            variant="secondary"
            title={copy.next}
            onPress={list.readMore}
            style={styles.more}
          />
        )}
      </SessionBoundary>
    </SettingsListScreen>
  );
}

interface TabsProps {
  readonly selected: CenterTab;
  readonly onSelect: (tab: CenterTab) => void;
}

/**
 * Holds no state: the parent passes the selection in and hears of presses through onSelect. The
 * selected tab is marked by colour for the eye and by aria-selected for a screen reader, so both
 * must follow the same comparison.
 */
function Tabs({ selected, onSelect }: TabsProps) {
  const copy = useAppealCopy();
  const { colors } = useTheme();
  return (
    <View accessibilityRole="tablist" style={styles.tabs}>
      {TABS.map((tab) => (
        <AppPressable
          key={tab}
          accessibilityRole="tab"
          aria-selected={tab === selected}
          testID={`appeal-tab-${tab}`}
          onPress={() => onSelect(tab)}
          style={[
            styles.tab,
            tab === selected
              ? { backgroundColor: colors.primaryContainer, borderColor: colors.primary }
              : { backgroundColor: colors.surface, borderColor: colors.outlineVariant },
          ]}
        >
          <Words>{copy[TAB_TEXTS[tab].label]}</Words>
        </AppPressable>
      ))}
    </View>
  );
}

/**
 * An appeal's visible label is its status, which says little when spoken alone. Its spoken label
 * is therefore the general name for appeals, and status and time move into the spoken hint.
 * Decisions and notices keep their visible label.
 */
function Rows({ records }: { readonly records: readonly CenterRecord[] }) {
  const { lang } = useI18n();
  const copy = useAppealCopy();
  const navigation = useSocialNavigation();
  // A notice goes to the decision screen too, because its opens member holds a decision's id and
  // not its own. Passing key instead would be right for decisions and appeals and wrong for
  // notices.
  function open({ kind, opens }: CenterRow): void {
    if (kind === 'appeal') navigation.navigate('AppealDetail', { appealId: opens });
    else navigation.navigate('AppealDecision', { decisionId: opens });
  }
  // Rows hold finished text in one language, so they are built again on each render and follow a
  // change of lang.
  const rows = records.map((record) => centerRow(record, lang));
  return (
    <SettingsListSection first>
      {rows.map((row) => (
        <SettingsListRow
          key={row.key}
          Icon={ICONS[row.kind]}
          label={row.label}
          hint={row.hint}
          accessibilityLabel={row.kind === 'appeal' ? copy.myAppeals : undefined}
          // The spoken label takes the place of the status, which would then go unsaid.
          accessibilityHint={row.kind === 'appeal' ? `${row.label} ${row.hint}` : undefined}
          testID={row.kind === 'decision' ? `appeal-decision-${row.key}` : undefined}
          onPress={() => open(row)}
        />
      ))}
    </SettingsListSection>
  );
}

/**
 * Wrapping lets long labels move to a second line, and flexGrow makes the tabs fill whatever line
 * they land on.
 */
const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACING.sm, paddingTop: SPACING.sm },
  tab: {
    flexGrow: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACING.md,
    paddingVertical: SPACING.xs,
    borderWidth: 1,
    borderRadius: SHAPE.control,
  },
  end: { alignSelf: 'flex-end' },
  more: { marginTop: SPACING.lg },
});
