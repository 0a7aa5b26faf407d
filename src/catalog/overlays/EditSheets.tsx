/*
 * Three form sheets that edit a draft and save it on submit, or return undefined and start no save
 * when the draft equals what is saved. The age and filter drafts belong to their sheets. The
 * signature draft belongs to the page, because it has to outlast its sheet while a dialog asks
 * whether to drop it.
 */
import { useText } from '../../core/i18n/useText';
import { AppTextField } from '../../ui';
import { FormSheet } from '../../ui/feedback';
import { ChoiceRow } from '../../ui/overlays/ChoiceRow';
import { EdgeToEdge } from '../common/EdgeToEdge';
import { useDraft } from '../common/useDraft';
import { AgeRangeField, type PreciseEnd } from '../pickers/AgeRangeField';
import type { OverlaySheetProps } from './overlaySheet';
import { isSame, NO_FILTER } from './sampleValues';

interface SignatureSheetProps extends OverlaySheetProps {
  /** Kept by the page: the question about dropping it opens when this sheet has gone. */
  draft: string;
  /**
   * Called with the full text on each edit; the page stores it and passes it back as draft.
   */
  onDraft: (signature: string) => void;
  onExited: () => void;
}

/**
 * The rest of the props, returnFocusRef and onExited, go straight to the form sheet. Without
 * onExited the flow would never learn that the sheet has gone, and the question about the draft
 * would not open.
 */
export function SignatureSheet({
  open,
  saved,
  save,
  close,
  draft,
  onDraft,
  ...sheet
}: SignatureSheetProps) {
  const { text } = useText();
  // Compared as typed, without trimming, so one added space counts as a change. A changed draft
  // makes onClose ask for the discard dialog, while onSubmitted closes with no question after a
  // save.
  const isChanged = draft !== saved.signature;
  return (
    <FormSheet
      {...sheet}
      visible={open === 'signature'}
      title={text('编辑个人签名', 'ແກ້ໄຂຄຳແນະນຳ')}
      submitLabel={text('保存', 'ບັນທຶກ')}
      onSubmit={() => (isChanged ? save({ signature: draft }) : undefined)}
      onSubmitted={close}
      onClose={() => close(isChanged ? 'discard' : undefined)}
      testID="overlay-signature"
    >
      {(pending) => (
        <AppTextField
          label={text('个人签名', 'ຄຳແນະນຳ')}
          value={draft}
          onChangeText={onDraft}
          multiline
          submitBehavior="newline"
          maxLength={LONGEST_SIGNATURE}
          characterLimit={LONGEST_SIGNATURE}
          disabled={pending}
          testID="overlay-signature-input"
        />
      )}
    </FormSheet>
  );
}

/**
 * Limits both the input and the counter shown with it, so the two must stay the same number.
 */
const LONGEST_SIGNATURE = 200;

export function AgeSheet({ open, saved, save, close, returnFocusRef }: OverlaySheetProps) {
  const { text } = useText();
  const visible = open === 'range';
  const [ages, setAges] = useDraft(visible, saved.ages);
  // Names the end of the range being set precisely, or null for neither. Back first leaves that
  // mode and only closes the sheet when it is null.
  const [precise, setPrecise] = useDraft<PreciseEnd>(visible, null);
  return (
    <FormSheet
      visible={visible}
      kind="filter"
      title={text('年龄范围', 'ຊ່ວງອາຍຸ')}
      submitLabel={text('应用', 'ນຳໃຊ້')}
      returnFocusRef={returnFocusRef}
      onBack={() => (precise === null ? close() : setPrecise(null))}
      onClose={close}
      onSubmit={() => (isSame(ages, saved.ages) ? undefined : save({ ages }))}
      testID="overlay-range"
    >
      {(pending) => (
        <AgeRangeField
          value={ages}
          onChange={setAges}
          precise={precise}
          onPreciseChange={setPrecise}
          disabled={pending}
          testID="overlay-range"
        />
      )}
    </FormSheet>
  );
}

export function FilterSheet({ open, saved, save, close, returnFocusRef }: OverlaySheetProps) {
  const { text } = useText();
  const visible = open === 'filter';
  const [filter, setFilter] = useDraft(visible, saved.filter);
  // Flips one flag and copies the others. With beginner on and audio off, pressing audio gives
  // both on. A reset likewise changes only the draft, so it still has to be submitted.
  const row = (name: keyof typeof filter, title: string, disabled: boolean) => (
    <ChoiceRow
      mode="checkbox"
      title={title}
      checked={filter[name]}
      disabled={disabled}
      onPress={() => setFilter({ ...filter, [name]: !filter[name] })}
      testID={`overlay-filter-${name}`}
    />
  );
  return (
    <FormSheet
      visible={visible}
      kind="filter"
      title={text('筛选条件', 'ກັ່ນຕອງ')}
      submitLabel={text('应用筛选', 'ນຳໃຊ້')}
      returnFocusRef={returnFocusRef}
      onClose={close}
      onReset={() => setFilter(NO_FILTER)}
      onSubmit={() => (isSame(filter, saved.filter) ? undefined : save({ filter }))}
      testID="overlay-filter"
    >
      {(pending) => (
        <EdgeToEdge>
          {row('beginner', text('适合初学者', 'ສຳລັບຜູ້ເລີ່ມ'), pending)}
          {row('audio', text('包含音频', 'ມີສຽງ'), pending)}
        </EdgeToEdge>
      )}
    </FormSheet>
  );
}
