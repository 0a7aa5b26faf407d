/*
 * Draws a whole appeal from one record, from its status and conclusion down to its timeline.
 * Nothing is fetched or remembered here: the record comes in as value, and presses go out through
 * the two callbacks. The smaller components below each take a part of that record, apart from
 * Conclusion, which needs the whole to compare the first result with the one in force.
 */
import { StyleSheet, View } from 'react-native';
import { serverNow } from '../../../core/http/serverClock';
import { useI18n } from '../../../core/i18n/context';
import { formatDateTime } from '../../../core/i18n/isoDateTime';
import { useText } from '../../../core/i18n/useText';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { SPACING } from '../../../design/tokens';
import { AppButton } from '../../../ui';
import { useAppealCopy } from '../appealCopy';
import { appealActionLabel, appealResolutionLabel, labelIn } from '../appealLabels';
import { Card, Words } from '../appealPieces';
import {
  type AccountCapabilities,
  type AppealCase,
  type AppealTimelineEvent,
  type DecisionAction,
  isAppealOpen,
  isPastSupplements,
} from '../appealRecords';

/**
 * onEvidence gets the image's id alone; the caller knows which appeal it belongs to.
 */
interface CaseContentProps {
  readonly value: AppealCase;
  readonly onEvidence: (evidenceId: string) => void;
  readonly onSupplement: () => void;
}

/**
 * Material keys join version and id, so two versions of one material remain separate cards. The
 * supplement button needs an open appeal with a policy, and is disabled from the deadline on,
 * measured by serverNow and not by the device's Date.now.
 */
export function CaseContent({ value, onEvidence, onSupplement }: CaseContentProps) {
  const copy = useAppealCopy();
  const { text } = useText();
  // A null or empty deadline stays falsy, which hides the line below and keeps formatDateTime from
  // being called with it.
  const deadline = value.supplement_deadline && formatDateTime(value.supplement_deadline);
  return (
    <>
      <Card>
        <Words title>{labelIn(copy.status, value.status)}</Words>
        <Words secondary>{formatDateTime(value.submitted_at)}</Words>
        <Words>{value.reason}</Words>
      </Card>
      <Conclusion value={value} />
      <Words title>{text('材料记录', 'ຫຼັກຖານ')}</Words>
      {value.materials.map((material) => (
        <Card key={`${material.material_version}:${material.material_id}`}>
          <Words secondary>{formatDateTime(material.accepted_at)}</Words>
          {material.text ? <Words>{material.text}</Words> : null}
          {material.evidence_ids.map((id, index) => (
            <AppButton
              key={id}
              variant="secondary"
              title={text(`查看图片 ${index + 1}`, `ເບິ່ງຮູບ ${index + 1}`)}
              onPress={() => onEvidence(id)}
            />
          ))}
        </Card>
      ))}
      {deadline ? (
        <Words secondary>{text(`补充截止 · ${deadline}`, `ກຳນົດສົ່ງເພີ່ມ · ${deadline}`)}</Words>
      ) : null}
      {isAppealOpen(value) && value.policy && (
        <AppButton
          title={text('补充材料', 'ສົ່ງຫຼັກຖານເພີ່ມ')}
          disabled={isPastSupplements(value, serverNow())}
          onPress={onSupplement}
        />
      )}
      {value.actions.length > 0 && <Words title>{copy.actions}</Words>}
      {value.actions.map((action) => (
        <Measure key={action.id} action={action} />
      ))}
      <Restrictions {...value.capabilities} />
      <Timeline events={value.timeline} />
    </>
  );
}

/**
 * Shows the outcome in force, with the first conclusion beneath it when the two differ. They are
 * compared by code and not by label, so the wording in either language has no say.
 */
function Conclusion({ value }: { readonly value: AppealCase }) {
  const { lang } = useI18n();
  const { text } = useText();
  const { current_outcome: outcome, resolution } = value;
  // Null when no first conclusion has been given, which also drops the line about the original
  // result.
  const first = resolution ? appealResolutionLabel(resolution, lang) : null;
  // Without an outcome in force, the first conclusion stands alone as a title, or nothing is
  // drawn.
  if (!outcome) return first && <Words title>{first}</Words>;
  // Sequence 1 is the first conclusion, so it gives 0 and no line; sequence 3 gives 2, the second
  // correction. Number also takes a numeric string, and a value it cannot read gives NaN, which
  // fails the test for more than 0.
  const corrections = Number(outcome.sequence) - 1;
  return (
    <Card highlighted>
      <Words title>{appealResolutionLabel(outcome.resolution, lang)}</Words>
      {corrections > 0 && (
        <Words secondary>
          {text(`第 ${corrections} 次纠错后的有效结论`, `ຜົນປັບແກ້ຄັ້ງທີ ${corrections}`)}
        </Words>
      )}
      <Words>{outcome.public_note}</Words>
      <Words secondary>{formatDateTime(outcome.created_at)}</Words>
      {first && resolution !== outcome.resolution && (
        <Words secondary>{text(`原结论：${first}`, `ຜົນເກົ່າ: ${first}`)}</Words>
      )}
    </Card>
  );
}

/**
 * Only the exact code 'active' reads as still in effect; every other value reads as not in effect.
 * A sync_status other than pending or failed adds no line, so an unfamiliar code is passed over in
 * silence.
 */
function Measure({ action }: { readonly action: DecisionAction }) {
  const { lang } = useI18n();
  const copy = useAppealCopy();
  const { text } = useText();
  return (
    <Card>
      <Words>{appealActionLabel(action.type, lang)}</Words>
      <Words secondary>
        {action.local_effect === 'active'
          ? text('仍生效', 'ຍັງມີຜົນ')
          : text('当前未生效', 'ຂະນະນີ້ບໍ່ມີຜົນ')}
      </Words>
      {action.sync_status === 'pending' && <Words>{text('效果尚未确认', 'ຍັງບໍ່ຢືນຢັນຜົນ')}</Words>}
      {action.sync_status === 'failed' && (
        <Words>{text('效果同步失败，平台正在处理', 'ຊິງຄ໌ຜົນບໍ່ສຳເລັດ')}</Words>
      )}
      {action.content_restoration === 'not_restored' && <Words>{copy.removed}</Words>}
    </Card>
  );
}

/**
 * Nothing is drawn when all three are allowed. With publishing alone refused, the card holds its
 * title, the publishing line and the closing remark that other decisions may restrict too.
 */
function Restrictions({ accountAllowed, publishAllowed, chatSendAllowed }: AccountCapabilities) {
  const copy = useAppealCopy();
  const { text } = useText();
  if (accountAllowed && publishAllowed && chatSendAllowed) return null;
  return (
    <Card>
      <Words title>{text('当前仍有效的限制', 'ຂໍ້ຈຳກັດທີ່ຍັງມີຜົນ')}</Words>
      {!accountAllowed && <Words>{copy.accountRestricted}</Words>}
      {!publishAllowed && <Words>{copy.publishRestricted}</Words>}
      {!chatSendAllowed && <Words>{copy.chatRestricted}</Words>}
      <Words secondary>{text('其他决定的限制也可能仍生效。', 'ຂໍ້ຈຳກັດຈາກຄຳຕັດສິນອື່ນອາດຍັງມີຜົນ.')}</Words>
    </Card>
  );
}

/**
 * Events keep the order in which they arrived. An empty text gets the general line just as a null
 * one does, which is why the fallback uses || and not ??.
 */
function Timeline({ events }: { readonly events: readonly AppealTimelineEvent[] }) {
  const { text } = useText();
  // The line's colour follows the theme, so it is set while drawing; the style sheet is built once
  // at load.
  const { colors } = useTheme();
  return (
    <View style={[styles.timeline, { borderLeftColor: colors.outlineVariant }]}>
      {events.map((event) => (
        <View key={event.event_id}>
          <Words secondary>{formatDateTime(event.created_at)}</Words>
          <Words>{event.text || text('申诉进度已更新', 'ອັບເດດສະຖານະອຸທອນ')}</Words>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  timeline: { gap: SPACING.lg, paddingLeft: SPACING.lg, borderLeftWidth: 2 },
});
