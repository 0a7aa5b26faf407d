import BookOpen from 'lucide-react-native/icons/book-open';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import MessageSquareText from 'lucide-react-native/icons/message-square-text';
import Mic from 'lucide-react-native/icons/mic';
import SpellCheck from 'lucide-react-native/icons/spell-check';
import { View } from 'react-native';
import { useNameLines } from '../../design/typography/useNameLines';
import { AppPressable, AppText } from '../../ui';
import type { AvailableWorkbook } from '../api/reviewRecords';
import { Copy } from '../frame/controls';
import { styles } from '../frame/styles';
import { useView } from '../frame/useView';

const TILES = {
  lo_word: [Mic, 'word'],
  lo_sentence: [MessageSquareText, 'phrase'],
  lo_letter: [SpellCheck, 'sentence'],
  firstLetters: [BookOpen, 'letter'],
} as const;

export function WorkbookRow({ book, index }: { book: AvailableWorkbook; index: number }) {
  const { copy, reviewCopy, colors, palette, navigation } = useView();
  const titleLines = useNameLines();
  const { content_type: type, covered_count: covered } = book;
  const [Icon, tone] = TILES[type === 'lo_letter' && index === 0 ? 'firstLetters' : type];
  return (
    <AppPressable
      accessibilityRole="button"
      accessibilityLabel={book.title}
      onPress={() => navigation.navigate('ReadingWorkbook', { workbookId: book.id })}
      style={[styles.book, { backgroundColor: colors.surface, borderColor: palette.outline }]}
    >
      <View style={[styles.bookIcon, { backgroundColor: palette[`${tone}Surface`] }]}>
        <Icon size={24} color={palette[`${tone}Icon`]} />
      </View>
      <View style={styles.bookCopy}>
        <AppText variant="h4" numberOfLines={titleLines} style={{ color: palette.ink }}>
          {book.title}
        </AppText>
        <Copy variant="caption" color={palette.muted}>
          {`${copy[type]} · ${copy.available} ${book.available_count} · `}
          <Copy variant="caption" color={covered > 0 ? palette.primary : palette.muted}>
            {`${copy.covered} ${covered}`}
          </Copy>
        </Copy>
        <Copy variant="caption" color={palette.muted}>
          {`${reviewCopy.due} ${book.due_count} · ${reviewCopy.weak} ${book.weak_count}`}
        </Copy>
      </View>
      <ChevronRight size={18} color={colors.semantic.ui.chevron} />
    </AppPressable>
  );
}
