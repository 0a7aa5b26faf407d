// What the questions and the results of an alphabet round share.
import { StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { AText } from '../../games/kit/AText';
import { layout, useCoursePalette } from '../../games/kit/look';
import type { LetterSound } from '../letters/letterPlayer';
import { practiceCopy } from './practiceCopy';
import type { RoundController, RoundState } from './roundController';

/**
 * `state` is what a view draws and `round` holds the calls it makes in return; views do not change
 * the session themselves.
 */
export interface RoundViewProps {
  readonly state: RoundState;
  readonly sound: LetterSound;
  readonly round: RoundController;
}

export function Remark({ text }: { readonly text: TextPair }) {
  const { pick } = useText();
  return (
    <AText center size={14} weight="400" color={useCoursePalette().pathLabel}>
      {pick(text)}
    </AText>
  );
}

/**
 * Unlike Remark, this carries the alert role, which marks the text as urgent for assistive
 * technology.
 */
export function Trouble({ text }: { readonly text: TextPair }) {
  const { pick } = useText();
  return (
    <AText center role="alert" size={14} weight="500" color={useCoursePalette().onError}>
      {pick(text)}
    </AText>
  );
}

/**
 * Both notices can stand together. The first lasts as long as the session that lost questions,
 * while the second goes away once a later save succeeds.
 */
export function RoundNotices({ state }: Pick<RoundViewProps, 'state'>) {
  const { input } = useCoursePalette();
  return (
    <>
      {state.session.changedContent && (
        <View style={[layout.panel, { backgroundColor: input }]}>
          <Remark text={practiceCopy.changed} />
        </View>
      )}
      {state.saveFailed && <Trouble text={practiceCopy.saveFailed} />}
    </>
  );
}

/**
 * Full width on narrow screens, centred at 500 on wider ones. RoundProgress lists its own header
 * style after this one, so its smaller gap wins.
 */
export const roundStyles = StyleSheet.create({
  column: { width: '100%', maxWidth: 500, alignSelf: 'center', gap: 14, padding: 16 },
});
