/*
 * Draws the header of a round: the place text, the name of its scope and a progress bar. All of it
 * is derived from the session on each render. The one piece of state kept here is the animated
 * fill, which an effect steers to the new share whenever that changes.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { usePlaybackMotion } from '../../design/playback';
import { AText } from '../../games/kit/AText';
import { layout, useCoursePalette } from '../../games/kit/look';
import type { PracticeSession } from '../round/session';
import { placeText, practiceCopy } from './practiceCopy';
import { roundStyles } from './roundParts';

export function RoundProgress({ session }: { readonly session: PracticeSession }) {
  const { pick } = useText();
  const palette = useCoursePalette();
  const still = usePlaybackMotion();
  // Repeats are left out, so the total stays put when a wrong answer adds a question to the list.
  const total = session.questions.filter(({ repeat }) => !repeat).length;
  // A pick counts at once, before the index moves: index 2 with a pick gives 3 of 8. The cap holds
  // during the repeats, where index 9 would otherwise count past 8.
  const done = Math.min(session.index + (session.picked === null ? 0 : 1), total);
  const share = done / Math.max(1, total);

  // Starting at the current share lets a restored round open with its bar already in place instead
  // of growing from zero.
  const [fill] = useState(() => new Animated.Value(share));
  useEffect(() => {
    // The native driver cannot animate a width, so this runs in JavaScript.
    const growing = Animated.timing(fill, {
      toValue: share,
      duration: still ? 0 : 220,
      useNativeDriver: false,
    });
    growing.start();
    // Stopped before the next share starts its own run, and on unmount.
    return () => growing.stop();
  }, [fill, share, still]);
  const width = fill.interpolate({ inputRange: [0, 1], outputRange: ['0%', '100%'] });

  return (
    <View style={[roundStyles.column, styles.header]}>
      <View style={layout.spread}>
        <AText size={14} weight="700">
          {pick(placeText(session, total))}
        </AText>
        <AText size={14} weight="500" color={palette.pathLabel}>
          {pick(practiceCopy[session.scope])}
        </AText>
      </View>
      <View
        accessible
        role="progressbar"
        aria-label={pick(practiceCopy.progress)}
        aria-valuemin={0}
        aria-valuemax={total}
        aria-valuenow={done}
        style={[styles.track, { backgroundColor: palette.outline }]}
      >
        <Animated.View style={[styles.track, { width, backgroundColor: palette.primary }]} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: 8, paddingTop: 8, paddingBottom: 4 },
  track: { height: 8, borderRadius: 4, overflow: 'hidden' },
});
