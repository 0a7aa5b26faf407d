import { AlphabetLessonReader } from './AlphabetLessonReader';
import type { LessonReaderProps } from './readerProps';
import { StandardLessonReader } from './StandardLessonReader';

export function LessonReader(props: LessonReaderProps) {
  const isAlphabet = props.lesson.presentationKind === 'alphabet_reading';
  return isAlphabet ? <AlphabetLessonReader {...props} /> : <StandardLessonReader {...props} />;
}
