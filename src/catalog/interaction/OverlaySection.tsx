/*
 * Offers a draggable sheet and an information dialog, and shows whether reduced motion is on. It
 * keeps no state about what is open: a button asks the parent through `show`, and the answer comes
 * back as `shown`. Closing takes the same path with undefined.
 */
import { useRef } from 'react';
import type { View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { usePlaybackMotion } from '../../design/playback';
import { AppButton, AppLayoutSection, AppText } from '../../ui';
import { BottomSheet, ConfirmDialog } from '../../ui/feedback';
import { Note } from '../common/Note';

interface OverlaySectionProps {
  /**
   * Undefined also while the page shows an overlay that does not belong to this section.
   */
  shown: 'sheet' | 'dialog' | undefined;
  /**
   * Opens with a name and closes with undefined.
   */
  show: (overlay: 'sheet' | 'dialog' | undefined) => void;
}

export function OverlaySection({ shown, show }: OverlaySectionProps) {
  const { text } = useText();
  // Used for the status line alone. Neither the sheet nor the dialog is told about it from here.
  const isCalm = usePlaybackMotion();
  // Each overlay returns the focus to the button that opened it, so each button needs a ref of its
  // own.
  const sheetButton = useRef<View>(null);
  const dialogButton = useRef<View>(null);
  // Serves every way out. The dialog only informs, so confirming it and cancelling it come to the
  // same: the parent clears its state and the overlay is no longer shown.
  const close = () => show(undefined);
  return (
    <AppLayoutSection title={text('弹层与系统动态效果', 'ກ່ອງ ແລະ ການເຄື່ອນໄຫວ')}>
      <AppText testID="interaction-motion-preference">
        {isCalm
          ? text('系统减少动态效果：已开启', 'ລະບົບຫຼຸດການເຄື່ອນໄຫວ: ເປີດ')
          : text('系统减少动态效果：未开启', 'ລະບົບຫຼຸດການເຄື່ອນໄຫວ: ປິດ')}
      </AppText>
      <AppButton
        ref={sheetButton}
        variant="secondary"
        title={text('打开可拖动抽屉', 'ເປີດລິ້ນຊັກທີ່ລາກໄດ້')}
        testID="interaction-sheet-open"
        onPress={() => show('sheet')}
      />
      <AppButton
        ref={dialogButton}
        variant="secondary"
        title={text('打开说明弹窗', 'ເປີດກ່ອງຄຳອະທິບາຍ')}
        testID="interaction-dialog-open"
        onPress={() => show('dialog')}
      />
      <Note m3Role="bodyLarge">
        {text(
          '减少动态效果时直接显示或隐藏弹层；主动拖动仍跟随手指。普通点击不添加额外振动或音效。',
          'ເມື່ອຫຼຸດການເຄື່ອນໄຫວ ກ່ອງສະແດງທັນທີ; ການລາກຍັງຕາມນິ້ວ. ບໍ່ເພີ່ມການສັ່ນ ຫຼື ສຽງໃນການແຕະທຳມະດາ.',
        )}
      </Note>
      <BottomSheet
        visible={shown === 'sheet'}
        title={text('拖动抽屉', 'ລາກລິ້ນຊັກ')}
        testID="interaction-sheet"
        returnFocusRef={sheetButton}
        onClose={close}
      >
        <AppText>
          {text(
            '拖动标题区域，少量下移后松开会恢复；明显下拉后松开会关闭。也可点击关闭、遮罩或使用系统返回。',
            'ລາກຫົວຂໍ້ລົງເລັກນ້ອຍ ແລ້ວປ່ອຍເພື່ອຄືນທີ່ເກົ່າ; ລາກລົງຫຼາຍເພື່ອປິດ. ສາມາດແຕະປິດ ຫຼື ກັບຄືນ.',
          )}
        </AppText>
      </BottomSheet>
      <ConfirmDialog
        open={shown === 'dialog'}
        kind="information"
        title={text('弹窗动效说明', 'ຄຳອະທິບາຍການເຄື່ອນໄຫວ')}
        description={text(
          '此弹窗用于体验显示、关闭和焦点恢复，不执行示例操作。减少动态效果开启时，弹窗直接显示或隐藏。',
          'ກ່ອງນີ້ໃຊ້ລອງການເປີດ, ປິດ ແລະ ການຄືນຈຸດສົນໃຈ. ເມື່ອຫຼຸດການເຄື່ອນໄຫວ ກ່ອງຈະສະແດງ ຫຼື ເຊື່ອງທັນທີ.',
        )}
        testID="interaction-dialog"
        returnFocusRef={dialogButton}
        onConfirm={close}
        onCancel={close}
      />
    </AppLayoutSection>
  );
}
