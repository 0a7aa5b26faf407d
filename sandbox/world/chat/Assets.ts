/*
 * Holds the pictures and voices of chat in memory and decides who may fill, send and open them. An
 * upload passes through `slot`, `fill` and `claim` in that order, and the `sent` flag closes it to
 * the first two steps' repetition. Samples skip this path: they are added with their bytes and
 * already marked as sent. `link` serves both kinds, but only by way of a message that names the
 * asset.
 */
import { randomUUID } from 'node:crypto';
import type { ChatLanguage } from '../../../src/chat/api/records';
import { Failure } from '../../answers';
import type { Media, MediaSource } from '../../media/Media';
import { speechOf } from '../../media/speech';
import { checkedPicture, uploadedBytes } from '../../media/uploads';
import { pictureOf } from '../../pictures/library';
import type { Content, Conversation, Message } from './conversation';

const LINK_SECONDS = 300;

export type AssetKind = 'image' | 'voice';

interface Speech {
  readonly text: string;
  readonly source_language: ChatLanguage;
}

interface Asset {
  readonly owner: string;
  readonly conversation: Conversation;
  readonly kind: AssetKind;
  /**
   * For a picture, `fill` replaces this with the type found in the upload; a voice keeps what its
   * slot was given.
   */
  contentType: string;
  /** Null until the slot is filled. */
  bytes: MediaSource['bytes'] | null;
  /**
   * Set once by `claim` and never taken back, so an asset cannot go into a second message or
   * change after it was sent.
   */
  sent: boolean;
  /** What a sample voice says. */
  readonly speech?: Speech;
}

function assetIdsOf(content: Content): readonly string[] {
  if (content.type === 'voice') return [content.voice.asset_id];
  return content.type === 'image' ? content.assetIds : [];
}

/** Pictures and voices. Each belongs to one account and one conversation, and to one message. */
export class Assets {
  private readonly all = new Map<string, Asset>();

  constructor(private readonly media: Media) {}

  slot(owner: string, conversation: Conversation, kind: AssetKind, contentType = ''): string {
    return this.add({ owner, conversation, kind, contentType, bytes: null, sent: false });
  }

  /** `ofDate` tells under which of the two services the upload came. */
  fill(owner: string, id: string, base64: string, ofDate: boolean): void {
    const asset = this.all.get(id);
    // An unknown id, another account's asset and the wrong service all get the same answer, so the
    // caller does not learn which it was.
    if (asset?.owner !== owner || ofDate !== (asset.conversation.applicationId !== null)) {
      throw new Failure('NOT_FOUND', 'No such upload.');
    }
    if (asset.sent) throw new Failure('CONFLICT', 'This has been sent already.');
    // A browser records in another format than it was asked for, so voices are taken as they come.
    const { bytes, contentType } =
      asset.kind === 'image'
        ? checkedPicture(base64)
        : { bytes: uploadedBytes(base64), contentType: asset.contentType };
    // Until it is sent, a slot can be filled again, and the later upload replaces the earlier.
    Object.assign(asset, { contentType, bytes: () => bytes });
  }

  /** Binds the assets of a message to it, all or none. */
  claim(owner: string, conversation: Conversation, content: Content): void {
    const ids = assetIdsOf(content);
    const usable = [...new Set(ids)]
      .flatMap((id) => this.all.get(id) ?? [])
      .filter((asset) => asset.owner === owner && asset.conversation === conversation)
      .filter((asset) => asset.kind === content.type && asset.bytes && !asset.sent);
    // Compared with the ids as given, not with the set: the same picture twice makes two ids but
    // one usable asset, and is refused. A text has no ids and passes. Nothing is marked before
    // this check, so a refusal leaves every asset usable.
    if (usable.length < ids.length) {
      throw new Failure('VALIDATION_ERROR', 'An asset is not an upload of yours for this message.');
    }
    for (const asset of usable) asset.sent = true;
  }

  /** An address that dies with a recall. */
  link(message: Message, kind: AssetKind, id: string): { url: string; expires_at: string } {
    // The id must stand in this very message, or a member could open any asset through any
    // message.
    const asset = assetIdsOf(message.content).includes(id) ? this.all.get(id) : undefined;
    if (asset?.kind !== kind) throw new Failure('NOT_FOUND', 'The message has no such asset.');
    const { url, expiresAt } = this.media.link(
      {
        key: `chat-asset ${id}`,
        contentType: asset.contentType,
        // Looks at the message each time it is called, so a recall also takes effect on links
        // given out before it.
        bytes: () => (message.recalled ? null : (asset.bytes?.() ?? null)),
      },
      { seconds: LINK_SECONDS, fresh: true },
    );
    return { url, expires_at: expiresAt };
  }

  /**
   * Undefined for an uploaded voice, for which `transcribe` then uses a fixed sentence.
   */
  speechIn(id: string): Speech | undefined {
    return this.all.get(id)?.speech;
  }

  samplePicture(owner: string, conversation: Conversation, scene: string): string {
    // A function, so that the picture is fetched when somebody opens it and not while samples are
    // planted.
    const bytes = () => pictureOf(`scene-${scene}.feed`);
    return this.add({
      owner,
      conversation,
      kind: 'image',
      contentType: 'image/png',
      bytes,
      sent: true,
    });
  }

  sampleVoice(owner: string, conversation: Conversation, speech: Speech): string {
    const bytes = () => speechOf(speech.text, speech.source_language);
    return this.add({
      owner,
      conversation,
      kind: 'voice',
      contentType: 'audio/wav',
      bytes,
      sent: true,
      speech,
    });
  }

  private add(asset: Asset): string {
    const id = randomUUID();
    this.all.set(id, asset);
    return id;
  }
}
