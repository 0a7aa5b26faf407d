import type { Connection } from './testing';

/** The read passes as the sandbox answers it, and is refused once `spoil` overwrites its members. */
export async function expectChecked(
  sandbox: Connection['sandbox'],
  read: () => Promise<unknown>,
  spoil: object,
): Promise<void> {
  await read();
  const { handle } = sandbox;
  sandbox.handle = async (request) => {
    const envelope = (await (await handle(request)).json()) as { data: object };
    return Response.json({ ...envelope, data: { ...envelope.data, ...spoil } });
  };
  await expect(read()).rejects.toMatchObject({ code: 'INVALID_RESPONSE_SHAPE' });
}
