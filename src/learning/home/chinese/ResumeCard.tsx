/*
 * Shows the recent course as a gradient card with a progress ring, three lines of text and one
 * button. The percentage is cleaned once and then feeds the ring, the figure inside it and the
 * line beside it, so the three agree. Memoised on plain values and one callback, the card skips
 * redraws of the screen that change none of them.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../../core/i18n/useText';
import { MainTabIcon } from '../../../design/icons/MainTabIcon';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { AppText } from '../../../design/typography/AppText';
import { useFontScale } from '../../../design/typography/useFontScale';
import { mainTabShadow } from '../../../ui/cards/mainTabSurface';
import { AppGradient } from '../../../ui/gradient/AppGradient';
import { AppPressable } from '../../../ui/pressable/AppPressable';
import { AppProgressRing } from '../../../ui/states/AppProgressRing';
import { DelayedActivityIndicator } from '../../../ui/states/DelayedActivityIndicator';
import type { CourseProgressSummary } from '../../progress/progressRecords';
import { HomeText } from '../HomeText';
import { shownPercent } from './chineseResumeView';

/**
 * Stands for an unknown percentage and differs from "0%", which is a real value.
 */
export const NO_PROGRESS = '—';

export interface ResumeCardProps {
  /** Percent of the recent course. */
  readonly resumeProgress: CourseProgressSummary['progressPercent'];
  /**
   * Label of the button, both drawn and read aloud. The large line in the middle of the card is
   * resumeHint, despite the names.
   */
  readonly resumeTitle: string;
  readonly resumeHint: string;
  /**
   * Loading disables the button too, so a caller need not set both.
   */
  readonly resumeDisabled: boolean;
  readonly resumeLoading: boolean;
  readonly onResume: () => void;
}

export const ResumeCard = memo(function ResumeCard(props: ResumeCardProps) {
  const { resumeTitle, resumeHint, resumeLoading } = props;
  const { mainTabs, learningHome } = useTheme().colors.semantic;
  const { onAccent } = mainTabs;
  const { text } = useText();
  // Above 1.15 the large line may wrap freely; at 1.15 or below it is cut to one line. A long
  // course title therefore stays readable for those who enlarge their text.
  const fontScale = useFontScale();
  // Out-of-range input is already clamped here, so the ring gets a value from 0 to 1. For 33.5 the
  // text is "34%" and the ring 0.34; for undefined the text is the dash and the ring stands at 0.
  const percent = shownPercent(props.resumeProgress);
  const percentText = percent === undefined ? NO_PROGRESS : `${percent}%`;
  // The same flag goes to the pressable, to aria-disabled and to the faded style, so what is seen,
  // announced and pressed cannot differ.
  const disabled = props.resumeDisabled || resumeLoading;
  return (
    <View style={[styles.card, { boxShadow: mainTabShadow('lg', mainTabs.heroShadow) }]}>
      <View aria-hidden style={styles.gradient}>
        <AppGradient start={learningHome.resumeStart} end={learningHome.resumeEnd} />
      </View>
      <View style={styles.summary}>
        {/* The line beside it says the same, in the size that the reader has chosen. */}
        <View aria-hidden style={styles.ring}>
          <AppProgressRing value={(percent ?? 0) / 100} color={onAccent} track={mainTabs.ring} />
          <AppText
            bold
            isNum
            allowFontScaling={false}
            style={[styles.percent, { color: onAccent }]}
          >
            {percentText}
          </AppText>
        </View>
        <View style={styles.texts}>
          <HomeText size={12} color={onAccent}>
            {text('学中文', 'ຮຽນພາສາຈີນ')}
          </HomeText>
          <HomeText
            bold
            size={16}
            color={onAccent}
            numberOfLines={fontScale > 1.15 ? undefined : 1}
          >
            {resumeHint}
          </HomeText>
          <HomeText size={12} color={onAccent} testID="chinese-learning-progress">
            {text(`课程进度 ${percentText}`, `ຄວາມຄືບໜ້າ ${percentText}`)}
          </HomeText>
        </View>
      </View>
      <AppPressable
        role="button"
        aria-label={resumeTitle}
        aria-disabled={disabled}
        testID="chinese-learning-resume"
        disabled={disabled}
        onPress={props.onResume}
        style={[styles.button, { backgroundColor: mainTabs.surface }, disabled && styles.off]}
      >
        {resumeLoading ? (
          <DelayedActivityIndicator size={16} color={learningHome.greenInk} />
        ) : (
          <MainTabIcon name="play" filled size={16} color={learningHome.greenInk} />
        )}
        <HomeText bold center size={14} color={learningHome.greenInk} style={styles.label}>
          {resumeTitle}
        </HomeText>
      </AppPressable>
    </View>
  );
});

/**
 * The gradient is clipped in a layer of its own, which keeps overflow hidden off the card that
 * casts the shadow; the radius of 24 must match in both. The figure is absolute, so it lies over
 * the ring and takes no room, and it keeps a fixed 13 because the ring does not grow with the font
 * scale. The button's radius is half its minimum height of 48, which makes its ends round while
 * the label takes one line.
 */
const styles = StyleSheet.create({
  card: { gap: 14, padding: 16, borderRadius: 24 },
  gradient: { ...StyleSheet.absoluteFill, borderRadius: 24, overflow: 'hidden' },
  summary: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  ring: { alignItems: 'center', justifyContent: 'center' },
  percent: { position: 'absolute', fontSize: 13, lineHeight: 18, letterSpacing: 0 },
  texts: { flex: 1 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderRadius: 24,
  },
  label: { flexShrink: 1 },
  off: { opacity: 0.75 },
});
