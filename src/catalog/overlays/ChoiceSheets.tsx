/*
 * Keeps its sheets mounted and compares the one name in open with each of theirs, so at most one
 * is visible. A single choice waits for its save and then closes; the multiple choice hands its
 * list to save through onApply. The action sheet saves nothing itself: two actions report through
 * tell, and the third closes the sheet and names the dialog that follows.
 */
import { useText } from '../../core/i18n/useText';
import { ActionSheet, MultiChoiceSheet, SingleChoiceSheet } from '../../ui/feedback';
import type { OverlaySheetProps } from './overlaySheet';
import { CHOICE_NAMES, CHOICES, INTEREST_NAMES, INTERESTS, sameInterests } from './sampleValues';

const MOST_INTERESTS = 3;

interface ChoiceSheetsProps extends OverlaySheetProps {
  /**
   * Goes to the action sheet alone, because it is the one sheet here that names a dialog to follow
   * it.
   */
  onExited: () => void;
  tell: (status: string) => void;
}

/** The sheets that are left by choosing, and the one with several choices. */
export function ChoiceSheets({
  open,
  saved,
  save,
  close,
  returnFocusRef,
  onExited,
  tell,
}: ChoiceSheetsProps) {
  const { text, pick } = useText();
  return (
    <>
      {CHOICE_NAMES.map((name) => (
        <SingleChoiceSheet
          returnFocusRef={returnFocusRef}
          key={name}
          visible={open === name}
          title={pick(CHOICES[name].title)}
          value={saved.choices[name]}
          options={Object.entries(CHOICES[name].options).map(([value, label]) => ({
            value,
            label: pick(label),
            isLao: name === 'language' ? value === 'lo' : undefined,
          }))}
          select={async (value) => {
            // Picking the value already saved just closes the sheet and starts no save. Otherwise
            // the save is awaited first, so a rejected save never reaches close and the sheet
            // stays open for another try.
            if (value !== saved.choices[name]) {
              await save({ choices: { ...saved.choices, [name]: value } });
            }
            close();
          }}
          close={close}
          testID="overlay-choice"
          optionTestID={(value) => `overlay-choice-${value}`}
        />
      ))}
      <ActionSheet
        returnFocusRef={returnFocusRef}
        visible={open === 'actions'}
        title={text('更多操作', 'ການດຳເນີນການ')}
        actions={[
          {
            id: 'camera',
            title: text('拍照', 'ຖ່າຍຮູບ'),
            onPress: () => tell(text('已选择拍照', 'ເລືອກຖ່າຍຮູບ')),
          },
          {
            id: 'album',
            title: text('从相册选择', 'ເລືອກຈາກອັລບັມ'),
            onPress: () => tell(text('已选择相册', 'ເລືອກອັລບັມ')),
          },
          {
            id: 'delete',
            title: text('删除示例内容', 'ລຶບຕົວຢ່າງ'),
            destructive: true,
            disabled: !saved.hasContent,
            // Nothing is deleted here. The name waits in the flow until onExited reports the sheet
            // gone, and only then does the dialog open.
            onPress: () => close('destructive'),
          },
        ]}
        onClose={close}
        onExited={onExited}
        testID="overlay-actions"
      />
      <MultiChoiceSheet
        returnFocusRef={returnFocusRef}
        visible={open === 'interests'}
        title={text('兴趣多选', 'ຄວາມສົນໃຈ')}
        values={saved.interests}
        options={INTEREST_NAMES.map((value) => ({ value, label: pick(INTERESTS[value]) }))}
        maxSelection={MOST_INTERESTS}
        onApply={(interests) =>
          sameInterests(saved.interests, interests) ? undefined : save({ interests })
        }
        onClose={close}
        testID="overlay-interests"
      />
    </>
  );
}
