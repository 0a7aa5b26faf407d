import { useText } from '../../core/i18n/useText';
import { CurriculumPicture } from '../../learning/content/CurriculumPicture';
import type { TextItem } from '../../learning/content/lessonRecords';
import { materialCopy } from './lessonLabels';

/** The picture of a text item, if it names one. */
export function LessonPicture({ item }: { readonly item: TextItem }) {
  const { pick } = useText();
  if (!item.imageAssetId) return null;
  const image = item.image ?? { assetId: item.imageAssetId, status: 'unavailable' };
  return <CurriculumPicture image={image} label={pick(materialCopy.picture)} />;
}
