import { StyleSheet, View } from 'react-native';
import { AppText } from '../../../design/typography/AppText';
import { AppPressable } from '../../../ui/pressable/AppPressable';
import { DatesSourceSymbol } from '../../../ui/symbols/DatesSourceSymbol';
import { usePalettes } from '../../conversation/usePalettes';
import { wordsFor } from '../../conversation/words';
import { NoteCard } from './NoteCard';

/** A cancelled date's conversation cannot be continued yet: as a note, or as its dead button. */
function DatesReconnectUnavailable({ lao, action }: { lao: boolean; action?: boolean }) {
  const { cancelled } = usePalettes();
  const { surface, noticeInk, reconnectAction } = cancelled;
  const { text } = wordsFor(lao);
  if (!action) {
    return (
      <NoteCard
        fill={surface}
        ink={noticeInk}
        glyph={<DatesSourceSymbol name="info" variant="outlined450" size={20} color={noticeInk} />}
        title={text('需要继续联系？', 'ຕ້ອງການຕິດຕໍ່ຕໍ່ບໍ?')}
        lines={[
          text(
            '继续聊天请求暂未开放；另开普通聊天需要双方同意。',
            'ການຂໍສົນທະນາຕໍ່ຍັງບໍ່ເປີດໃຊ້; ການເປີດສົນທະນາທົ່ວໄປຕ້ອງໃຫ້ທັງສອງຝ່າຍຕົກລົງ.',
          ),
        ]}
      />
    );
  }
  const label = text('请求继续聊天 · 暂未开放', 'ຂໍສົນທະນາຕໍ່ · ຍັງບໍ່ເປີດໃຊ້');
  return (
    <AppPressable
      role="button"
      disabled
      aria-disabled
      aria-label={label}
      style={[
        styles.box,
        styles.action,
        { backgroundColor: surface, borderColor: reconnectAction },
      ]}
    >
      <AppText m3Role="labelLarge" center style={{ color: reconnectAction }}>
        {label}
      </AppText>
    </AppPressable>
  );
}

/** Under the last message. */
export function CancelledNotes({ lao }: { lao: boolean }) {
  const { surface, noticeInk } = usePalettes().cancelled;
  const { text } = wordsFor(lao);
  return (
    <>
      <NoteCard
        fill={surface}
        ink={noticeInk}
        glyph={
          <DatesSourceSymbol
            name="event_busy"
            variant="cancelledNotice"
            size={20}
            color={noticeInk}
          />
        }
        title={text('约会已取消', 'ນັດພົບຖືກຍົກເລີກແລ້ວ')}
        lines={[
          text('旧会话保留供双方查看，不能发送新消息。', 'ການສົນທະນາເກົ່າຍັງເບິ່ງໄດ້ ແຕ່ສົ່ງຂໍ້ຄວາມໃໝ່ບໍ່ໄດ້.'),
        ]}
      />
      <DatesReconnectUnavailable lao={lao} />
    </>
  );
}

/** In place of the composer. */
export function CancelledFooter({ lao }: { lao: boolean }) {
  const { badgeSurface, noticeInk } = usePalettes().cancelled;
  const status = wordsFor(lao).text('已取消 · 无法发送', 'ຍົກເລີກແລ້ວ · ສົ່ງບໍ່ໄດ້');
  return (
    <>
      <DatesReconnectUnavailable lao={lao} action />
      <View accessible aria-label={status} style={[styles.box, { backgroundColor: badgeSurface }]}>
        <AppText variant="bodySmall" isLao={lao} center style={{ color: noticeInk }}>
          {status}
        </AppText>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  box: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 12, borderRadius: 14 },
  action: { minHeight: 52, borderWidth: 1 },
});
