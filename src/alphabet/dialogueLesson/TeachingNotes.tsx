import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { LessonPicture } from '../../courses/material/LessonPicture';
import type { LessonDocument } from '../../learning/content/lessonRecords';
import { DialogueText } from '../player/DialogueText';

export const TeachingNotes = memo(function TeachingNotes(props: {
  readonly document: LessonDocument;
}) {
  return props.document.sections.flatMap((section) =>
    section.items
      .filter((item) => item.type === 'text')
      .map((item) => (
        <View key={item.instanceId ?? `${section.position}:${item.position}`} style={styles.note}>
          {item.body ? <DialogueText>{item.body}</DialogueText> : null}
          <LessonPicture item={item} />
        </View>
      )),
  );
});

const styles = StyleSheet.create({ note: { gap: 12 } });
