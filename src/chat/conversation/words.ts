import { type TextPair, textsFor } from '../../core/i18n/useText';
import { chatCopy } from '../common/chatCopy';

export type CopyName = keyof typeof chatCopy.zh;

/** A text of the chat in both languages, for a store that does not know which one is shown. */
export const copyPair = (name: CopyName): TextPair => [chatCopy.zh[name], chatCopy.lo[name]];

const wordsIn = (lang: 'zh' | 'lo') => ({ ...textsFor(lang), lang, copy: chatCopy[lang] });
const WORDS = { zh: wordsIn('zh'), lo: wordsIn('lo') };

export const wordsFor = (lao: boolean) => (lao ? WORDS.lo : WORDS.zh);

/** On every button that repeats a send whose answer was lost. */
export const CONFIRM_OUTCOME: TextPair = ['确认发送结果', 'ຢືນຢັນຜົນການສົ່ງ'];
export const VOICE_MESSAGE: TextPair = ['语音消息', 'ຂໍ້ຄວາມສຽງ'];
export const PLACE: TextPair = ['位置', 'ສະຖານທີ່'];
export const MYSELF: TextPair = ['我', 'ຂ້ອຍ'];
export const DATE_CHAT: TextPair = ['约会聊天', 'ສົນທະນານັດ'];
