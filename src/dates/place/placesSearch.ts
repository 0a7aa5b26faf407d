import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { Coordinates } from '../../platform/map/mapTypes';
import { datesApi } from '../../social/dates/datesApi';
import { PLACE_CATEGORIES } from './placeCopy';
import { kilometresBetween } from './placeRules';

const AROUND_KM = 50;

export interface PlaceSearchResult extends Coordinates {
  readonly id: string;
  readonly name: string;
  /** Words for its category. */
  readonly type?: string | undefined;
  readonly address?: string | undefined;
}

export interface DatePlacesSearch {
  searchByText(text: string, latitude: number, longitude: number): Promise<PlaceSearchResult[]>;
}

/** The service knows neither a centre nor categories, so both are applied to its answer. */
export const datePlacesSearch = (language: LanguageCode): DatePlacesSearch => ({
  async searchByText(text, latitude, longitude) {
    const type = PLACE_CATEGORIES.find(({ key }) => key === text)?.key;
    const away = (place: Coordinates) => kilometresBetween({ latitude, longitude }, place);
    const places = await datesApi.searchPlaces(text, language);
    // A category asks what is around; one hit in another town would zoom the map out to the country.
    const around = type ? places.filter((place) => away(place) <= AROUND_KM) : [];
    return (around.length > 0 ? around : places)
      .map(({ bounds: _bounds, ...place }) => ({ ...place, type }))
      .sort((one, other) => away(one) - away(other));
  },
});
