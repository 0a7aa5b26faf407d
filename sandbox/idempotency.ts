import { Failure } from './answers';

interface Stored {
  body: string;
  answer: Promise<{ status: number; text: string }>;
}

/** A repeated key gets the first answer again, also while the first call still runs. */
export class IdempotentAnswers {
  private readonly stored = new Map<string, Stored>();

  async replay(
    request: { scope: string; body: string; id: string },
    run: () => Promise<Response>,
  ): Promise<Response> {
    const known = this.stored.get(request.scope);
    if (known) {
      if (known.body !== request.body) {
        throw new Failure('CONFLICT', 'The key was used for another request.', {
          reason: 'idempotency_key_reused',
        });
      }
      const { status, text } = await known.answer;
      const envelope = { ...JSON.parse(text), request_id: request.id };
      return Response.json(envelope, { status, headers: { 'x-request-id': request.id } });
    }
    const response = run();
    const answer = response.then(async (given) => ({
      status: given.status,
      text: await given.clone().text(),
    }));
    this.stored.set(request.scope, { body: request.body, answer });
    const { status } = await answer;
    // Refused for a reason that passes: the same key may try again.
    if (status === 401 || status === 429 || status >= 500) this.stored.delete(request.scope);
    return response;
  }
}
