import type { z } from 'zod';
import { answerOf } from '../../core/http/checked';
import type { HttpCallOptions } from '../../core/http/httpClient';
import { readingUuid } from './readingRecords';

export interface ReadingClient {
  get(path: string, options?: HttpCallOptions): Promise<{ readonly data: unknown }>;
  post(
    path: string,
    body?: unknown,
    options?: HttpCallOptions,
  ): Promise<{ readonly data: unknown }>;
}

/** A UUID needs no encoding, and nothing else gets into a request. */
export const uuid = (value: string): string => readingUuid.parse(value);

export const onDevice = (deviceKey: string) => ({ device_key: uuid(deviceKey) });

/** How both protocols ask; they differ in what they call an answer of the wrong shape. */
export function createRequests(client: ReadingClient, invalid: string) {
  async function read<Schema extends z.ZodType>(
    schema: Schema,
    path: string,
    query: HttpCallOptions['query'],
    signal: AbortSignal | undefined,
  ) {
    const headers = { 'Cache-Control': 'no-store' };
    const answer = await client.get(path, { query, headers, signal, strictEnvelope: true });
    return answerOf(schema, answer, invalid);
  }

  return {
    read,

    /** Makes the read of one record; its path is "<base>/<id>", or what lies `below` that. */
    readOne:
      <Schema extends z.ZodType>(schema: Schema, base: string, below = '') =>
      async (id: string, deviceKey: string, signal?: AbortSignal) =>
        read(schema, `${base}/${uuid(id)}${below}`, onDevice(deviceKey), signal),

    async write<Schema extends z.ZodType>(
      schema: Schema,
      path: string,
      body: unknown,
      requestKey: string,
      signal: AbortSignal | undefined,
    ) {
      const headers = { 'Idempotency-Key': uuid(requestKey) };
      const answer = await client.post(path, body, { headers, signal, strictEnvelope: true });
      return answerOf(schema, answer, invalid);
    },
  };
}

/** Makes a write to a round; its path is "<base>/<round>/<step>". */
export function roundWrites(write: ReturnType<typeof createRequests>['write'], base: string) {
  return <Input, Schema extends z.ZodType>(step: string, input: z.ZodType<Input>, answer: Schema) =>
    async (roundId: string, body: Input, requestKey: string, signal?: AbortSignal) =>
      write(answer, `${base}/${uuid(roundId)}/${step}`, input.parse(body), requestKey, signal);
}

/** Makes a write to an item or an attempt, which `pathOf` finds. */
export function itemWrites(
  write: ReturnType<typeof createRequests>['write'],
  pathOf: (roundId: string, itemId: string) => string,
) {
  return <Input, Schema extends z.ZodType>(step: string, input: z.ZodType<Input>, answer: Schema) =>
    async (roundId: string, itemId: string, body: Input, key: string, signal?: AbortSignal) =>
      write(answer, `${pathOf(roundId, itemId)}/${step}`, input.parse(body), key, signal);
}
