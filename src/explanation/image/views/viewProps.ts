import type { LanguageCode } from '../../../core/i18n/languageProfile';
import type { PlaybackDisplayState } from '../../../design/playback/playbackState';
import type {
  ImageSide,
  ImageTranslationJob,
  ImageTranslationRecord,
  ImageTranslationRules,
  PrivateImageState,
  ProcessingImage,
} from '../imageRecords';

export interface ImageTranslationViewProps {
  readonly owner: string;
  readonly sourceLanguage: LanguageCode;
  readonly rules: ImageTranslationRules | undefined;
  readonly rulesLoading: boolean;
  readonly image: ProcessingImage | null;
  readonly job: ImageTranslationJob | undefined;
  readonly result: ImageTranslationRecord | undefined;
  readonly busy: boolean;
  readonly detailLoading: boolean;
  /** The job or the record that was asked for does not exist. */
  readonly gone: boolean;
  readonly privateImage: PrivateImageState;
  readonly error: string | null;
  readonly permissionError: boolean;
  /** A submission is held, and the next submit goes on with it. */
  readonly canRetry: boolean;
  /** "region:side" of every bookmark being written. */
  readonly favoriteBusyKeys: readonly string[];
  /** The side whose audio is being prepared, and the one that the player holds. */
  readonly audioBusy: string | null;
  readonly audioOwner: string | null;
  readonly playbackState: PlaybackDisplayState;
  readonly onBack: () => void;
  readonly onHistory: () => void;
  readonly onSwap: () => void;
  readonly onCamera: () => void;
  readonly onLibrary: () => void;
  readonly onSubmit: () => void;
  readonly onHome: () => void;
  readonly onRefresh: () => void;
  readonly onSettings: () => void;
  readonly onEdited: (uri: string) => Promise<void>;
  readonly onCopy: (side: ImageSide, regionId: string) => void;
  readonly onFavorite: (side: ImageSide, regionId: string) => Promise<void>;
  readonly onAudio: (side: ImageSide) => void;
}

export type ResultProps = ImageTranslationViewProps & { readonly result: ImageTranslationRecord };

/** The job waits for a photo that nobody here is sending: the upload was cut off. */
export const isUnsent = ({ job, busy }: Pick<ImageTranslationViewProps, 'job' | 'busy'>) =>
  job?.status === 'awaiting_upload' && !busy;
