import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../../core/i18n/useText';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { LearningLanguageSwitcher, TranslationShortcut } from '../BarActions';
import { HomeFrame, SectionHeader } from '../HomeFrame';
import { HomeText, OwnScalingContext } from '../HomeText';
import { CoreGrid, CoreTile, ToolRow, ToolTile } from '../HomeTiles';
import { useHomeLayout } from '../homeLook';
import { CORE_ENTRIES, type EntryAction, TOOL_ENTRIES } from './chineseEntries';
import { NO_PROGRESS, ResumeCard, type ResumeCardProps } from './ResumeCard';

interface ChineseLearningScreenProps
  extends ResumeCardProps,
    Readonly<Record<EntryAction, () => void>> {
  readonly dailyContent: ReactNode;
  readonly onSwitchLanguage?: (() => void) | undefined;
  readonly refreshing: boolean;
  readonly onRefresh: () => void;
}

export function ChineseLearningScreen(props: ChineseLearningScreenProps) {
  const { text, pick } = useText();
  const { narrow } = useHomeLayout();
  return (
    <OwnScalingContext value>
      <HomeFrame
        testID="chinese-learning-screen"
        scrollTestID="chinese-learning-scroll"
        title={text('学中文', 'ຮຽນພາສາຈີນ')}
        refreshing={props.refreshing}
        onRefresh={props.onRefresh}
        actions={
          <>
            <LearningLanguageSwitcher current="zh" onPress={props.onSwitchLanguage} />
            <TranslationShortcut appearance="learningHome" onPress={props.onTranslate} />
          </>
        }
      >
        <ResumeCard {...props} />
        <OwnScalingContext value={false}>{props.dailyContent}</OwnScalingContext>

        <SectionHeader
          title={text('核心学习', 'ການຮຽນຫຼັກ')}
          hint={narrow ? undefined : text('听说读写', 'ຟັງ ເວົ້າ ອ່ານ ຂຽນ')}
        />
        <CoreGrid>
          {CORE_ENTRIES.map(({ id, action, title, hint, badge, glyph, tone }) => (
            <CoreTile
              key={id}
              testID={`chinese-entry-${id}`}
              title={pick(title)}
              hint={pick(hint)}
              badge={pick(badge)}
              glyph={glyph}
              tone={tone}
              onPress={props[action]}
            >
              <EmptyTrack />
            </CoreTile>
          ))}
        </CoreGrid>

        <SectionHeader title={text('学习工具', 'ເຄື່ອງມືເພີ່ມເຕີມ')} />
        <ToolRow>
          {TOOL_ENTRIES.map(({ id, action, title, hint, glyph, tone }) => (
            <ToolTile
              key={id}
              testID={`chinese-entry-${id}`}
              title={pick(title)}
              hint={pick(hint)}
              glyph={glyph}
              tone={tone}
              onPress={props[action]}
            />
          ))}
        </ToolRow>
      </HomeFrame>
    </OwnScalingContext>
  );
}

/** Decoration: a tile has no progress of its own. */
function EmptyTrack() {
  const { fill, muted } = useTheme().colors.semantic.mainTabs;
  return (
    <View aria-hidden style={styles.row}>
      <View style={[styles.track, { backgroundColor: fill }]} />
      <HomeText size={10} color={muted}>
        {NO_PROGRESS}
      </HomeText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, marginVertical: -4 },
  track: { flex: 1, height: 5, borderRadius: 3 },
});
