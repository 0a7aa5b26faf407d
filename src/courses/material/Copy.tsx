import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppPressable } from '../../ui';
import { LessonText } from './LessonText';
import { materialCopy } from './lessonLabels';

const LONGEST_UNFOLDED = 65;

interface CopyProps {
  readonly children: string;
  /** A long text starts folded. */
  readonly compact?: boolean | undefined;
  readonly small?: boolean | undefined;
}

/** The prose of a lesson. */
export function Copy({ children, compact = false, small = false }: CopyProps) {
  const [expanded, setExpanded] = useState(false);
  const folds = compact && children.length > LONGEST_UNFOLDED;
  return (
    <View>
      <LessonText
        variant={small ? 'bodySmall' : 'body'}
        colorVariant="secondary"
        numberOfLines={folds && !expanded ? 3 : undefined}
        style={small ? styles.small : styles.plain}
      >
        {children}
      </LessonText>
      {folds && (
        <AppPressable
          role="button"
          aria-expanded={expanded}
          onPress={() => setExpanded(!expanded)}
          style={styles.toggle}
        >
          <LessonText variant="caption" colorVariant="accent" medium>
            {expanded ? materialCopy.collapse : materialCopy.expand}
          </LessonText>
        </AppPressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  small: { lineHeight: 20 },
  plain: { lineHeight: 23 },
  toggle: { minHeight: 44, justifyContent: 'center' },
});
