/*
 * Sets up the shared place search page for the partner filter, with its own search call and
 * wording and with the choice marked, and passes the caller's filters and callbacks through.
 */
import { socialApi } from '../../social/api/socialApi';
import { PlaceSearchPage, type PlacesPageProps, type PlaceWords } from './PlaceSearchPage';

/**
 * Each pair holds the Chinese text first and the Lao text second.
 */
const WORDS: PlaceWords = {
  field: ['搜索地点', 'ຄົ້ນຫາສະຖານທີ່'],
  placeholder: ['搜索城市、地区或地点', 'ຄົ້ນຫາເມືອງ ຫຼື ສະຖານທີ່'],
  map: ['地点地图', 'ແຜນທີ່ສະຖານທີ່'],
  anywhere: ['不限地点', 'ບໍ່ຈຳກັດຈຸດ'],
  failed: ['地点搜索暂不可用，请重试。', 'ຄົ້ນຫາສະຖານທີ່ບໍ່ໄດ້ ກະລຸນາລອງໃໝ່.'],
  nothing: ['没有找到相关地点', 'ບໍ່ພົບສະຖານທີ່ທີ່ກ່ຽວຂ້ອງ'],
  region: ['查找地区', 'ເລືອກເຂດ'],
};

export function PartnerFilterPlaces(props: PlacesPageProps) {
  return (
    <PlaceSearchPage
      {...props}
      name="partner"
      search={socialApi.partnerPlaces}
      words={WORDS}
      marksChoice
    />
  );
}
