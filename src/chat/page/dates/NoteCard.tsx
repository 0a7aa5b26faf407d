import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { AppText } from '../../../design/typography/AppText';
import { hasLao } from '../../../design/typography/scripts';
import { usePalettes } from '../../conversation/usePalettes';

interface NoteCardProps extends Pick<ViewProps, 'aria-live' | 'testID'> {
  readonly glyph: ReactNode;
  readonly title: string;
  readonly lines: readonly string[];
  readonly fill: string;
  readonly ink: string;
}

/** A glyph beside a bold title, and further lines in line with the title. */
export function NoteCard({ glyph, title, lines, fill, ink, ...view }: NoteCardProps) {
  const { chat, cancelled } = usePalettes();
  return (
    <View
      {...view}
      style={[styles.card, { backgroundColor: fill, boxShadow: `0 1px 4px ${cancelled.shadow}` }]}
    >
      {glyph}
      <View style={styles.lines}>
        <AppText m3Role="titleSmall" bold style={{ color: ink }}>
          {title}
        </AppText>
        {lines.map((line) => (
          <AppText
            key={line}
            variant="caption"
            isLao={hasLao(line)}
            style={{ color: chat.slate600 }}
          >
            {line}
          </AppText>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'flex-start', gap: 10, padding: 14, borderRadius: 16 },
  lines: { flex: 1, gap: 2 },
});
