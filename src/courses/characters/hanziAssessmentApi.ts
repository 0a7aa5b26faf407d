import { httpClient } from '../../core/http/httpClient';

const PATH = '/api/v1/learning/hanzi-self-assessments';

export type HanziMark = 'mastered' | 'unfamiliar';

export interface HanziAssessmentRecord {
  readonly contentId: string;
  /** Empty or absent while the character is not marked. */
  readonly assessment?: HanziMark | '' | null;
  readonly version: number;
}

export interface MarkedLesson {
  readonly courseId: string;
  readonly lessonId: string;
  readonly revisionId: string;
}

interface HanziAssessmentWrite extends MarkedLesson {
  readonly contentId: string;
  readonly assessment: HanziMark;
  readonly expectedVersion: number;
}

export const hanziAssessmentApi = {
  async read(lesson: MarkedLesson): Promise<readonly HanziAssessmentRecord[]> {
    const { data } = await httpClient.get<{ items: HanziAssessmentRecord[] }>(PATH, {
      query: { ...lesson },
    });
    return data.items;
  },

  async save(body: HanziAssessmentWrite): Promise<HanziAssessmentRecord> {
    return (await httpClient.post<HanziAssessmentRecord>(PATH, body)).data;
  },
};
