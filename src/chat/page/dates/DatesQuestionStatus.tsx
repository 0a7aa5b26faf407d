import { formatShortDateTime } from '../../../core/i18n/formatDate';
import { twoDigits } from '../../../core/i18n/twoDigits';
import { DatesSourceSymbol } from '../../../ui/symbols/DatesSourceSymbol';
import type { DateChatAccess } from '../../api/dateChatAccess';
import { usePalettes } from '../../conversation/usePalettes';
import { wordsFor } from '../../conversation/words';
import { NoteCard } from './NoteCard';

/** What is left of the few questions that may be asked before a meet-up is confirmed. */
export function DatesQuestionStatus({ access, lao }: { access: DateChatAccess; lao: boolean }) {
  const { date } = usePalettes();
  const { text, lang } = wordsFor(lao);
  if (!access.qa) return null;

  const { remaining_messages: left, max_characters: longest, expires_at } = access.qa;
  const end = new Date(expires_at);
  const time = `${formatShortDateTime(end, lang)}:${twoDigits(end.getSeconds())}`;
  const reason = access.expired
    ? text('问答时间已结束', 'ໝົດເວລາຖາມຕອບແລ້ວ')
    : left === 0
      ? text('问答条数已用完', 'ໃຊ້ຈຳນວນຂໍ້ຄວາມຖາມຕອບຄົບແລ້ວ')
      : text('当前暂不可发送消息', 'ຕອນນີ້ບໍ່ສາມາດສົ່ງຂໍ້ຄວາມ');
  return (
    <NoteCard
      aria-live="polite"
      fill={date.questionStart}
      ink={date.questionAccent}
      glyph={
        <DatesSourceSymbol
          name="info"
          variant="outlined400"
          size={20}
          color={date.questionAccent}
        />
      }
      title={text(`简短问答 · 剩余 ${left} 条`, `ຖາມສັ້ນໆ · ເຫຼືອ ${left} ຂໍ້ຄວາມ`)}
      lines={[
        text(`每条最多 ${longest} 个字符`, `ແຕ່ລະຂໍ້ຄວາມບໍ່ເກີນ ${longest} ຕົວອັກສອນ`),
        text(`截止时间：${time}`, `ສິ້ນສຸດ: ${time}`),
        ...(access.text ? [] : [reason]),
      ]}
    />
  );
}
