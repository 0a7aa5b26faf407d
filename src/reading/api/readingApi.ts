import { httpClient } from '../../core/http/httpClient';
import {
  acknowledgementSchema,
  actionSchema,
  audioSchema,
  type CreateInput,
  createInputSchema,
  createResponseSchema,
  feedbackInputSchema,
  feedbackResponseSchema,
  type ReadingAction,
  receiptSchema,
  reportInputSchema,
  roundSchema,
  summarySchema,
  versionInputSchema,
  type WorkbookQuery,
  workbookDetailSchema,
  workbookPageSchema,
  workbookQuerySchema,
} from './readingRecords';
import {
  createRequests,
  itemWrites,
  onDevice,
  type ReadingClient,
  roundWrites,
  uuid,
} from './requests';

const WORKBOOKS = '/api/v1/content/reading-workbooks';
const ROUNDS = '/api/v1/learning/reading-rounds';

export const itemPath = (roundId: string, itemId: string): string =>
  `${ROUNDS}/${uuid(roundId)}/items/${uuid(itemId)}`;

function createReadingApi(client: ReadingClient) {
  const { read, readOne, write } = createRequests(client, 'Invalid reading response');
  const toRound = roundWrites(write, ROUNDS);
  const toItem = itemWrites(write, itemPath);
  return {
    workbooks: async (query: WorkbookQuery, signal?: AbortSignal) =>
      read(workbookPageSchema, WORKBOOKS, workbookQuerySchema.parse(query), signal),
    workbook: readOne(workbookDetailSchema, WORKBOOKS),
    round: readOne(roundSchema, ROUNDS),
    summary: readOne(summarySchema, ROUNDS, '/summary'),
    async receipt(key: string, action: ReadingAction, deviceKey: string, signal?: AbortSignal) {
      const query = { ...onDevice(deviceKey), action: actionSchema.parse(action) };
      return read(receiptSchema, `${ROUNDS}/receipts/${uuid(key)}`, query, signal);
    },
    audio: async (roundId: string, itemId: string, deviceKey: string, signal?: AbortSignal) =>
      read(audioSchema, `${itemPath(roundId, itemId)}/audio`, onDevice(deviceKey), signal),
    create: async (input: CreateInput, requestKey: string, signal?: AbortSignal) =>
      write(createResponseSchema, ROUNDS, createInputSchema.parse(input), requestKey, signal),
    resume: toRound('resume', versionInputSchema, roundSchema),
    end: toRound('end', versionInputSchema, summarySchema),
    reveal: toItem('reveal', versionInputSchema, roundSchema),
    feedback: toItem('feedback', feedbackInputSchema, feedbackResponseSchema),
    report: toItem('playback-report', reportInputSchema, acknowledgementSchema),
  };
}

export const readingApi = createReadingApi(httpClient);
export type ReadingApi = typeof readingApi;
