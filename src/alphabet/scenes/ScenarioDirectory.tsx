import { useMemo, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { CourseOutline } from '../../learning/content/courseRecords';
import { AppPage, AppPressable, MaterialSymbol } from '../../ui';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { DialogueText } from '../player/DialogueText';
import { type CourseScene, courseScenes, sceneMatches } from './courseScenes';
import { SceneSearch } from './SceneSearch';
import { SceneTopic } from './SceneTopic';
import { sceneCopy } from './sceneCopy';

interface ScenarioDirectoryProps {
  readonly structure: CourseOutline | null | undefined;
  readonly language: LanguageCode;
  readonly pending: boolean;
  readonly fetching: boolean;
  readonly error: unknown;
  readonly onBack: () => void;
  readonly onLesson: (lessonId: string) => void;
}

export function ScenarioDirectory(props: ScenarioDirectoryProps) {
  const { structure, language, pending, fetching, error, onLesson } = props;
  const { pick } = textsFor(language);
  const { scenarioDialogue: palette, courseUi } = useTheme().colors.semantic;
  const [search, setSearch] = useState('');
  const [expandedId, setExpandedId] = useState<string | null>(null);
  const scenes = useMemo(() => (structure ? courseScenes(structure) : []), [structure]);
  const shown = scenes.filter((scene) => sceneMatches(scene, search));

  function open({ id, lessons: [first] }: CourseScene): void {
    if (structure?.stages?.length) setExpandedId((before) => (before === id ? null : id));
    else if (first) onLesson(first.id);
  }

  // An element, not a component: one made anew at each keystroke would lose the field's focus.
  const header = (
    <View style={styles.header}>
      <DialogueText role="heading" variant="h1" color={courseUi.ink}>
        {pick(sceneCopy.heading)}
      </DialogueText>
      <DialogueText color={palette.secondary}>{pick(sceneCopy.lead)}</DialogueText>
      <SceneSearch value={search} language={language} onChange={setSearch} />
      {!pending && !error && (
        <DialogueText variant="caption" color={palette.secondary}>
          {`${shown.length} ${pick(sceneCopy.scenes)}`}
        </DialogueText>
      )}
      <ReadFeedback pending={pending} fetching={fetching} error={error} hasContent={!!structure} />
    </View>
  );

  const nothing = search === '' ? sceneCopy.none : sceneCopy.noMatch;
  const empty = pending ? null : (
    <DialogueText center color={palette.secondary} style={styles.empty}>
      {pick(error ? sceneCopy.failed : nothing)}
    </DialogueText>
  );

  function row(scene: CourseScene) {
    const expanded = scene.id === expandedId;
    const borderColor = expanded ? courseUi.primary : courseUi.outline;
    return (
      <View style={[styles.scene, { backgroundColor: palette.surface, borderColor }]}>
        <AppPressable
          role="button"
          accessibilityLabel={scene.title}
          aria-expanded={expanded}
          testID={`scenario-row-${scene.id}`}
          onPress={() => open(scene)}
          style={styles.row}
        >
          <View style={[styles.symbol, { backgroundColor: courseUi.selected }]}>
            <MaterialSymbol name="forum" size={24} color={palette.action} />
          </View>
          <View style={styles.words}>
            <DialogueText variant="h3" color={courseUi.ink}>
              {scene.title}
            </DialogueText>
            <DialogueText variant="caption" color={palette.secondary}>
              {pick(sceneCopy.caption)}
            </DialogueText>
          </View>
          <MaterialSymbol
            name="chevron_right"
            size={22}
            color={palette.secondary}
            style={expanded && styles.turned}
          />
        </AppPressable>
        {expanded &&
          structure &&
          scene.lessons.map((lesson) => (
            <SceneTopic
              key={lesson.id}
              lesson={lesson}
              courseId={structure.course.id}
              language={language}
              onPress={() => onLesson(lesson.id)}
            />
          ))}
      </View>
    );
  }

  return (
    <AppPage
      appearance="course"
      title={pick(sceneCopy.title)}
      testID="situational-dialogue-course-screen"
      avoidKeyboard
      onBack={props.onBack}
      renderScroll={({ bottom, horizontal, maxWidth }) => (
        <FlatList
          data={shown}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => row(item)}
          ListHeaderComponent={header}
          ListEmptyComponent={empty}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[
            styles.list,
            { paddingBottom: bottom, paddingHorizontal: horizontal, maxWidth },
          ]}
        />
      )}
    />
  );
}

const styles = StyleSheet.create({
  list: { width: '100%', alignSelf: 'center', paddingTop: 16 },
  header: { gap: 4 },
  empty: { paddingVertical: 48 },
  scene: { marginTop: 12, borderWidth: 1, borderRadius: 20, overflow: 'hidden' },
  row: { minHeight: 80, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  symbol: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
  },
  words: { flex: 1 },
  turned: { transform: [{ rotate: '-90deg' }] },
});
