// What the pages of a sentence lesson are put together from.
import Check from 'lucide-react-native/icons/check';
import type Flag from 'lucide-react-native/icons/flag';
import X from 'lucide-react-native/icons/x';
import { Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { ContentItem, LessonSection } from '../../learning/content/lessonRecords';
import { AppPressable } from '../../ui';
import { LessonButton, type LessonButtonProps } from '../material/LessonButton';
import { LessonPicture } from '../material/LessonPicture';
import { LessonText, type LessonTextProps, type Wording } from '../material/LessonText';
import { Panel, type PanelProps } from '../material/Panel';
import { hasSound, type PlayProps, pronouncing, stateOf } from '../material/playProps';
import { sentenceCopy } from './sentenceLessonModel';
import { sentenceTexts } from './sentenceTexts';

export const useSentenceColors = () => useTheme().colors.semantic.sentenceCourse;

/** An authored text shows only its lines in the interface language. */
export function Authored({ children, ...rest }: LessonTextProps) {
  const { lang } = useI18n();
  const { ink } = useSentenceColors();
  return (
    <LessonText color={ink} {...rest}>
      {typeof children === 'string' ? sentenceCopy(children, lang) : children}
    </LessonText>
  );
}

export function Aside(props: LessonTextProps) {
  return <LessonText variant="bodySmall" color={useSentenceColors().muted} {...props} />;
}

export function Card(props: PanelProps) {
  return <Panel outline={useSentenceColors().outline} {...props} />;
}

interface HeadingProps {
  readonly icon?: typeof Flag;
  readonly children: Wording | null | undefined;
}

/** Draws nothing for a section without a title. */
export function Heading({ icon: Icon, children }: HeadingProps) {
  const { primary } = useSentenceColors();
  if (!children) return null;
  return (
    <View style={sentenceLayout.row}>
      {Icon && <Icon size={18} color={primary} />}
      <Authored bold variant="h3" role="heading" style={sentenceLayout.rest}>
        {children}
      </Authored>
    </View>
  );
}

export function GreenButton(props: LessonButtonProps) {
  const { primary, onPrimary } = useSentenceColors();
  return <LessonButton fill={[primary, onPrimary]} {...props} />;
}

export function TextBlocks({ section }: { readonly section: LessonSection }) {
  return section.items.map(
    (item) =>
      item.type === 'text' && (
        <Fragment key={item.instanceId ?? item.position}>
          {item.body ? <Authored style={styles.prose}>{item.body}</Authored> : null}
          <LessonPicture item={item} />
        </Fragment>
      ),
  );
}

interface SoundProps {
  readonly item: ContentItem;
  readonly play: PlayProps;
}

export function SoundButton({ item: { material, entityId }, play }: SoundProps) {
  const { sound, onSound } = useSentenceColors();
  const { isLao } = useText();
  if (!material) return null;
  const state = hasSound(material) ? stateOf(play, entityId) : 'unavailable';
  return (
    <View>
      <LessonButton
        shape="circle"
        title={sentenceTexts.play}
        fill={[sound, onSound]}
        playback={pronouncing(state, isLao, material.display)}
        disabled={state === 'unavailable'}
        loading={state === 'loading'}
        onPress={() => play.onPlay(material, entityId)}
      />
    </View>
  );
}

export function SentenceWords({ item: { material } }: { readonly item: ContentItem }) {
  const { ink } = useSentenceColors();
  if (!material) return <Aside>{sentenceTexts.missing}</Aside>;
  return (
    <View style={sentenceLayout.rest}>
      <LessonText bold variant="h3" color={ink}>
        {material.display}
      </LessonText>
      {material.romanization ? <Aside>{material.romanization}</Aside> : null}
      {!hasSound(material) && <Aside>{sentenceTexts.noSound}</Aside>}
    </View>
  );
}

export function SoundRows({ items, play }: { items: readonly ContentItem[]; play: PlayProps }) {
  return items.map((item) => (
    <View key={item.instanceId ?? item.position} style={sentenceLayout.row}>
      <SentenceWords item={item} />
      <SoundButton item={item} play={play} />
    </View>
  ));
}

export function LargeSound({ item, play }: SoundProps) {
  const { ink, primary, primaryContainer } = useSentenceColors();
  const { material } = item;
  if (!material) return <Aside center>{sentenceTexts.missing}</Aside>;
  return (
    <View style={sentenceLayout.centred}>
      <LessonText center bold variant="h1" color={ink}>
        {material.display}
      </LessonText>
      {material.romanization ? (
        <View style={[sentenceLayout.pill, { backgroundColor: primaryContainer }]}>
          <LessonText center color={primary}>
            {material.romanization}
          </LessonText>
        </View>
      ) : null}
      <SoundButton item={item} play={play} />
      <Aside center>{sentenceTexts.tapToHear}</Aside>
      {!hasSound(material) && <Aside center>{sentenceTexts.noSound}</Aside>}
    </View>
  );
}

interface ChoiceProps {
  readonly label: string;
  readonly selected: boolean;
  /** The selection has turned out wrong. */
  readonly wrong?: boolean;
  readonly disabled: boolean;
  readonly onSelect: () => void;
  readonly testID: string;
  readonly children: ReactNode;
  /** A control beside the choice, which stays usable when the choice is locked. */
  readonly beside?: ReactNode;
}

export function Choice({
  label,
  selected,
  wrong = false,
  disabled,
  onSelect,
  testID,
  children,
  beside,
}: ChoiceProps) {
  const { primary, outline, error } = useSentenceColors();
  const [Icon, color] = wrong ? ([X, error] as const) : ([Check, primary] as const);
  return (
    <Panel outline={selected ? color : outline} style={styles.choice}>
      <AppPressable
        role="radio"
        aria-label={label}
        aria-checked={selected}
        disabled={disabled}
        testID={testID}
        onPress={onSelect}
        style={[sentenceLayout.row, sentenceLayout.rest, styles.choiceBody]}
      >
        {children}
        {selected && <Icon size={20} color={color} />}
      </AppPressable>
      {beside ? <View style={styles.beside}>{beside}</View> : null}
    </Panel>
  );
}

export const sentenceLayout = StyleSheet.create({
  column: { gap: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  rest: { flex: 1 },
  centred: { alignItems: 'center', gap: 10, paddingVertical: 10 },
  middle: { alignSelf: 'center' },
  pill: { paddingHorizontal: 12, paddingVertical: 4, borderRadius: 16 },
  disc: { width: 80, height: 80, borderRadius: 40, alignItems: 'center', justifyContent: 'center' },
});

const styles = StyleSheet.create({
  prose: { lineHeight: 23 },
  choice: { flexDirection: 'row', alignItems: 'center', gap: 0, padding: 0, borderWidth: 2 },
  choiceBody: { minHeight: 52, padding: 12, borderRadius: 14 },
  beside: { paddingRight: 10 },
});
