import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { DecompositionLevel } from './decompositionTree';

export const decompositionLevelCopy: Record<LanguageCode, Record<DecompositionLevel, string>> = {
  zh: {
    lo_sentence: '句子拆解',
    lo_word: '单词拆解',
    lo_syllable: '音节拆解',
    lo_letter: '字母详情',
  },
  lo: {
    lo_sentence: 'ແຍກປະໂຫຍກ',
    lo_word: 'ແຍກຄຳສັບ',
    lo_syllable: 'ແຍກພະຍາງ',
    lo_letter: 'ລາຍລະອຽດຕົວອັກສອນ',
  },
};

const zh = {
  title: '内容拆解',
  failed: '拆解内容加载失败或当前不可访问',
  reloadDaily: '刷新每日一句',
  close: '关闭拆解抽屉',
  back: '返回上一层',
  wholeSentence: '整句',
  parts: '组成部分',
  partsHint: '轻点听发音，点「拆解」继续',
  noParts: '暂未提供拆解内容',
  letterReached: '已拆解到字母',
  dottedCircle: '虚线圆圈仅帮助显示组合符号，不参与拼写。',
  noText: '内容不可用',
  noContent: '内容不可用',
  listen: '听发音',
  open: '拆解',
  openLetter: '查看',
  openSpoken: '继续拆解',
  openLetterSpoken: '查看字母',
};

const lo: typeof zh = {
  title: 'ແຍກອົງປະກອບ',
  failed: 'ໂຫຼດບໍ່ສຳເລັດ ຫຼື ເນື້ອຫາໃຊ້ບໍ່ໄດ້',
  reloadDaily: 'ໂຫຼດປະໂຫຍກປະຈຳວັນໃໝ່',
  close: 'ປິດການແຍກ',
  back: 'ກັບຄືນ',
  wholeSentence: 'ປະໂຫຍກ',
  parts: 'ສ່ວນປະກອບ',
  partsHint: 'ແຕະເພື່ອຟັງ · ກົດແຍກເພື່ອເບິ່ງຕໍ່',
  noParts: 'ຍັງບໍ່ມີຂໍ້ມູນການແຍກ',
  letterReached: 'ເຖິງລະດັບຕົວອັກສອນແລ້ວ',
  dottedCircle: 'ວົງມົນຈຸດຊ່ວຍສະແດງຮູບ ບໍ່ແມ່ນສ່ວນຂອງຄຳ',
  noText: 'ໃຊ້ບໍ່ໄດ້',
  noContent: 'ເນື້ອຫາໃຊ້ບໍ່ໄດ້',
  listen: 'ຟັງສຽງ',
  open: 'ເບິ່ງ',
  openLetter: 'ເບິ່ງ',
  openSpoken: 'ແຍກອົງປະກອບ',
  openLetterSpoken: 'ແຍກອົງປະກອບ',
};

export const decompositionCopy = { zh, lo };
