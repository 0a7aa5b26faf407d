/*
 * Fits the shared place search to dates by giving it their search call and their words, while the
 * caller's props decide the filters, the selection and what a choice does.
 */
import {
  PlaceSearchPage,
  type PlacesPageProps,
  type PlaceWords,
} from '../../discovery/places/PlaceSearchPage';
import { datesApi } from '../../social/dates/datesApi';
import { FILTER_COPY } from './filterCopy';

const WORDS: PlaceWords = {
  field: ['搜索会面地点', 'ຄົ້ນຫາຈຸດນັດ'],
  placeholder: ['搜索地点、车站、地址', 'ຄົ້ນຫາສະຖານທີ່, ສະຖານີ, ທີ່ຢູ່'],
  anywhere: FILTER_COPY.anywhere,
  failed: ['地点搜索暂不可用，请重试。', 'ຄົ້ນຫາຈຸດນັດບໍ່ໄດ້ ກະລຸນາລອງໃໝ່.'],
  nothing: ['没有找到地点，请换个关键词。', 'ບໍ່ພົບຈຸດນັດ ກະລຸນາປ່ຽນຄຳຄົ້ນຫາ.'],
  region: ['会面地区', 'ເຂດຈຸດນັດ'],
};

export function DateFilterPlaces(props: PlacesPageProps) {
  // The spread comes first, so the fixed props win over any of the same name.
  return <PlaceSearchPage {...props} name="date" search={datesApi.searchPlaces} words={WORDS} />;
}
