/*
 * Shows one character's stroke animation with its controls. The html is built from the character,
 * the theme's colours and the speed, and a change in one of these starts a new page at loading.
 * Messages from the page set the state, and the state decides which buttons are enabled and what
 * the main button does. A press injects a script and leaves the state alone until the page
 * answers. After an error the controls give way to a retry or, if the main button was never
 * pressed on this page, to an alert.
 */
import { useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { HtmlViewHandle } from '../../platform/HtmlView';
import { AppButton, AppText } from '../../ui';
import { characters, hasStrokeData } from './characters';
import { StrokePageView } from './StrokePageView';
import { STROKE_CREDIT, strokeCopy } from './strokeCopy';
import {
  DEFAULT_STROKE_LAYOUT,
  STROKE_SCRIPTS,
  type StrokePageState,
  strokeHtml,
} from './strokeHtml';

/**
 * What is known of one page. It is kept together with its html, so that the state, the press and
 * the retries of an old page cannot be taken for those of a new one.
 */
const freshPage = (html: string) => ({
  html,
  state: 'loading' as StrokePageState,
  played: false,
  retries: 0,
});

/** The stroke order of a character for which `hasStrokeData` holds. */
export function StrokePlayer({ character }: { readonly character: string }) {
  const { onSurface, outlineVariant } = useTheme().colors;
  const { pick, isLao } = useText();
  const view = useRef<HtmlViewHandle>(null);
  const [slow, setSlow] = useState(false);
  // The text holds the whole engine, so it is built again only when an input changes. The check
  // comes first because strokeHtml throws for a character without data.
  const html = useMemo(
    () => (hasStrokeData(character) ? strokeHtml(character, onSurface, outlineVariant, slow) : ''),
    [character, onSurface, outlineVariant, slow],
  );
  const [page, setPage] = useState(() => freshPage(html));
  // Setting state while rendering makes React render again at once, before the children see a new
  // html with the old page's state. The comparison ends the loop, as the fresh page holds the same
  // html.
  if (page.html !== html) setPage(freshPage(html));
  const { state, played, retries } = page;
  // Merges into the latest page, so two changes before one render are both kept.
  const change = (part: Partial<typeof page>) => setPage((before) => ({ ...before, ...part }));

  const names = characters.find((one) => one.character === character)?.strokes ?? [];
  // For 人 this gives "1 撇" and "2 捺", and plain numbers in Lao or for unnamed strokes. The number
  // also keeps the titles distinct as keys, since 三 has the same name three times.
  const titles = names.map((name, index) => `${index + 1}${isLao || !name ? '' : ` ${name}`}`);
  const action = state === 'playing' ? 'pause' : state === 'paused' ? 'resume' : 'play';

  return (
    <View style={styles.column}>
      <StrokePageView
        key={retries}
        ref={view}
        character={character}
        html={html}
        size={DEFAULT_STROKE_LAYOUT.size}
        onState={(next) => change({ state: next })}
        testID="hanzi-stroke-webview"
      />
      {state !== 'error' ? (
        <>
          <View style={styles.row}>
            <AppButton
              title={pick(strokeCopy[action])}
              context="learning"
              disabled={state === 'loading'}
              playback={{
                state,
                media: 'stroke',
                idleLabel: pick(strokeCopy.play),
              }}
              testID="hanzi-stroke-play"
              style={styles.play}
              onPress={() => {
                // Recorded before the page answers, so that an error which follows offers the
                // retry.
                change({ played: true });
                // The play script is a function, and null asks for the whole character; pause and
                // resume are ready texts.
                view.current?.inject(
                  action === 'play' ? STROKE_SCRIPTS.play(null) : STROKE_SCRIPTS[action],
                );
              }}
            />
            <AppButton
              title={pick(slow ? strokeCopy.slow : strokeCopy.normal)}
              variant="secondary"
              fullWidth={false}
              disabled={state !== 'ready'}
              onPress={() => setSlow(!slow)}
            />
          </View>
          <AppText variant="bodySmall" colorVariant="secondary" isLao={isLao}>
            {pick(strokeCopy.single)}
          </AppText>
          <View style={styles.row}>
            {titles.map((title, index) => (
              <AppButton
                key={title}
                title={title}
                variant="secondary"
                shape="compact"
                disabled={state !== 'ready'}
                onPress={() => view.current?.inject(STROKE_SCRIPTS.play(index))}
              />
            ))}
          </View>
        </>
      ) : played ? (
        <AppButton
          title={pick(strokeCopy.retry)}
          onPress={() => change({ state: 'loading', retries: retries + 1 })}
        />
      ) : (
        <AppText center accessibilityRole="alert">
          {pick(strokeCopy.failed)}
        </AppText>
      )}
      <AppText variant="caption" colorVariant="secondary">
        {STROKE_CREDIT}
      </AppText>
    </View>
  );
}

/**
 * The rows wrap because a character can have many strokes: 零 gets 13 buttons.
 */
const styles = StyleSheet.create({
  column: { gap: 12 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  play: { flexGrow: 1, width: 'auto' },
});
