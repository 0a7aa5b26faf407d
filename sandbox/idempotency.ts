// Only successes are remembered: the app keeps its key after a refusal and tries again with it.
import { Failure } from './answers';

const reused = (reason = 'idempotency_key_reused') =>
  new Failure('CONFLICT', 'The key was used for another request.', { reason });

/** The image translations have a word of their own for it. */
const reuseReason = (scope: string) =>
  scope.includes('/image-translation') ? 'idempotency_payload_mismatch' : undefined;

/** For a key that travels in the body. */
export class Replays {
  private readonly done = new Map<string, { content: string; answer: string }>();

  /**
   * Does the work once for a key, which names its owner and its operation too. A repeat gets the
   * first answer as it was then. Checks of version and state belong inside the work.
   */
  once<Answer>(key: readonly string[], content: unknown, work: () => Answer): Answer {
    const name = JSON.stringify(key);
    const asked = JSON.stringify([content]);
    const known = this.done.get(name);
    if (known && known.content !== asked) throw reused();
    if (known) return JSON.parse(known.answer).answer;
    const answer = work();
    if (answer instanceof Promise) throw new TypeError('Work done once must not be asynchronous.');
    this.done.set(name, { content: asked, answer: JSON.stringify({ answer }) });
    return answer;
  }
}

interface Success {
  body: string;
  status: number;
  text: string;
}

/** For the `Idempotency-Key` header of any write. A repeat waits while the first call still runs. */
export class IdempotentAnswers {
  private readonly attempts = new Map<string, Promise<Success | null>>();

  async replay(
    request: { scope: string; body: string; id: string },
    run: () => Promise<Response>,
  ): Promise<Response> {
    const { scope, body, id } = request;
    for (let earlier = this.attempts.get(scope); earlier; earlier = this.attempts.get(scope)) {
      const success = await earlier;
      if (!success) continue;
      if (success.body !== body) throw reused(reuseReason(scope));
      const envelope = { ...JSON.parse(success.text), request_id: id };
      return Response.json(envelope, { status: success.status, headers: { 'x-request-id': id } });
    }
    const response = run();
    const forget = () => {
      this.attempts.delete(scope);
      return null;
    };
    const attempt = response.then(
      async (given) =>
        given.ok ? { body, status: given.status, text: await given.clone().text() } : forget(),
      forget,
    );
    this.attempts.set(scope, attempt);
    await attempt;
    return response;
  }
}
