/*
 * Fires sample messages from buttons: a short one, a long one, one with a dating context and an
 * error with a retry. The retry writes to quickResult, which is drawn in the section itself, so
 * the result can be read apart from the message. UndoSample keeps separate state for a row that
 * can be removed and put back, and for a favourite toggle.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { AppLayoutSection, AppListItem } from '../../ui';
import { FavoriteButton } from '../../ui/favorite/FavoriteButton';
import { LiveText } from '../common/LiveText';
import { Note } from '../common/Note';
import { usePageFeedback } from '../common/usePageFeedback';
import { useUndoOffer } from '../common/useUndoOffer';
import { FormList } from '../pickers/FormList';
import { DemoButton } from './DemoButton';

export function SnackbarSection() {
  const { text } = useText();
  const feedback = usePageFeedback();
  // Undefined until the error demo is first pressed, which keeps the result line out of the
  // section. After that it moves between 'error' and 'success' and is not cleared.
  const [quickResult, setQuickResult] = useState<'error' | 'success'>();
  return (
    <AppLayoutSection title={text('Snackbar · 即时反馈', 'Snackbar · ຂໍ້ຄວາມທັນທີ')}>
      <DemoButton
        name="short"
        title={text('显示短消息', 'ສະແດງຂໍ້ຄວາມສັ້ນ')}
        onPress={() => {
          feedback.info(text('这是一条简短的示例提示', 'ນີ້ແມ່ນຂໍ້ຄວາມຕົວຢ່າງສັ້ນ'));
        }}
      />
      <DemoButton
        name="long"
        title={text('显示长消息', 'ສະແດງຂໍ້ຄວາມຍາວ')}
        onPress={() => {
          // Long enough to need several lines, which the short sample does not try out.
          feedback.info(
            text(
              '示例说明：长消息会自然换行并保留完整内容；字体放大或窗口变窄时，操作文字可以移到下一行。需要长期关注的问题应保留在原操作区域，让你随时查看原因和下一步。',
              'ຂໍ້ຄວາມຍາວຈະຂຶ້ນແຖວໃໝ່ ແລະ ສະແດງເນື້ອຫາຄົບຖ້ວນ. ເມື່ອຕົວອັກສອນໃຫຍ່ຂຶ້ນ ຫຼື ໜ້າຈໍແຄບລົງ ປຸ່ມຈະຂຶ້ນແຖວໃໝ່. ບັນຫາທີ່ຕ້ອງຕິດຕາມຄວນສະແດງໃນບ່ອນດຳເນີນການ.',
            ),
          );
        }}
      />
      <DemoButton
        name="dating"
        title={text('约会场景提示', 'ຂໍ້ຄວາມການນັດພົບ')}
        onPress={() => {
          // The action only acknowledges the message, so its handler changes no state.
          feedback.info(text('这是约会场景示例', 'ຕົວຢ່າງການນັດພົບ'), {
            context: 'dating',
            action: { label: text('知道了', 'ເຂົ້າໃຈແລ້ວ'), onPress: () => {} },
          });
        }}
      />
      <DemoButton
        name="short-error"
        title={text('体验短暂操作失败', 'ລອງການດຳເນີນການຜິດພາດ')}
        onPress={() => {
          // Set along with the message, so the section reads as not completed while the retry is
          // on offer. Pressing the demo again after a success puts the line back to 'error'.
          setQuickResult('error');
          feedback.error(text('示例操作未完成', 'ການດຳເນີນການຍັງບໍ່ສຳເລັດ'), {
            action: {
              label: text('重试', 'ລອງໃໝ່'),
              // If the retry is not pressed, the line in the section simply stays at 'error'.
              onPress: () => setQuickResult('success'),
            },
          });
        }}
      />
      {quickResult && (
        <LiveText
          text={
            quickResult === 'success'
              ? text('示例操作已完成', 'ການດຳເນີນການສຳເລັດແລ້ວ')
              : text('示例状态：未完成', 'ສະຖານະຕົວຢ່າງ: ຍັງບໍ່ສຳເລັດ')
          }
          testID="feedback-demo-quick-result"
        />
      )}
      <Note>
        {text(
          '提示显示在可见底部区域上方；普通提示不带图标或关闭按钮。',
          'ຂໍ້ຄວາມຢູ່ເໜືອເມນູລຸ່ມ ຫຼື ແປ້ນພິມ.',
        )}
      </Note>
      <UndoSample />
    </AppLayoutSection>
  );
}

/** Removes a row, and keeps the way back open while other messages wait. */
function UndoSample() {
  const { text } = useText();
  const undo = useUndoOffer();
  // The row exists only as this flag. True shows the empty text and disables the remove button, so
  // a second removal cannot start until the undo sets it back to false.
  const [removed, setRemoved] = useState(false);
  // Independent of the row: removing or restoring it leaves the favourite as it was.
  const [favorite, setFavorite] = useState(false);
  return (
    <>
      {removed ? (
        <Note m3Role="bodyLarge" testID="feedback-demo-removed">
          {text('列表为空', 'ລາຍການວ່າງ')}
        </Note>
      ) : (
        <FormList>
          <AppListItem title={text('可撤销的示例条目', 'ລາຍການທີ່ກູ້ຄືນໄດ້')} />
        </FormList>
      )}
      <DemoButton
        name="remove"
        title={text('移除并提供撤销', 'ລຶບ ແລະ ກູ້ຄືນ')}
        disabled={removed}
        onPress={() => {
          // The row goes at once, without waiting for the offer to end. If the undo is not taken
          // up, the flag stays true and the list stays empty.
          setRemoved(true);
          undo.offer(
            text('已移除示例条目', 'ລຶບລາຍການແລ້ວ'),
            () => setRemoved(false),
            'feedback-demo-remove',
          );
        }}
      />
      <Note>
        {text(
          '点击短消息可检查撤销机会是否仍保留；收藏结果直接体现在按钮中。',
          'ລອງຂໍ້ຄວາມສັ້ນ ແລ້ວກູ້ຄືນ. ສະຖານະບັນທຶກສະແດງໃນປຸ່ມ.',
        )}
      </Note>
      <View style={styles.favorite}>
        <FavoriteButton
          selected={favorite}
          onPress={() => setFavorite((before) => !before)}
          testID="feedback-demo-favorite"
        />
      </View>
    </>
  );
}

/**
 * Children of a column stretch across it by default; flex-start keeps the button at its own width.
 */
const styles = StyleSheet.create({ favorite: { alignItems: 'flex-start' } });
