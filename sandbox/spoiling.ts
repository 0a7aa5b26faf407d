import type { Connection } from './testing';

/** Calls are applied, but `spoil` overwrites members of their answers, until the result is called. */
export function spoilAnswers(sandbox: Connection['sandbox'], spoil: object): () => void {
  const { handle } = sandbox;
  sandbox.handle = async (request) => {
    const envelope = (await (await handle(request)).json()) as { data: object };
    return Response.json({ ...envelope, data: { ...envelope.data, ...spoil } });
  };
  return () => {
    sandbox.handle = handle;
  };
}

/** The read passes as the sandbox answers it, and is refused once `spoil` overwrites its members. */
export async function expectChecked(
  sandbox: Connection['sandbox'],
  read: () => Promise<unknown>,
  spoil: object,
): Promise<void> {
  await read();
  spoilAnswers(sandbox, spoil);
  await expect(read()).rejects.toMatchObject({ code: 'INVALID_RESPONSE_SHAPE' });
}
