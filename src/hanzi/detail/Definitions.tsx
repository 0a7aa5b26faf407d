import Copy from 'lucide-react-native/icons/copy';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppButton } from '../../ui';
import type { HanziEntry } from '../data/hanziRecords';
import { HanziText } from '../views/HanziText';
import { detailCopy } from './detailCopy';
import type { EntryView } from './entryView';

interface DefinitionsProps {
  readonly entry: HanziEntry;
  readonly view: EntryView;
  readonly copied: boolean;
  readonly onCopy: () => void;
}

/** Radical and stroke count, the Lao meanings and the English ones. */
export function Definitions({ entry, view, copied, onCopy }: DefinitionsProps) {
  const { hanziDetail: palette, link } = useTheme().colors.semantic;
  const { pick } = useText();
  const { radical, strokeCount } = entry;
  const section = [styles.section, { borderColor: palette.divider }];
  return (
    <>
      <View style={styles.facts}>
        {radical ? <Fact name={pick(detailCopy.radical)} value={radical} /> : null}
        {strokeCount !== null && (
          <Fact name={pick(detailCopy.strokes)} value={strokeCount + pick(detailCopy.strokeUnit)} />
        )}
      </View>
      {view.meanings.length > 0 && (
        <View testID="hanzi-detail-meanings" style={[section, styles.withButton]}>
          <View style={styles.heading}>
            <HanziText role="heading" size={13} weight="600" color={palette.muted}>
              {pick(detailCopy.meanings)}
            </HanziText>
            <AppButton
              title={pick(copied ? detailCopy.copied : detailCopy.copy)}
              variant="ghost"
              size="small"
              leadingIcon={<Copy size={14} color={link} />}
              testID="hanzi-detail-copy"
              onPress={onCopy}
            />
          </View>
          {[...new Set(view.meanings)].map((meaning, index) => (
            <HanziText
              key={meaning}
              selectable
              {...(index === 0
                ? { size: 17, weight: '600', color: palette.heading }
                : { size: 13, color: palette.secondary })}
            >
              {meaning}
            </HanziText>
          ))}
        </View>
      )}
      {view.english.length > 0 && (
        <View testID="hanzi-detail-original-definitions" style={section}>
          <HanziText role="heading" size={13} weight="600" color={palette.muted}>
            {pick(detailCopy.english)}
          </HanziText>
          {[...new Set(view.english)].map((definition) => (
            <HanziText key={definition} selectable>
              {definition}
            </HanziText>
          ))}
        </View>
      )}
    </>
  );
}

function Fact({ name, value }: { readonly name: string; readonly value: string }) {
  const palette = useTheme().colors.semantic.hanziDetail;
  return (
    <View accessible style={styles.fact}>
      <HanziText color={palette.secondary}>{`${name}: `}</HanziText>
      <HanziText weight="600" color={palette.text}>
        {value}
      </HanziText>
    </View>
  );
}

const styles = StyleSheet.create({
  facts: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 28 },
  fact: { flexDirection: 'row', alignItems: 'baseline' },
  section: { gap: 4, paddingTop: 14, borderTopWidth: 1 },
  withButton: { gap: 0, paddingTop: 0 },
  heading: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
});
