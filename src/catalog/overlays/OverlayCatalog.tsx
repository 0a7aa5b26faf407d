/*
 * Shows the saved values beside the buttons that open the overlays, and holds the state the
 * overlays share. A press sends an event to overlayFlow, whose result decides which sheet or
 * dialog is open; the overlays answer with close events and, where something may follow, with word
 * that they have left the screen. Saved values come from useSimulatedSave and go down to each
 * overlay, which calls save with its change. The signature draft and the button refs live here
 * because they must outlast a single overlay.
 */
import { createRef, useReducer, useState } from 'react';
import type { View } from 'react-native';
import { formatLongDay } from '../../core/i18n/formatDate';
import { type TextPair, useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { useBackStep } from '../../navigation/back/useBackStep';
import { AppButton, AppLayoutSection, AppPage, AppStack, AppText } from '../../ui';
import { useFeedback } from '../../ui/feedback';
import { ChoiceRow } from '../../ui/overlays/ChoiceRow';
import type { CatalogPageProps } from '../common/catalogPage';
import { EdgeToEdge } from '../common/EdgeToEdge';
import { LiveText } from '../common/LiveText';
import { Note } from '../common/Note';
import { noonOf, timeText } from '../pickers/dates';
import { ChoiceSheets } from './ChoiceSheets';
import { DateTimeSheet } from './DateTimeSheet';
import { AgeSheet, FilterSheet, SignatureSheet } from './EditSheets';
import { type EntryName, NOTHING_OPEN, overlayFlow } from './overlayFlow';
import type { OverlaySheetProps } from './overlaySheet';
import { SampleDialog } from './SampleDialog';
import { CHOICE_NAMES, CHOICES, INTERESTS } from './sampleValues';
import { useSimulatedSave } from './useSimulatedSave';

/**
 * Also the source of the button refs: newTriggers makes one for each key. The type demands an
 * entry for every name the page can open, and leaves out the discard dialog, which has no button.
 */
const ENTRIES: Readonly<Record<EntryName, TextPair>> = {
  gender: ['性别选择', 'ເພດ'],
  language: ['语言选择', 'ພາສາ'],
  sort: ['排序选择', 'ຮຽງລຳດັບ'],
  actions: ['操作菜单', 'ເມນູການດຳເນີນການ'],
  input: ['修改昵称 · 输入弹窗', 'ແກ້ໄຂຊື່'],
  signature: ['个人签名 · 编辑抽屉', 'ແກ້ໄຂຄຳແນະນຳ'],
  interests: ['兴趣多选', 'ເລືອກຄວາມສົນໃຈ'],
  range: ['年龄范围', 'ຊ່ວງອາຍຸ'],
  date: ['日期与时间', 'ວັນທີ ແລະ ເວລາ'],
  filter: ['多条件筛选', 'ກັ່ນຕອງ'],
  information: ['信息弹窗 · 一个按钮', 'ຂໍ້ມູນ'],
  confirmation: ['确认弹窗', 'ຢືນຢັນ'],
  destructive: ['危险操作弹窗', 'ຢືນຢັນລຶບ'],
};

/**
 * One ref for each button, found by the entry's name, so that focus can go back to the button that
 * began it all.
 */
const newTriggers = () => {
  const names = Object.keys(ENTRIES) as EntryName[];
  const pairs = names.map((name) => [name, createRef<View>()] as const);
  return new Map(pairs);
};

/** Every kind of overlay, on values that one simulated save changes. */
export function OverlayCatalog({ onBack }: CatalogPageProps) {
  const { text, pick, lang } = useText();
  const feedback = useFeedback();
  // Taken once, so a page left open past midnight keeps the same days on offer.
  const [today] = useState(() => new Date());
  const { saved, change, save, status, setStatus, failsNext, setFailsNext } =
    useSimulatedSave(today);
  const [flow, dispatch] = useReducer(overlayFlow, NOTHING_OPEN);
  // A draft, not the saved text. It stays here so that the signature sheet can close, let the
  // dialog ask, and come back with the same words.
  const [signature, setSignature] = useState(saved.signature);
  // The function itself is passed, so React calls it for the first render only. New refs on each
  // render would leave an open overlay holding a different ref from the one its button uses.
  const [triggers] = useState(newTriggers);
  useBackStep(onBack);

  const press = (name: EntryName) => {
    // With the sample content deleted, this button puts it back at once and no dialog opens.
    if (name === 'destructive' && !saved.hasContent) {
      change({ hasContent: true });
      setStatus(text('已生成新的示例内容', 'ສ້າງຕົວຢ່າງໃໝ່ແລ້ວ'));
      return;
    }
    // Only a press on the button starts the draft afresh. When the discard dialog leads back to
    // the sheet, this line is not passed and the edits survive.
    if (name === 'signature') setSignature(saved.signature);
    dispatch({ type: 'open', entry: name });
  };
  // An undefined title falls back to the one in ENTRIES; the delete button relies on this while
  // there is content to delete.
  const entry = (name: EntryName, title = ENTRIES[name]) => (
    <AppButton
      key={name}
      ref={triggers.get(name)}
      variant="secondary"
      title={pick(title)}
      onPress={() => press(name)}
      testID={`overlay-open-${name}`}
    />
  );
  const value = (name: string, content: string) => (
    <AppText testID={`overlay-saved-${name}`}>{content}</AppText>
  );

  // Follows the order of CHOICE_NAMES, as in 女 · 中文 · 名称. A saved value with no matching option
  // leaves its place empty instead of failing.
  const choices = CHOICE_NAMES.map((name) => {
    const label = CHOICES[name].options[saved.choices[name]];
    return label && pick(label);
  }).join(' · ');
  const interests = saved.interests.map((interest) => pick(INTERESTS[interest])).join('、');
  const level = saved.filter.beginner ? text('初学者', 'ຜູ້ເລີ່ມ') : text('全部难度', 'ທຸກລະດັບ');
  const sound = saved.filter.audio ? text('包含音频', 'ມີສຽງ') : text('全部内容', 'ທຸກເນື້ອຫາ');
  const day = formatLongDay(noonOf(saved.moment.day), lang);
  const time = timeText(saved.moment.time);

  // The entry stays the same through a whole chain. Deleting from the action menu opens a dialog
  // after the sheet, yet focus still belongs to the menu's button and not to the delete button.
  const returnFocusRef = triggers.get(flow.entry);
  const sheet: OverlaySheetProps = {
    open: flow.sheet,
    saved,
    save,
    // Only clears the open sheet and notes what comes next. The dialog named here waits for the
    // sheet-gone event.
    close: (next) => dispatch({ type: 'close-sheet', next }),
    returnFocusRef,
  };
  // Handed to the choice sheets and the signature sheet, the two places where a dialog can follow.
  // The other sheets name no follower, so their leaving needs no event.
  const onSheetGone = () => dispatch({ type: 'sheet-gone' });
  return (
    <AppPage
      title={text('弹窗、抽屉与选择', 'ກ່ອງ ແລະ ການເລືອກ')}
      onBack={onBack}
      testID="overlay-catalog-screen"
    >
      <AppStack gap={LAYOUT_TOKENS.spacing.section}>
        <AppLayoutSection title={text('单选与操作菜单', 'ເລືອກ ແລະ ເມນູ')}>
          <Note m3Role="bodySmall">
            {text('单选生效后关闭；操作项直接执行，无额外确认或取消。', 'ເລືອກແລ້ວນຳໃຊ້ທັນທີ.')}
          </Note>
          {[...CHOICE_NAMES, 'actions' as const].map((name) => entry(name))}
          {value('choice', `${text('当前选择', 'ເລືອກ')}: ${choices}`)}
        </AppLayoutSection>
        <AppLayoutSection title={text('编辑与筛选', 'ແກ້ໄຂ ແລະ ກັ່ນຕອງ')}>
          {entry('input')}
          {entry('signature')}
          {entry('interests')}
          {entry('range')}
          {entry('date')}
          {entry('filter')}
          {value('name', `${text('昵称', 'ຊື່')}: ${saved.nickname}`)}
          {value('signature', saved.signature)}
          {value('interests', `${text('已保存兴趣', 'ຄວາມສົນໃຈ')}: ${interests}`)}
          {value('range', `${text('已应用范围', 'ຊ່ວງ')}: ${saved.ages.join('–')}`)}
          {value('filter', `${text('已应用筛选', 'ກັ່ນຕອງ')}: ${level} · ${sound}`)}
          {value('date', `${text('已保存时间', 'ເວລາ')}: ${day} · ${time}`)}
        </AppLayoutSection>
        <AppLayoutSection title={text('弹窗与反馈', 'ກ່ອງ ແລະ ຂໍ້ຄວາມ')}>
          {entry('information')}
          {entry('confirmation')}
          {entry('destructive', saved.hasContent ? undefined : ['重置示例内容', 'ສ້າງຕົວຢ່າງໃໝ່'])}
          {saved.hasContent && (
            <AppText testID="overlay-deletable-content">
              {text('待删除的示例内容', 'ຕົວຢ່າງທີ່ຈະລຶບ')}
            </AppText>
          )}
          <AppButton
            variant="text"
            title={text('普通成功提示', 'ສຳເລັດ')}
            onPress={() => {
              // A passing message outside the flow: it changes neither the open overlay nor the
              // status line.
              feedback.success(text('操作成功', 'ສຳເລັດ'));
            }}
          />
          <EdgeToEdge>
            <ChoiceRow
              mode="checkbox"
              title={text('体验下一次保存失败', 'ລອງຄວາມຜິດພາດ')}
              description={text('失败保留内容，再次提交恢复成功。', 'ຂໍ້ມູນບໍ່ຖືກລຶບ.')}
              checked={failsNext}
              onPress={() => setFailsNext(!failsNext)}
              testID="overlay-fail-next"
            />
          </EdgeToEdge>
          <LiveText text={status} testID="overlay-example-status" />
        </AppLayoutSection>
      </AppStack>

      <ChoiceSheets {...sheet} onExited={onSheetGone} tell={setStatus} />
      <SignatureSheet {...sheet} draft={signature} onDraft={setSignature} onExited={onSheetGone} />
      <AgeSheet {...sheet} />
      <DateTimeSheet {...sheet} today={today} />
      <FilterSheet {...sheet} />
      <SampleDialog
        open={flow.dialog}
        saved={saved}
        save={save}
        close={(next) => dispatch({ type: 'close-dialog', next })}
        onExited={() => dispatch({ type: 'dialog-gone' })}
        onDiscard={() => {
          // Puts the draft back to the saved text. The dialog then closes without naming a sheet,
          // so the signature sheet does not return.
          setSignature(saved.signature);
          setStatus(text('已放弃未保存修改', 'ປະຖິ້ມແລ້ວ'));
        }}
        returnFocusRef={returnFocusRef}
      />
    </AppPage>
  );
}
