import type { ReactNode } from 'react';
import type { TextPair } from '../../core/i18n/useText';
import type { LessonDocument } from '../../learning/content/lessonRecords';
import type { DialoguePlayProps, PlayProps } from '../material/playProps';
import type { ReaderProgressHandle } from '../progress/readingPlace';

export interface LessonReaderProps extends PlayProps, DialoguePlayProps {
  readonly lesson: LessonDocument;
  readonly courseId?: string | undefined;
  readonly onBack: () => void;
  readonly onReturnToDirectory?: (() => void) | undefined;
  /** Only the alphabet reader offers it. */
  readonly onRefresh?: (() => void) | undefined;
  readonly progress?: ReaderProgressHandle | undefined;
  readonly completionFooter?: ReactNode;
}

export const readerCopy = {
  title: ['课时学习', 'ຮຽນບົດຮຽນ'],
  back: ['返回', 'ກັບຄືນ'],
  sections: ['小节目录', 'ສາລະບານ'],
  untitled: ['课时内容', 'ເນື້ອຫາບົດຮຽນ'],
  untitledShort: ['课时内容', 'ບົດຮຽນ'],
  empty: ['本课暂无内容', 'ບົດຮຽນນີ້ຍັງບໍ່ມີເນື້ອຫາ'],
  nextSection: ['下一小节', 'ຫົວຂໍ້ຕໍ່ໄປ'],
  toCourse: ['返回课程目录', 'ກັບໄປສາລະບານ'],
  closeSheet: ['关闭目录', 'ປິດສາລະບານ'],
  close: ['关闭', 'ປິດ'],
  alphabet: ['老挝语字母', 'ອັກສອນລາວ'],
  course: ['课程目录', 'ສາລະບານ'],
  recognition: ['认识字形，听音跟读', 'ຟັງແລະອ່ານຕາມ'],
  reading: ['先认读字母，再读出完整音节', 'ອ່ານພະຍາງ'],
} satisfies Record<string, TextPair>;
