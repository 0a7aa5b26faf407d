import { answerOf, pathSegment } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import {
  type AlphabetLetter,
  type LetterAudio,
  type LetterClassification,
  letterList,
} from './letterRecords';

const ROOT = '/api/v1/content/letters';

export const alphabetApi = {
  async getPublishedLetters(classification?: LetterClassification): Promise<AlphabetLetter[]> {
    return answerOf(letterList, await httpClient.get(ROOT, { query: { classification } })).items;
  },

  async getAudio(id: string): Promise<LetterAudio> {
    return (await httpClient.get<LetterAudio>(`${ROOT}/${pathSegment(id)}/audio`)).data;
  },
};
