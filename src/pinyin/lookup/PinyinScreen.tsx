/*
 * Shows the pinyin page to learners of Chinese and a short notice to everyone else. `PinyinPage`
 * holds the mode, the data of both modes and the one set of card sounds, and passes them down to
 * the view on display. Changes of mode go through `showLookup`, which keeps sound, mode and scroll
 * position in step.
 */
import { useFocusEffect } from '@react-navigation/native';
import Search from 'lucide-react-native/icons/search';
import { useCallback, useRef, useState } from 'react';
import { type ScrollView, StyleSheet } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useAccountScope, useCanSend } from '../../startup/auth/useAccountScope';
import { AppButton, AppPage, ScreenContainer, StateView } from '../../ui';
import { TOP_APP_BAR_ACTION_STYLE } from '../../ui/appBar/appBarLayout';
import { FOR_LEARNERS_OF_CHINESE, useLearnsChinese } from '../useLearnsChinese';
import { CoursesView } from './CoursesView';
import { LookupView } from './LookupView';
import { pinyinCopy } from './pinyinCopy';
import { useCardSounds } from './useCardSounds';
import { usePinyinCourses } from './usePinyinCourses';
import { usePinyinLookup } from './usePinyinLookup';

export function PinyinScreen() {
  const { pick } = useText();
  const { key } = useAccountScope();
  // The key ties the page to the account scope: when it changes, React drops the old `PinyinPage`
  // and mounts a new one, so the chosen mode does not carry over.
  if (useLearnsChinese()) return <PinyinPage key={key} />;
  return (
    <ScreenContainer testID="pinyin-screen" style={styles.centred}>
      <StateView kind="empty" title={pick(FOR_LEARNERS_OF_CHINESE)} />
    </ScreenContainer>
  );
}

/** The courses, or in their place the look-up: a mode of this page, not a route. */
function PinyinPage() {
  const { colors } = useTheme();
  const { pick } = useText();
  const goBack = useGoBack();
  const canSend = useCanSend();
  const scroll = useRef<ScrollView>(null);
  const [lookingUp, setLookingUp] = useState(false);
  const courses = usePinyinCourses(canSend);
  // Called here and not in `LookupView`, which unmounts on the way back to the courses, so the
  // hook's state outlives that view. Its flag stays false until the look-up is opened.
  const lookup = usePinyinLookup(canSend && lookingUp);
  const sounds = useCardSounds();
  const { stop } = sounds;
  // The effect does nothing on focus; it returns `stop` as its clean-up, which runs when the
  // screen loses focus or unmounts. `useCallback` keeps the effect from being run again, and the
  // sound from being cut off, by each render.
  useFocusEffect(useCallback(() => stop, [stop]));

  function showLookup(shown: boolean): void {
    stop();
    setLookingUp(shown);
    // Both modes share one scroll view, so the offset of the old mode would otherwise carry over
    // into the new one.
    scroll.current?.scrollTo({ y: 0, animated: false });
  }

  // Back closes the look-up first and leaves the screen only from the courses.
  return (
    <AppPage
      testID="pinyin-screen"
      title={pick(lookingUp ? pinyinCopy.lookupTitle : pinyinCopy.title)}
      backButtonTestID="pinyin-back"
      onBack={lookingUp ? () => showLookup(false) : goBack}
      scrollRef={scroll}
      avoidKeyboard
      headerAction={
        !lookingUp && (
          <AppButton
            title={pick(pinyinCopy.lookup)}
            accessibilityLabel={pick(pinyinCopy.lookupTitle)}
            variant="ghost"
            leadingIcon={<Search size={18} color={colors.primary} />}
            testID="pinyin-lookup-open"
            onPress={() => showLookup(true)}
            style={TOP_APP_BAR_ACTION_STYLE}
          />
        )
      }
    >
      {lookingUp ? (
        <LookupView lookup={lookup} sounds={sounds} />
      ) : (
        <CoursesView courses={courses} />
      )}
    </AppPage>
  );
}

const styles = StyleSheet.create({ centred: { justifyContent: 'center' } });
