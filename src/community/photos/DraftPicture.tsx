/*
 * Turns a draft file's uri into an image source and shows it through PictureView.
 */
import { images } from '../../platform/images';
import { PictureView } from '../../platform/PictureView';
import { postComposerStyles } from '../widgets/postComposerStyles';

interface DraftPictureProps {
  readonly uri: string;
  readonly label?: string | undefined;
  /**
   * True fits the whole picture inside the parent; the default fills the parent and crops what
   * sticks out.
   */
  readonly contain?: boolean | undefined;
}

/** A file of the draft, filling its parent. */
export function DraftPicture({ uri, label = '', contain = false }: DraftPictureProps) {
  return (
    <PictureView
      source={images.source(uri)}
      accessibilityLabel={label}
      contentFit={contain ? 'contain' : 'cover'}
      style={postComposerStyles.cover}
    />
  );
}
