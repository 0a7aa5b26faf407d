// Explanations written by hand, each in both directions.
import type { WordExplanationResult } from '../../../src/explanation/words/explanationRecords';
import { otherLanguage } from '../content/materials';
import type { Learnable } from '../people';

/**
 * The id and the bookmark are left out because they belong to one account's copy, which is made
 * when the explanation is added to a job.
 */
export type Explained = Omit<WordExplanationResult, 'id' | 'bookmarkId'>;

/**
 * A block has a line for each language: text | its pieces as word/reading/meaning | another way to
 * say it | a note on its use, written in the other language | an answer to it.
 */
const BLOCKS = `
好久不见，最近忙吗？ | 好久/hǎojiǔ/ດົນນານ 不见/bújiàn/ບໍ່ໄດ້ພົບ 最近/zuìjìn/ໄລຍະນີ້ 忙/máng/ຫຍຸ້ງ 吗/ma/ບໍ | 很久没见了 | ໃຊ້ທັກທາຍໝູ່ທີ່ບໍ່ໄດ້ພົບກັນດົນ. | 还好，你呢？
ບໍ່ໄດ້ພົບກັນດົນແລ້ວ ໄລຍະນີ້ຫຍຸ້ງບໍ? | ບໍ່ໄດ້ພົບກັນ/bo-dai-phop-kan/没见面 ດົນແລ້ວ/don-laew/很久了 ໄລຍະນີ້/lai-nya-ni/最近 ຫຍຸ້ງບໍ/nyung-bo/忙吗 | ດົນແລ້ວບໍ່ເຫັນກັນ | 句末的 ບໍ 表示疑问，相当于“吗”。 | ກໍດີຢູ່, ເຈົ້າເດ?

好久不见 | 好久/hǎojiǔ/ດົນນານ 不/bú/ບໍ່ 见/jiàn/ພົບ | 很久没见面了 | 不 ອ່ານເປັນສຽງທີສອງ ເມື່ອຢູ່ໜ້າສຽງທີສີ່. | 是啊，很想你！
ບໍ່ໄດ້ພົບກັນດົນແລ້ວ | ບໍ່ໄດ້/bo-dai/没有 ພົບກັນ/phop-kan/见面 ດົນ/don/久 ແລ້ວ/laew/了 | ດົນແລ້ວບໍ່ເຫັນກັນ | 老朋友重逢时的问候，表示时间的 ດົນ 放在动词后面。 | ແມ່ນແລ້ວ, ຄິດຮອດຫຼາຍ!

你吃饭了吗？ | 你/nǐ/ເຈົ້າ 吃饭/chīfàn/ກິນເຂົ້າ 了/le/ແລ້ວ 吗/ma/ບໍ | 吃过了吗？ | ເປັນຄຳທັກທາຍ ບໍ່ແມ່ນຄຳຊວນສະເໝີໄປ. | 吃了，谢谢。
ເຈົ້າກິນເຂົ້າແລ້ວບໍ? | ເຈົ້າ/chao/你 ກິນເຂົ້າ/kin-khao/吃饭 ແລ້ວ/laew/了 ບໍ/bo/吗 | ກິນເຂົ້າຫຼືຍັງ? | 和中文一样，常当作问候。 | ກິນແລ້ວ, ຂອບໃຈ.

这个多少钱？ | 这个/zhège/ອັນນີ້ 多少/duōshao/ເທົ່າໃດ 钱/qián/ເງິນ | 这个怎么卖？ | ໃຊ້ຖາມລາຄາໄດ້ທຸກບ່ອນ. | 两万基普。
ອັນນີ້ລາຄາເທົ່າໃດ? | ອັນນີ້/an-ni/这个 ລາຄາ/la-kha/价格 ເທົ່າໃດ/thao-dai/多少 | ອັນນີ້ຈັກກີບ? | 在市场上常省略 ລາຄາ。 | ຊາວພັນກີບ.

没关系 | 没/méi/ບໍ່ມີ 关系/guānxi/ຄວາມກ່ຽວຂ້ອງ | 不要紧 | ໃຊ້ຕອບຄຳຂໍໂທດ. | 谢谢你。
ບໍ່ເປັນຫຍັງ | ບໍ່/bo/不 ເປັນ/pen/是 ຫຍັງ/nyang/什么 | ບໍ່ມີບັນຫາ | 回应道歉和感谢都可以用。 | ຂອບໃຈເດີ.

非常好吃 | 非常/fēicháng/ຫຼາຍ 好吃/hǎochī/ແຊບ | 真香 | ສຳລັບເຄື່ອງດື່ມ ໃຫ້ໃຊ້ 好喝. | 那就多吃点！
ແຊບຫຼາຍ | ແຊບ/saep/好吃 ຫຼາຍ/lai/很 | ແຊບອີ່ຫຼີ | 程度词 ຫຼາຍ 放在形容词后面。 | ຄັນຊັ້ນກິນຕື່ມເດີ!

请不要放辣椒 | 请/qǐng/ກະລຸນາ 不要/búyào/ຢ່າ 放/fàng/ໃສ່ 辣椒/làjiāo/ໝາກເຜັດ | 不要辣 | ເວົ້າຕອນສັ່ງອາຫານ. | 好的，不放。
ກະລຸນາຢ່າໃສ່ໝາກເຜັດ | ກະລຸນາ/ka-lu-na/请 ຢ່າ/ya/不要 ໃສ່/sai/放 ໝາກເຜັດ/mak-phet/辣椒 | ບໍ່ເອົາເຜັດ | 点青木瓜沙拉时很有用。 | ໄດ້, ບໍ່ໃສ່.

火车站在哪里？ | 火车站/huǒchēzhàn/ສະຖານີລົດໄຟ 在/zài/ຢູ່ 哪里/nǎlǐ/ໃສ | 火车站怎么走？ | ເລີ່ມດ້ວຍ 请问 ຈະສຸພາບກວ່າ. | 一直往前走。
ສະຖານີລົດໄຟຢູ່ໃສ? | ສະຖານີ/sa-tha-ni/车站 ລົດໄຟ/lot-fai/火车 ຢູ່/yu/在 ໃສ/sai/哪里 | ໄປສະຖານີລົດໄຟທາງໃດ? | 修饰语在后：先说“车站”，再说“火车”。 | ໄປຊື່ໆ.

慢慢来 | 慢慢/mànmàn/ຄ່ອຍໆ 来/lái/ມາ | 别着急 | ໃຊ້ໃຫ້ກຳລັງໃຈຄົນທີ່ກຳລັງຮຽນ. | 好，我再试试。
ຄ່ອຍໆໄປ | ຄ່ອຍໆ/khoi-khoi/慢慢 ໄປ/pai/去 | ບໍ່ຕ້ອງຟ້າວ | 符号 ໆ 表示把前一个词再读一遍。 | ໄດ້, ຂ້ອຍຈະລອງອີກ.

新年快乐 | 新年/xīnnián/ປີໃໝ່ 快乐/kuàilè/ມີຄວາມສຸກ | 新年好 | ໃຊ້ໄດ້ທັງປີໃໝ່ສາກົນ ແລະ ບຸນກຸດຈີນ. | 祝你好运！
ສະບາຍດີປີໃໝ່ | ສະບາຍດີ/sa-bai-di/你好 ປີ/pi/年 ໃໝ່/mai/新 | ໂຊກດີປີໃໝ່ | 老挝新年在四月，人们互相泼水祝福。 | ຂໍໃຫ້ໂຊກດີ!

我想你 | 我/wǒ/ຂ້ອຍ 想/xiǎng/ຄິດຮອດ 你/nǐ/ເຈົ້າ | 我想念你 | 想 ທີ່ຢູ່ໜ້າຄຳກິລິຍາ ແປວ່າ ຢາກ. | 我也是。
ຂ້ອຍຄິດຮອດເຈົ້າ | ຂ້ອຍ/khoi/我 ຄິດຮອດ/khit-hot/想念 ເຈົ້າ/chao/你 | ຄິດຮອດເດີ | ຄິດຮອດ 的字面意思是“想到”。 | ຂ້ອຍກໍຄືກັນ.`;

/**
 * Called twice for each block with the two lines swapped: own is the line in the language being
 * explained, other the line in the language it is explained in.
 */
function explain(sourceLanguage: Learnable, own: string[], other: string[]): Explained {
  // Positions follow the order of the line's fields. The skipped third one is the other way to say
  // it, which is taken from the other line. The note comes from own, since it is already written
  // in the reader's language.
  const [source = '', pieces = '', , note = '', answer] = own;
  const [translation = '', , alternative = '', , translatedAnswer] = other;
  // Spaces part the pieces and slashes part their fields, so neither may occur inside a word,
  // reading or meaning. 好久/hǎojiǔ/ດົນນານ gives the text, its pronunciation and its meaning; a
  // reading of several syllables is joined by hyphens.
  const segments = pieces.split(' ').map((piece) => {
    const [text = '', pronunciation = '', meaning = ''] = piece.split('/');
    return { text, pronunciation, meaning };
  });
  // The whole pronunciation is put together from the pieces, so it needs no field in the block.
  // Each example is a short exchange in which the text is A's line and the answer is B's.
  return {
    source,
    sourceLanguage,
    targetLanguage: otherLanguage(sourceLanguage),
    translation,
    alternative,
    pronunciation: segments.map(({ pronunciation }) => pronunciation).join(' '),
    segments,
    usage: [note],
    exampleSource: `A: ${source}\nB: ${answer}`,
    exampleTranslation: `A: ${translation}\nB: ${translatedAnswer}`,
  };
}

/**
 * Trimming removes the line break that opens the template; otherwise the first block would begin
 * with an empty line and its texts would shift. Entries alternate between Chinese and Lao in block
 * order, so skipping the first four skips two whole blocks. Lookups compare a text in standard
 * spelling with source exactly, so a new block's Lao text must be in that spelling to be found.
 */
export const EXPLAINED: readonly Explained[] = BLOCKS.trim()
  .split('\n\n')
  .flatMap((block) => {
    // The separator includes its spaces. The first line of a block is taken as Chinese and the
    // second as Lao, so their order may not be swapped.
    const [zh = [], lo = []] = block.split('\n').map((line) => line.split(' | '));
    return [explain('zh', zh, lo), explain('lo', lo, zh)];
  });
