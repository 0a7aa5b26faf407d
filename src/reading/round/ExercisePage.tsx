import { type ReactNode, useEffect, useRef } from 'react';
import { type ScrollView, View } from 'react-native';
import { AppPressable, AppSafeAreaView, AppScrollView } from '../../ui';
import { RowSwitch } from '../../ui/lists/RowSwitch';
import type { SkipReason } from '../api/readingRecords';
import { Copy } from '../frame/controls';
import { ReadingShell } from '../frame/ReadingShell';
import { useView } from '../frame/useView';
import { roundStyles } from './roundStyles';
import type { RoundSound } from './useRoundSound';

interface ExercisePageProps {
  model: { end(): Promise<void>; skip(reason: SkipReason): Promise<void> };
  sound: RoundSound;
  busy: boolean;
  /** Each item begins at the top. */
  itemKey: string | undefined;
  switchDisabled?: boolean;
  /** Stands above what scrolls. */
  notice?: ReactNode;
  /** Floats over the end of what scrolls. */
  status: ReactNode;
  children: ReactNode;
}

/** Card and stage scroll as one, so that no long sentence or large text puts a button out of reach. */
export function ExercisePage({
  model,
  sound,
  busy,
  itemKey,
  switchDisabled = false,
  notice,
  status,
  children,
}: ExercisePageProps) {
  const { copy, colors, palette } = useView();
  const { audio, autoplay } = sound;
  const isSilent = audio.failure === 'temporary';
  const skipLabel = isSilent ? copy.skipPlayback : copy.skip;
  const dimmed = { opacity: busy ? 0.55 : 1 };

  const scroll = useRef<ScrollView>(null);
  useEffect(() => {
    if (itemKey) scroll.current?.scrollTo({ y: 0, animated: false });
  }, [itemKey]);

  function toggleAutoplay(): void {
    autoplay.change(!autoplay.enabled);
    if (autoplay.enabled) audio.stop();
  }

  return (
    <ReadingShell
      scroll={false}
      backgroundColor={palette.softSurface}
      action={
        <AppPressable
          accessibilityRole="button"
          accessibilityLabel={copy.finish}
          disabled={busy}
          onPress={() => sound.command(model.end)}
          style={[roundStyles.finishTarget, dimmed]}
        >
          <Copy
            color={palette.primaryInk}
            style={roundStyles.finishLink}
            maxFontSizeMultiplier={1.4}
          >
            {copy.finish}
          </Copy>
        </AppPressable>
      }
    >
      <View style={roundStyles.exerciseBody}>
        {notice ? <View style={roundStyles.exerciseNotice}>{notice}</View> : null}
        <View style={roundStyles.exerciseMain}>
          <AppScrollView scrollRef={scroll} contentContainerStyle={roundStyles.exerciseContent}>
            {children}
          </AppScrollView>
          {status ? (
            <View
              style={[
                roundStyles.statusFloating,
                { backgroundColor: colors.surface, borderColor: palette.outline },
              ]}
            >
              {status}
            </View>
          ) : null}
        </View>
        <AppSafeAreaView edges={['bottom']} style={{ backgroundColor: colors.surface }}>
          <View style={[roundStyles.footer, { borderTopColor: palette.divider }]}>
            <AppPressable
              accessibilityRole="switch"
              accessibilityLabel={copy.autoplay}
              aria-checked={autoplay.enabled}
              disabled={switchDisabled}
              onPress={toggleAutoplay}
              style={roundStyles.autoplayRow}
            >
              <Copy color={palette.secondary} style={roundStyles.autoplayLabel}>
                {copy.autoplay}
              </Copy>
              <View aria-hidden style={roundStyles.untouched}>
                <RowSwitch value={autoplay.enabled} disabled={switchDisabled} />
              </View>
            </AppPressable>
            <AppPressable
              accessibilityRole="button"
              accessibilityLabel={skipLabel}
              disabled={busy}
              hitSlop={6}
              onPress={() =>
                sound.command(() => model.skip(isSilent ? 'playback_failure' : 'user_skip'))
              }
              style={[roundStyles.skipButton, { backgroundColor: palette.mutedSurface }, dimmed]}
            >
              <Copy color={palette.secondary} style={roundStyles.skipLabel}>
                {skipLabel}
              </Copy>
            </AppPressable>
          </View>
        </AppSafeAreaView>
      </View>
    </ReadingShell>
  );
}

export function StatusLine({ text, error = false }: { text: string; error?: boolean }) {
  return (
    <Copy
      variant="caption"
      center
      colorVariant={error ? 'error' : 'secondary'}
      accessibilityRole={error ? 'alert' : undefined}
      aria-live={error ? 'polite' : undefined}
    >
      {text}
    </Copy>
  );
}
