import { pathSegment } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import {
  type AlphabetLetter,
  isLetterList,
  type LetterAudio,
  type LetterClassification,
} from './letterRecords';

const ROOT = '/api/v1/content/letters';

export const alphabetApi = {
  async getPublishedLetters(classification?: LetterClassification): Promise<AlphabetLetter[]> {
    const { data } = await httpClient.get<{ items: AlphabetLetter[] }>(ROOT, {
      query: { classification },
      validate: isLetterList,
    });
    return data.items;
  },

  async getAudio(id: string): Promise<LetterAudio> {
    return (await httpClient.get<LetterAudio>(`${ROOT}/${pathSegment(id)}/audio`)).data;
  },
};
