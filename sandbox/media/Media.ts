import { createHash, createHmac, randomBytes } from 'node:crypto';
import { Failure } from '../answers';
import type { Clock } from '../clock';
import { type SpokenLanguage, speechOf, type Voice } from './speech';

export type Bytes = Uint8Array<ArrayBuffer>;

export const MEDIA_PATH = '/api/v1/media';

export interface MediaSource {
  /** The same for the same content, such as `chat-asset <id>`. It never shows in the address. */
  key: string;
  contentType: string;
  /** Asked at each download; null when the content is gone. */
  bytes(): Bytes | null | Promise<Bytes | null>;
}

export interface SignedLink {
  url: string;
  expiresAt: string;
  contentType: string;
}

export interface LinkOptions {
  /** How long it lasts; ten minutes when not given. */
  seconds?: number;
  /** A new address with its whole lifetime, though the last one is still young. */
  fresh?: boolean;
}

interface Offer {
  source: MediaSource;
  last: { expires: number; lifetime: number };
}

const USUAL_SECONDS = 600;

/** Absolute addresses that need no token, can't be guessed and run out. */
export class Media {
  /** Under which the sandbox was last reached. */
  origin = 'http://sandbox.test';
  /** A switch: the lifetime of all links given from now on. */
  forcedSeconds: number | null = null;
  private secret = randomBytes(32);
  private readonly offers = new Map<string, Offer>();

  constructor(private readonly clock: Clock) {}

  /** A public path as an address with no signature. */
  absolute(path: string): string {
    return this.origin + path;
  }

  /** The address stays the same for half its lifetime, since the phone keeps files by address. */
  link(source: MediaSource, { seconds = USUAL_SECONDS, fresh }: LinkOptions = {}): SignedLink {
    const id = createHash('sha256').update(source.key).digest('hex').slice(0, 32);
    const now = this.clock.now();
    const lifetime = Math.round((this.forcedSeconds ?? seconds) * 1000);
    const known = this.offers.get(id)?.last;
    const young = known?.lifetime === lifetime && known.expires - now > lifetime / 2;
    const last = young && !fresh ? known : { expires: now + lifetime, lifetime };
    this.offers.set(id, { source, last });
    const { contentType } = source;
    const name = `${id}.${/\/(\w+)/.exec(contentType)?.[1] ?? 'bin'}`;
    const query = `expires=${last.expires}&signature=${this.sign(id, String(last.expires))}`;
    const url = this.absolute(`${MEDIA_PATH}/${name}?${query}`);
    return { url, expiresAt: this.clock.iso(last.expires), contentType };
  }

  /** A text to listen to. The sound is made only when somebody fetches it. */
  speech(
    text: string,
    language: SpokenLanguage,
    { voice = 0, ...options }: LinkOptions & { voice?: Voice } = {},
  ): SignedLink {
    const key = `speech ${language} ${voice} ${text}`;
    const bytes = () => speechOf(text, language, voice);
    return this.link({ key, contentType: 'audio/wav', bytes }, options);
  }

  /** A switch: every address given so far is refused, whatever time it names. */
  revokeAll(): void {
    this.secret = randomBytes(32);
  }

  /** What lies behind the last part of an address. */
  async open(
    name: string,
    { expires = '', signature }: Record<string, string>,
  ): Promise<{ bytes: Bytes; contentType: string }> {
    const [id = ''] = name.split('.');
    if (signature !== this.sign(id, expires) || Number(expires) <= this.clock.now()) {
      throw new Failure('FORBIDDEN', 'This address is not good any more.');
    }
    const source = this.offers.get(id)?.source;
    const bytes = await source?.bytes();
    if (!source || !bytes) throw new Failure('NOT_FOUND', 'This content is gone.');
    return { bytes, contentType: source.contentType };
  }

  private sign(id: string, expires: string): string {
    return createHmac('sha256', this.secret).update(`${id} ${expires}`).digest('hex').slice(0, 32);
  }
}
