/*
 * Lays out a text's Han letters as tiles and reports the pressed one; the caller keeps the
 * selection.
 */
import { selectableCharacters } from '../letters/hanLetters';
import { Tile, TileRow } from './Tile';

interface CharacterChoicesProps {
  readonly text: string;
  readonly onSelect: (character: string) => void;
  /**
   * Null, nothing, or a letter that the text lacks marks no tile. A tile that is not selected gets
   * no such prop at all.
   */
  readonly selected?: string | null;
}

/** One button for each distinct Han letter of a text. */
export function CharacterChoices({ text, onSelect, selected }: CharacterChoicesProps) {
  return (
    <TileRow testID="hanzi-character-choices">
      {selectableCharacters(text).map((letter) => (
        <Tile
          key={letter}
          title={letter}
          size={24}
          {...(letter === selected && { selected: true })}
          testID={`hanzi-choice-${letter}`}
          onPress={() => onSelect(letter)}
        />
      ))}
    </TileRow>
  );
}
