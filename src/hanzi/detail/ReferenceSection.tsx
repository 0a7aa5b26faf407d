import BookOpen from 'lucide-react-native/icons/book-open';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable } from '../../ui';
import type { HanziEntry } from '../data/hanziRecords';
import { HanziText } from '../views/HanziText';
import { detailCopy } from './detailCopy';
import { codePointLabel } from './entryView';
import { ReferenceDetails } from './ReferenceDetails';

interface ReferenceSectionProps {
  readonly entry: HanziEntry;
  readonly open: boolean;
  readonly onToggle: () => void;
}

export function ReferenceSection({ entry, open, onToggle }: ReferenceSectionProps) {
  const palette = useTheme().colors.semantic.hanziDetail;
  const { pick } = useText();
  const Chevron = open ? ChevronUp : ChevronDown;
  return (
    <View style={[styles.section, { borderColor: palette.divider }]}>
      <AppPressable
        role="button"
        aria-expanded={open}
        testID="hanzi-detail-references-toggle"
        style={styles.toggle}
        onPress={onToggle}
      >
        <BookOpen size={18} color={palette.secondary} />
        <HanziText color={palette.secondary} style={styles.title}>
          {pick(detailCopy.references)}
        </HanziText>
        <Chevron size={18} color={palette.secondary} />
      </AppPressable>
      {open && (
        <View testID="hanzi-detail-references" style={styles.content}>
          {entry.traditionalCharacter ? (
            <HanziText>{`${pick(detailCopy.traditional)}: ${entry.traditionalCharacter}`}</HanziText>
          ) : null}
          <HanziText>{`Unicode: ${codePointLabel(entry.character)}`}</HanziText>
          {entry.references?.map((reference) => (
            <ReferenceDetails
              key={reference.id}
              reference={reference}
              compact
              showReadings={false}
              showDefinitions={false}
            />
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { borderTopWidth: 1 },
  toggle: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  content: { gap: 8 },
});
