import BookOpen from 'lucide-react-native/icons/book-open';
import { createContext, memo, type ReactNode, use } from 'react';
import { View } from 'react-native';
import { useText } from '../../../core/i18n/useText';
import { MainTabIcon } from '../../../design/icons/MainTabIcon';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { ReadFeedback } from '../../../ui/states/ReadFeedback';
import { LearningLanguageSwitcher, StreakChip, TranslationShortcut } from '../BarActions';
import { HomeFrame, SectionHeader } from '../HomeFrame';
import { CoreGrid, CoreTile, ToolRow, ToolTile } from '../HomeTiles';
import {
  badgeCount,
  coreEntries,
  type DashboardRoute,
  isCount,
  type Statistic,
} from './dashboardEntries';
import { LinkCard } from './LinkCard';

interface LayoutProps {
  readonly alphabetAvailable?: boolean;
  /** Present when reading practice is offered. */
  readonly readingContent?: true | undefined;
  readonly onDiscover?: (() => void) | undefined;
  readonly onTranslate?: (() => void) | undefined;
  readonly onSwitchLanguage?: (() => void) | undefined;
  readonly onNavigate: (route: DashboardRoute) => void;
  readonly refreshing: boolean;
  readonly onRefresh: () => void;
  readonly streakDays: Statistic;
  readonly bookTotal: Statistic;
  readonly sentenceCount: Statistic;
}

interface LearningDashboardProps extends LayoutProps {
  readonly dailyContent: ReactNode;
  readonly statisticsLoading?: boolean;
}

// What changes with every read reaches its slot past the layout, which is not drawn again for it.
const DailyContentContext = createContext<ReactNode>(null);
const StatisticsLoadingContext = createContext(false);

export function LearningDashboard({
  dailyContent,
  statisticsLoading = false,
  ...layout
}: LearningDashboardProps) {
  return (
    <DailyContentContext value={dailyContent}>
      <StatisticsLoadingContext value={statisticsLoading}>
        <LearningDashboardLayout {...layout} />
      </StatisticsLoadingContext>
    </DailyContentContext>
  );
}

function DailyContentSlot() {
  return use(DailyContentContext);
}

function StatisticsLoadingSlot() {
  if (!use(StatisticsLoadingContext)) return null;
  return (
    <View testID="learning-tools-loading">
      <ReadFeedback pending hasContent />
    </View>
  );
}

const LearningDashboardLayout = memo(function LearningDashboardLayout({
  alphabetAvailable = true,
  readingContent,
  onDiscover,
  onTranslate,
  onSwitchLanguage,
  onNavigate,
  streakDays,
  ...props
}: LayoutProps) {
  const palette = useTheme().colors.semantic.mainTabs;
  const { text } = useText();
  return (
    <HomeFrame
      testID="learning-home"
      scrollTestID="learning-dashboard-scroll"
      title={text('学习', 'ຮຽນ')}
      refreshing={props.refreshing}
      onRefresh={props.onRefresh}
      actions={
        <>
          <LearningLanguageSwitcher current="lo" onPress={onSwitchLanguage} />
          {isCount(streakDays) && <StreakChip days={streakDays} />}
          {onTranslate && <TranslationShortcut appearance="learningHome" onPress={onTranslate} />}
        </>
      }
    >
      <DailyContentSlot />
      <LinkCard
        testID="learning-course-center"
        icon={<BookOpen size={24} strokeWidth={1.8} color={palette.onAccent} />}
        gradient={[palette.green, palette.greenEnd]}
        title={['课程中心', 'ສູນຫຼັກສູດ']}
        hint={['浏览课程，选择适合你的学习内容', 'ເລືອກຫຼັກສູດເພື່ອຮຽນ']}
        onPress={() => onNavigate('CourseCatalog')}
      />

      <SectionHeader
        title={text('核心学习', 'ການຮຽນຫຼັກ')}
        hint={text('听说读写系统进阶', 'ຟັງ ເວົ້າ ອ່ານ ຂຽນ')}
      />
      <CoreGrid testID="learning-core-grid">
        {coreEntries(alphabetAvailable, readingContent !== undefined).map(({ route, ...face }) => (
          <CoreTile
            key={route}
            {...face}
            testID={`learning-entry-${route}`}
            onPress={() => onNavigate(route)}
          />
        ))}
      </CoreGrid>

      <SectionHeader title={text('学习工具', 'ເຄື່ອງມືຮຽນຮູ້')}>
        <StatisticsLoadingSlot />
      </SectionHeader>
      <ToolRow>
        <ToolTile
          testID="learning-tool-words"
          title={['单词本', 'ປຶ້ມຄຳສັບ']}
          glyph="bookmark"
          tone="coral"
          count={badgeCount(props.bookTotal)}
          onPress={() => onNavigate('Bookmarks')}
        />
        <ToolTile
          testID="learning-tool-phrases"
          title={['短语本', 'ປະໂຫຍກທີ່ເກັບ']}
          glyph="book"
          tone="sky"
          count={badgeCount(props.sentenceCount)}
          onPress={() => onNavigate('Bookmarks')}
        />
        <ToolTile
          testID="learning-tool-daily-words"
          title={['每日新词', 'ຄຳສັບໃໝ່']}
          glyph="sparkles"
          tone="amber"
          onPress={() => onNavigate('DailyWords')}
        />
        {onTranslate && (
          <ToolTile
            testID="learning-tool-translation"
            title={['翻译', 'ແປພາສາ']}
            glyph="globe"
            tone="green"
            onPress={onTranslate}
          />
        )}
      </ToolRow>

      {onDiscover && (
        <>
          <SectionHeader title={text('把学到的用出去', 'ໃຊ້ສິ່ງທີ່ຮຽນ')} />
          <LinkCard
            testID="learning-discover"
            icon={<MainTabIcon name="compass" size={24} color={palette.onAccent} />}
            gradient={[palette.coral, palette.coralEnd]}
            title={['认识新的语言伙伴', 'ພົບເພື່ອນພາສາ']}
            hint={['用「ສະບາຍດີ」打个招呼吧', 'ເລີ່ມດ້ວຍ ສະບາຍດີ']}
            label={['去发现语伴', 'ຄົ້ນຫາເພື່ອນພາສາ']}
            onPress={onDiscover}
          />
        </>
      )}
    </HomeFrame>
  );
});
