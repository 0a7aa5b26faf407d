import type { TextPair } from '../../core/i18n/useText';

export const lessonCopy = {
  missing: ['此内容暂不可用', 'ເນື້ອຫານີ້ຍັງໃຊ້ບໍ່ໄດ້'],
  word: ['词汇', 'ຄຳສັບ'],
  sentence: ['句式', 'ປະໂຫຍກ'],
  dialogue: ['对话', 'ບົດສົນທະນາ'],
  expressions: ['相关词句', 'ຄຳສັບ ແລະ ປະໂຫຍກ'],
  sceneExpressions: ['场景表达', 'ສຳນວນ'],
  conversation: ['老挝语生活场景会话', 'ບົດສົນທະນາພາສາລາວ'],
  noDialogue: ['本主题提供场景表达，暂无完整角色对话。', 'ຫົວຂໍ້ນີ້ມີສຳນວນ ຍັງບໍ່ມີບົດສົນທະນາເຕັມ.'],
} satisfies Record<string, TextPair>;
