import { type ReactNode, useEffect } from 'react';
import { TextTypefaceContext } from '../../design/typography/textContexts';
import { nameSystemFont } from '../../platform/runtimeFonts';
import { useFonts } from '../../platform/useFonts';
import { GameSoundProvider } from '../sounds/GameSoundProvider';
import { ARGON_FONTS } from './argonFonts';
import { argonTypeface, EMOJI_FAMILY } from './argonTypeface';

interface Props {
  readonly children?: ReactNode;
  readonly sound?: boolean;
}

/** The games' letters and sounds. Nothing waits for the fonts, and nothing minds their failure. */
export function ArgonProvider({ children, sound = true }: Props) {
  const loaded = useFonts(ARGON_FONTS) === 'loaded';
  useEffect(() => nameSystemFont(EMOJI_FAMILY), []);
  const content = (
    <TextTypefaceContext value={loaded ? argonTypeface : null}>{children}</TextTypefaceContext>
  );
  return sound ? <GameSoundProvider>{content}</GameSoundProvider> : content;
}
