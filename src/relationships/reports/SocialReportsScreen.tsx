/*
 * Lists the reports that the user has filed, page by page, and shows the progress of one in a
 * dialog. A press on a row stores the id of its report, which opens the dialog; the dialog then
 * reads that report by a query of its own, and closing it clears the id. List and dialog word a
 * report through the same hook, so that status, outcome and time read alike in both.
 */
import Flag from 'lucide-react-native/icons/flag';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatShortDateTime } from '../../core/i18n/formatDate';
import { useText } from '../../core/i18n/useText';
import { joined } from '../../profile/fields/profileFields';
import { type TrustReportRecord, trustApi } from '../../social/api/trustApi';
import { Button } from '../../social/kit/Button';
import { Dialog } from '../../social/kit/Dialog';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Busy, Empty, More } from '../../social/kit/listStates';
import { stateLabel } from '../../social/kit/options';
import { Shell } from '../../social/kit/Shell';
import { Text } from '../../social/kit/Text';
import { useSocialPages } from '../../social/queries/useSocialPages';
import { useSocialQuery } from '../../social/queries/useSocialQuery';
import { SettingsListSection } from '../../ui/settings/SettingsList';
import { SettingsListRow } from '../../ui/settings/SettingsListRow';
import { settingsListStyles } from '../../ui/settings/settingsListStyles';
import { readReports } from './reportPages';

/**
 * Returns a function and not the words themselves, because the list needs it once per row inside a
 * map, where a hook may not be called.
 */
function useReportWords() {
  const { text: t, isLao } = useText();
  // A report without an outcome gives null, which the dialog uses to leave out that line.
  return ({ status, outcome, created_at }: TrustReportRecord) => ({
    status: stateLabel(status, t),
    outcome: outcome ? stateLabel(outcome, t) : null,
    filed: formatShortDateTime(new Date(created_at), isLao ? 'lo' : 'zh'),
  });
}

export function SocialReportsScreen() {
  const { text: t } = useText();
  const wordsOf = useReportWords();
  // The id is kept and not the report, so the dialog depends on its own read and not on the row
  // that was pressed.
  const [chosen, setChosen] = useState<string | null>(null);
  const reports = useSocialPages(['reports'], readReports);

  // The rows are built ahead of the markup because their number decides between the list section
  // and the empty notice. That notice also waits for a successful read, so a failed first read
  // shows its error and does not claim that there are no reports.
  const rows = reports.items.map((report) => {
    const { status, outcome, filed } = wordsOf(report);
    return (
      <SettingsListRow
        key={report.id}
        Icon={Flag}
        label={status}
        hint={joined([filed, outcome], '\n')}
        accessibilityLabel={t('查看进度', 'ເບິ່ງສະຖານະ')}
        accessibilityHint={joined([status, filed, outcome])}
        onPress={() => setChosen(report.id)}
      />
    );
  });

  return (
    <Shell settingsList testID="social-reports" title={t('我的举报', 'ລາຍງານຂອງຂ້ອຍ')}>
      <Text variant="bodySmall" colorVariant="secondary" style={settingsListStyles.note}>
        {t(
          '举报与拉黑独立。这里仅展示你提交的举报及处理进度。',
          'ການລາຍງານແຍກຈາກບລັອກ. ສະແດງສະເພາະລາຍງານຂອງເຈົ້າ ແລະ ສະຖານະ.',
        )}
      </Text>
      <View style={styles.column}>
        <Button
          variant="secondary"
          title={t('刷新处理进度', 'ໂຫຼດສະຖານະໃໝ່')}
          loading={reports.isFetching}
          onPress={() => void reports.refetch()}
        />
        <ErrorNotice error={reports.error} />
        {reports.isPending && <Busy />}
        {rows.length > 0 && <SettingsListSection first>{rows}</SettingsListSection>}
        {reports.isSuccess && rows.length === 0 && <Empty />}
        <More
          hasMore={reports.hasNextPage}
          busy={reports.isFetchingNextPage}
          onPress={() => void reports.fetchNextPage()}
        />
      </View>
      <ReportProgress reportId={chosen} close={() => setChosen(null)} />
    </Shell>
  );
}

/**
 * A null reportId means closed. The screen owns the choice, and close asks it to clear the id.
 */
interface ReportProgressProps {
  readonly reportId: string | null;
  readonly close: () => void;
}

function ReportProgress({ reportId, close }: ReportProgressProps) {
  const { text: t } = useText();
  const wordsOf = useReportWords();
  // The id is part of the query key, which tells the read of one report from that of another. The
  // dialog stays mounted while nothing is chosen; the third argument is false then, and the
  // fallback for the id serves the type of the call.
  const { data, error, isPending } = useSocialQuery(
    ['report', reportId],
    (signal) => trustApi.report(reportId ?? '', signal),
    reportId !== null,
  );
  // Stays undefined until there is data, so the block of words is left out while the dialog shows
  // the busy sign or an error alone.
  const words = data && wordsOf(data);
  return (
    <Dialog open={reportId !== null} title={t('举报进度', 'ສະຖານະລາຍງານ')} close={close}>
      <ErrorNotice error={error} />
      {isPending && <Busy />}
      {words && (
        <View testID="social-report-progress" style={styles.progress}>
          <Text bold center>
            {words.status}
          </Text>
          {words.outcome && <Text center>{words.outcome}</Text>}
          <Text center variant="bodySmall" colorVariant="secondary">
            {words.filed}
          </Text>
        </View>
      )}
    </Dialog>
  );
}

const styles = StyleSheet.create({ column: { gap: 16, paddingTop: 4 }, progress: { gap: 4 } });
