import { useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import { useText } from '../../core/i18n/useText';
import { useController } from '../../core/state/useController';
import { useTheme } from '../../design/theme/ThemeProvider';
import { HanziText, LargeCharacter } from '../views/HanziText';
import { PASSIVE_LAYER } from '../views/passiveLayer';
import { type DetailStrokeHandle, DetailStrokeTransport } from './DetailStrokeTransport';
import { detailStrokeHtml, STAGE_SIZE } from './detailStrokeHtml';
import { StageToolbar } from './StageToolbar';
import { strokeCopy } from './strokeCopy';
import { strokeData } from './strokeData';
import type { StrokeGraphics } from './strokeGraphics';
import { createStrokeStage } from './strokeStage';
import { useHanziSerif } from './useHanziSerif';

interface DetailStrokeStageProps {
  readonly character: string;
  /** Wins over the phone's own record. */
  readonly graphics?: StrokeGraphics | undefined;
}

/** The character on a writing grid. The page loads at once, unseen, so that a press plays at once. */
export function DetailStrokeStage({ character, graphics }: DetailStrokeStageProps) {
  const palette = useTheme().colors.semantic.hanziDetail;
  const { pick } = useText();
  const transport = useRef<DetailStrokeHandle>(null);
  const data = graphics ?? strokeData[character];
  // Equal data makes an equal text, and that keeps the running page.
  const html = useMemo(
    () => data && detailStrokeHtml(data, palette.heading, palette.action),
    [data, palette.heading, palette.action],
  );
  const [state, stage] = useController(
    () => createStrokeStage((command) => transport.current?.command(command)),
    [html],
  );

  return (
    <View style={styles.stage}>
      <View style={styles.square}>
        <View
          style={[styles.paper, { backgroundColor: palette.surface, borderColor: palette.outline }]}
        />
        <View aria-hidden style={styles.layer}>
          <Svg width={STAGE_SIZE} height={STAGE_SIZE}>
            <Path d="M8 8L252 252M252 8L8 252" stroke={palette.divider} strokeDasharray="4 4" />
            <Path d="M130 8V252M8 130H252" stroke={palette.outline} strokeDasharray="4 4" />
            <Path d="M8 8H252V252H8Z" stroke={palette.outline} strokeDasharray="3 3" fill="none" />
          </Svg>
        </View>
        {html !== undefined && (
          <View aria-hidden={!state.shown} style={[styles.layer, !state.shown && styles.unseen]}>
            <DetailStrokeTransport
              key={state.retries}
              ref={transport}
              html={html}
              label={`${character} ${pick(strokeCopy.demonstration)}`}
              onEvent={stage.take}
            />
          </View>
        )}
        {!state.shown && (
          <SerifCharacter color={palette.heading} testID="hanzi-detail-character">
            {character}
          </SerifCharacter>
        )}
      </View>
      {data ? (
        <StageToolbar state={state} stage={stage} count={data.strokes.length} />
      ) : (
        <HanziText center size={13} color={palette.muted}>
          {pick(strokeCopy.none)}
        </HanziText>
      )}
    </View>
  );
}

/** The printed character, as large as the stage and the practice pad show it. */
export function SerifCharacter(props: { color: string; testID?: string; children: string }) {
  const fontFamily = useHanziSerif();
  return (
    <LargeCharacter
      {...props}
      size={170}
      aria-label={props.children}
      style={[styles.character, fontFamily && { fontFamily }]}
    />
  );
}

const styles = StyleSheet.create({
  stage: { gap: 12 },
  square: { width: STAGE_SIZE, height: STAGE_SIZE, alignSelf: 'center', justifyContent: 'center' },
  paper: { ...PASSIVE_LAYER, borderWidth: 1, borderRadius: 16 },
  layer: PASSIVE_LAYER,
  unseen: { opacity: 0 },
  character: { lineHeight: 220 },
});
