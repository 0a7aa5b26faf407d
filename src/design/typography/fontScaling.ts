/*
 * Supplies the platform's font module to the text scaler and to the ink measurement, so that
 * callers give only styles and lines. The module is fetched anew on each call, as is the font
 * scale when it is omitted, and one scaler serves all calls.
 */
import type { TextStyle } from 'react-native';
import { currentFontScale, fontScalingModule } from '../../platform/fontScaling';
import {
  createTextScaler,
  inkInsets,
  type ScaledText,
  type TextInsets,
  type TextLine,
} from './textMeasures';

const scaleText = createTextScaler();

/** The sizes the system's font-size setting gives, or nothing where the platform scales itself. */
export function androidScaledTextStyle(
  style: Pick<TextStyle, 'fontSize' | 'lineHeight' | 'letterSpacing'>,
  allowFontScaling: boolean,
  maxMultiplier = 0,
  fontScale = currentFontScale(),
): ScaledText | undefined {
  return scaleText(fontScalingModule(), style, allowFontScaling, maxMultiplier, fontScale);
}

export function controlTextInsets(
  lines: readonly TextLine[],
  style: Pick<TextStyle, 'fontSize' | 'fontStyle' | 'fontWeight'>,
  fontFamily?: string,
): TextInsets | undefined {
  return inkInsets(fontScalingModule(), lines, style, fontFamily);
}
