import type { TextPair } from '../../core/i18n/useText';
import type { ChatMessage } from '../api/records';
import { PLACE, VOICE_MESSAGE, wordsFor } from '../conversation/words';

/** Of a kind or a form that only newer versions of the app know. */
export const UNSHOWABLE: TextPair = ['当前版本无法显示这条消息', 'ເວີຊັນນີ້ສະແດງຂໍ້ຄວາມນີ້ບໍ່ໄດ້'];

/** What a message says, where it is not drawn. */
export function messageWords({ text, type, location }: ChatMessage, lao: boolean): string {
  const { pick, copy } = wordsFor(lao);
  if (text) return text;
  if (type === 'voice') return pick(VOICE_MESSAGE);
  if (type === 'location') return location?.place_name || pick(PLACE);
  return type === 'image' ? copy.image : pick(UNSHOWABLE);
}
