/*
 * Sends a picture through the sandbox, in an ordinary chat and in a dating chat, and checks that
 * an answer whose `url` is not a text is refused when the picture's address is asked for.
 */
import { pictureOf } from '../../../sandbox/pictures/library';
import { expectChecked } from '../../../sandbox/spoiling';
import { createPhone } from '../conversation/testing';
import { chatApi } from './chatApi';
import { dateChatApi } from './dateChatApi';

test.each([
  { dating: false, url: -1 },
  { dating: true, url: {} },
])('the address of a picture is a text, or is refused: %j', async ({ dating, url }) => {
  const { sandbox, act, server, applicationId } = createPhone({ dating });
  // The dating case first moves its application and date to confirmed; the ordinary chat has no
  // such step.
  if (dating)
    act.moveDate(applicationId, { application_status: 'confirmed', date_status: 'confirmed' });
  const api = dating ? dateChatApi(applicationId) : chatApi;
  const { asset_id: asset } = await api.uploadRequest(server.id);
  await api.upload(asset, Buffer.from(pictureOf('scene-mekong.avatar') ?? []).toString('base64'));
  await api.send(server.id, { client_message_id: crypto.randomUUID(), asset_ids: [asset] });
  const { messages } = await api.history(server.id);
  // The message is looked up in the history by its asset, because the id is needed for the address
  // and the answer to `send` is not used.
  const message = messages.find(({ asset_ids }) => asset_ids?.includes(asset))?.message_id ?? '';
  await expectChecked(sandbox, () => api.image(server.id, message, asset), { url });
});
