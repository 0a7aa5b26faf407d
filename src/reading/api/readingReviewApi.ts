import { httpClient } from '../../core/http/httpClient';
import { itemPath } from './readingApi';
import {
  acknowledgementSchema,
  audioSchema,
  feedbackInputSchema,
  reportInputSchema,
  versionInputSchema,
  type WorkbookQuery,
} from './readingRecords';
import {
  createRequests,
  itemWrites,
  onDevice,
  type ReadingClient,
  roundWrites,
  uuid,
} from './requests';
import {
  type IssueInput,
  issueInputSchema,
  issueReceiptSchema,
  type Protocol,
  type ReviewAction,
  type ReviewCreateInput,
  reviewActionSchema,
  reviewCreateInputSchema,
  reviewCreateResponseSchema,
  reviewReceiptSchema,
  reviewRoundSchema,
  reviewWorkbookPageSchema,
  reviewWorkbookSchema,
  tailInputSchema,
} from './reviewRecords';

const BASE = '/api/v1/learning/reading-review-rounds';

const attemptPath = (roundId: string, attemptId: string) =>
  `${BASE}/${uuid(roundId)}/attempts/${uuid(attemptId)}`;

function createReadingReviewApi(client: ReadingClient) {
  const { read, readOne, write } = createRequests(client, 'Invalid reading review response');
  const toRound = roundWrites(write, BASE);
  const toAttempt = itemWrites(write, attemptPath);
  return {
    workbooks: (query: WorkbookQuery, signal?: AbortSignal) =>
      read(reviewWorkbookPageSchema, `${BASE}/workbooks`, query, signal),
    workbook: readOne(reviewWorkbookSchema, `${BASE}/workbooks`),
    round: readOne(reviewRoundSchema, BASE),
    summary: readOne(reviewRoundSchema, BASE, '/summary'),
    async receipt(key: string, action: ReviewAction, deviceKey: string, signal?: AbortSignal) {
      const query = { ...onDevice(deviceKey), action: reviewActionSchema.parse(action) };
      return read(reviewReceiptSchema, `${BASE}/receipts/${uuid(key)}`, query, signal);
    },
    audio: async (roundId: string, attemptId: string, deviceKey: string, signal?: AbortSignal) =>
      read(audioSchema, `${attemptPath(roundId, attemptId)}/audio`, onDevice(deviceKey), signal),
    create: async (input: ReviewCreateInput, key: string, signal?: AbortSignal) =>
      write(reviewCreateResponseSchema, BASE, reviewCreateInputSchema.parse(input), key, signal),
    resume: toRound('resume', versionInputSchema, reviewRoundSchema),
    end: toRound('end', versionInputSchema, reviewRoundSchema),
    tail: toRound('tail', tailInputSchema, reviewRoundSchema),
    reveal: toAttempt('reveal', versionInputSchema, reviewRoundSchema),
    feedback: toAttempt('feedback', feedbackInputSchema, reviewRoundSchema),
    report: toAttempt('playback-report', reportInputSchema, acknowledgementSchema),
    async issue(
      roundId: string,
      itemId: string,
      protocol: Protocol,
      input: IssueInput,
      requestKey: string,
      signal?: AbortSignal,
    ) {
      const path = `${(protocol === 2 ? attemptPath : itemPath)(roundId, itemId)}/content-issue`;
      return write(issueReceiptSchema, path, issueInputSchema.parse(input), requestKey, signal);
    },
    issueReceipt: readOne(issueReceiptSchema, `${BASE}/content-issue-receipts`),
  };
}

export const readingReviewApi = createReadingReviewApi(httpClient);
export type ReadingReviewApi = typeof readingReviewApi;
