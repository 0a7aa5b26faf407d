// One to nine pictures on their way as one message. The batch keeps its key, its uploaded assets and
// its body through every retry. It lives until a read shows the message, the page closes while it waits
// for a retry, or a loaded snapshot forbids pictures; one that is being read again forbids nothing.
import type { TextPair } from '../../core/i18n/useText';
import { createStore } from '../../core/state/store';
import { randomUuid } from '../../platform/crypto';
import type { PickedImage, PickerSource, PickOptions } from '../../platform/pictureTypes';
import type { ChatImageBody } from '../api/records';
import { chatOutcomeUnknown } from '../common/sendErrors';
import type { Access } from '../conversation/access';
import type { ConversationContext } from '../conversation/context';
import { sendErrorPair } from '../conversation/notices';
import type { Selection } from '../conversation/selection';
import { quoting } from '../sending/intents';

export interface ImagePorts {
  readonly pickImages: (from: PickerSource, how: PickOptions) => Promise<PickedImage[] | null>;
  /** Deletes a copy that the picker has made. */
  readonly removeFile: (uri: string) => void;
}

export type BatchPhase = 'uploading' | 'sending' | 'unknown' | 'upload-failed' | 'send-failed';

export interface BatchState {
  /** Empty while there is no batch. */
  readonly uris: readonly string[];
  readonly phase: BatchPhase;
  readonly uploaded: number;
  readonly error: TextPair | null;
  readonly pickFailed: boolean;
}

interface Batch {
  readonly key: string;
  readonly images: readonly PickedImage[];
  readonly assets: string[];
  body: ChatImageBody | null;
  /** Once the server has accepted it: how many reads had begun by then. */
  acceptedAfter: number | null;
}

export type ImageBatch = ReturnType<typeof createImageBatch>;

const MOST_IMAGES = 9;
const LARGEST_IMAGE = 10_485_760;
const TRY_AGAIN: TextPair = ['请重试', 'ລອງໃໝ່'];

const isSendable = (images: readonly PickedImage[]) =>
  images.length >= 1 &&
  images.length <= MOST_IMAGES &&
  images.every(({ base64, fileSize = 0 }) => base64 && fileSize <= LARGEST_IMAGE);

export function createImageBatch(
  { account, id, resource, transport, life, notices }: ConversationContext,
  access: Access,
  selection: Selection,
  { pickImages, removeFile }: ImagePorts,
) {
  const { getSnapshot, subscribe, update } = createStore<BatchState>({
    uris: [],
    phase: 'uploading',
    uploaded: 0,
    error: null,
    pickFailed: false,
  });
  const owner = `chat:${account}:${id}`;
  let batch: Batch | null = null;
  let picking = false;
  /** The one whose upload or send is under way. It may have been listed, and so ended, by now. */
  let running: Batch | null = null;

  const isAllowed = () => life.isCurrent() && (!resource.value || access.getSnapshot().images);
  const replyId = () => selection.getSnapshot().reply?.message_id;

  function removeCopies(images: readonly PickedImage[]): void {
    try {
      for (const { uri } of images) removeFile(uri);
    } catch {
      // They lie in the cache directory, which the system empties when it needs the room.
    }
  }

  function drop(): void {
    if (!batch) return;
    removeCopies(batch.images);
    batch = null;
    update({ uris: [] });
  }

  function endReply({ body }: Batch): void {
    if (replyId() === body?.reply_to_message_id) selection.cancelReply();
  }

  /** Ends the batch once a read of the server accounts for it, also if no answer has come. */
  function settle(): void {
    if (!batch) return;
    const { key, acceptedAfter } = batch;
    const { value, acceptedLoad } = resource.getSnapshot();
    const isListed = value?.messages.some((message) => message.client_message_id === key);
    if (!isListed && acceptedLoad <= (acceptedAfter ?? acceptedLoad)) return;
    if (acceptedAfter === null) endReply(batch);
    notices.retract(key);
    drop();
  }

  function hold(images: readonly PickedImage[], phase: BatchPhase): void {
    batch = { key: randomUuid(), images, assets: [], body: null, acceptedAfter: null };
    update({ uris: images.map(({ uri }) => uri), uploaded: 0, phase, error: null });
  }

  /** Uploads what is still missing; null when the batch was dropped meanwhile. */
  async function prepare(own: Batch): Promise<ChatImageBody | null> {
    const quote = quoting(replyId());
    update({ phase: 'uploading' });
    for (const { base64 = '' } of own.images.slice(own.assets.length)) {
      const { asset_id: asset } = await transport.uploadRequest(id);
      if (batch !== own) return null;
      await transport.upload(asset, base64);
      if (batch !== own) return null;
      update({ uploaded: own.assets.push(asset) });
    }
    return { client_message_id: own.key, asset_ids: own.assets, ...quote };
  }

  async function send(): Promise<void> {
    const own = batch;
    if (!own || running === own || own.acceptedAfter !== null) return;
    running = own;
    notices.retract(own.key);
    try {
      own.body ??= await prepare(own);
      if (!own.body) return;
      update({ phase: 'sending' });
      await transport.send(id, own.body);
      if (batch !== own) return;
      own.acceptedAfter = resource.loadsBegun;
      endReply(own);
      if (!life.isOpen()) drop();
      resource.invalidate();
    } catch (failure) {
      if (batch !== own) return;
      if (!life.isOpen()) drop();
      const afterUpload = chatOutcomeUnknown(failure) ? 'unknown' : 'send-failed';
      const phase = own.body ? afterUpload : 'upload-failed';
      update({ phase, error: sendErrorPair(failure, TRY_AGAIN) });
      notices.failed(failure, own.key);
    } finally {
      if (running === own) running = null;
    }
  }

  async function pick(source: PickerSource): Promise<void> {
    if (picking || (batch && batch.acceptedAfter === null)) return;
    drop();
    picking = true;
    update({ pickFailed: false });
    const options = { limit: MOST_IMAGES, quality: 0.9, base64: true, owner };
    // A picker that fails and one that brings nothing usable get the same dialog.
    const images = await pickImages(source, options).catch(() => []);
    picking = false;
    if (!images) return;
    if (!isAllowed() || !isSendable(images)) {
      removeCopies(images);
      update({ pickFailed: isAllowed() });
      return;
    }
    hold(images, 'uploading');
    await send();
  }

  return {
    getSnapshot,
    subscribe,
    send,
    open: () => pick('library'),
    openCamera: () => pick('camera'),
    closeDialog: () => update({ pickFailed: false }),

    /** Takes up the pictures whose pick the end of the app cut off. The person says when they go. */
    async regain(interruptedPick: (owner: string) => Promise<PickedImage[] | null>): Promise<void> {
      const images = await interruptedPick(owner).catch(() => null);
      if (!images) return;
      if (!picking && !batch && isAllowed() && isSendable(images)) hold(images, 'upload-failed');
      else removeCopies(images);
    },

    start() {
      const unsubscribe = resource.subscribe(() => {
        if (isAllowed()) settle();
        else drop();
      });
      return () => {
        unsubscribe();
        // What is on its way goes on without the page.
        if (running !== batch) drop();
      };
    },
  };
}
