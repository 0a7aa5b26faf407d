/*
 * Keeps finished translations with their speech, lists them by account and surface, and lets a
 * whole translation or one side of it be bookmarked. Records enter through add and stay in one
 * map; leaving a history just clears their surface. Bookmarks point at the record itself, which is
 * why they outlast that removal. The views for the app are put together on request, so speech
 * turns up in them once the clock makes it ready.
 */
import { randomUUID } from 'node:crypto';
import { searchKey } from '../../../src/core/i18n/laoSpelling';
import type {
  FavoriteState,
  TranslationAudio,
  TranslationBookmarkItem,
  TranslationBookmarks,
  TranslationHistoryItem,
  TranslationSide,
  TranslationSurface,
} from '../../../src/translation/jobs/translationTypes';
import { Failure } from '../../answers';
import { otherLanguage } from '../content/materials';
import type { Learnable } from '../people';
import type { Ground } from '../world';
import { type Speech, type SpeechOutcome, speechFor, speechStatus } from './speech';

export interface NewRecord {
  accountId: string;
  /** Whose history lists it; null for one that can only be bookmarked, such as an image's region. */
  surface: TranslationSurface | null;
  source: string;
  translation: string;
  /**
   * The language translated into; that of the source is taken to be the other of the two.
   */
  target: Learnable;
  simulated?: boolean;
  id?: string;
  /** When its text was ready; its speech follows within two seconds. */
  at?: number;
  /**
   * How the speech of either side turns out; a side left out is passed on as undefined.
   */
  speech?: Partial<Record<TranslationSide, SpeechOutcome | undefined>>;
  /** Its speech is listed by id alone, so that the app has to ask for an address. */
  withoutAddresses?: boolean;
}

export interface TranslationRecord extends Required<Omit<NewRecord, 'speech'>> {
  /** Tells records of one moment apart. */
  number: number;
  speech: Record<TranslationSide, Speech>;
}

export interface Bookmark {
  id: string;
  /**
   * Drawn from the same counter as the records' numbers, so no bookmark shares a number with a
   * record.
   */
  number: number;
  record: TranslationRecord;
  /** Null for the whole translation. */
  side: TranslationSide | null;
}

/** Finished translations: the histories of the three surfaces, and the one store of bookmarks. */
export class TranslationRecords {
  private readonly records = new Map<string, TranslationRecord>();
  /**
   * Replaced by a new array when a bookmark is taken off, so a list handed out earlier does not
   * change.
   */
  private bookmarks: Bookmark[] = [];
  private count = 0;

  constructor(private readonly ground: Ground) {}

  add({ speech = {}, ...given }: NewRecord): TranslationRecord {
    const at = given.at ?? this.ground.clock.now();
    // Order matters in this object: what is given overrides the defaults before it, while time,
    // number and speech come last and override what is given. An id may thus be chosen by the
    // caller, but not a number.
    const record: TranslationRecord = {
      id: randomUUID(),
      simulated: false,
      withoutAddresses: false,
      ...given,
      at,
      number: ++this.count,
      speech: {
        source: speechFor(given.source, otherLanguage(given.target), at, speech.source),
        target: speechFor(given.translation, given.target, at, speech.target),
      },
    };
    this.records.set(record.id, record);
    return record;
  }

  get(accountId: string, id: string): TranslationRecord {
    const record = this.records.get(id);
    // A missing record has no account, so it fails this comparison too and can't be told from
    // another person's.
    if (record?.accountId !== accountId) throw new Failure('NOT_FOUND', 'No such translation.');
    return record;
  }

  history(accountId: string, surface: TranslationSurface): TranslationRecord[] {
    // Records come in the order in which they were added, which need not be that of their times.
    return this.ownedBy(accountId).filter((record) => record.surface === surface);
  }

  /** Takes it off its history. Its bookmarks stay. */
  remove(accountId: string, id: string, surface: TranslationSurface): void {
    const record = this.get(accountId, id);
    // A record already taken off has a null surface, so removing it twice ends in NOT_FOUND.
    if (record.surface !== surface) throw new Failure('NOT_FOUND', 'Not in this history.');
    record.surface = null;
  }

  clear(accountId: string, surface: TranslationSurface): void {
    // The history is a list of its own, so clearing surfaces in the loop does not make it skip
    // records.
    for (const record of this.history(accountId, surface)) record.surface = null;
  }

  bookmarksOf(accountId: string, search = ''): Bookmark[] {
    // The search and the texts go through the same key, so they are compared in one form. A match
    // in either the source or the translation is enough.
    const wanted = searchKey(search);
    return this.bookmarks.filter(
      ({ record }) =>
        record.accountId === accountId &&
        [record.source, record.translation].some((text) => searchKey(text).includes(wanted)),
    );
  }

  favorite(record: TranslationRecord, side: TranslationSide | null): FavoriteState {
    // Record and side must both match, and null counts as a side of its own. One record can so
    // have three bookmarks: whole, source and target.
    const found = this.bookmarks.find((item) => item.record === record && item.side === side);
    return { id: found?.id ?? null, bookmarked: found !== undefined };
  }

  /**
   * Repeating a call changes nothing: switching on twice keeps the first id, and switching off
   * what is not bookmarked removes nothing. The state is looked up again at the end, so the answer
   * holds a new id or null.
   */
  setFavorite(record: TranslationRecord, side: TranslationSide | null, on: boolean): FavoriteState {
    const { id } = this.favorite(record, side);
    if (on && !id) this.bookmarks.push({ id: randomUUID(), number: ++this.count, record, side });
    if (!on) this.bookmarks = this.bookmarks.filter((item) => item.id !== id);
    return this.favorite(record, side);
  }

  removeBookmark(accountId: string, bookmarkId: string): FavoriteState {
    // Looking among the account's own bookmarks keeps one person from removing another's by id.
    const found = this.bookmarksOf(accountId).find(({ id }) => id === bookmarkId);
    if (!found) throw new Failure('NOT_FOUND', 'No such bookmark.');
    return this.setFavorite(found.record, found.side, false);
  }

  /** A new address for speech that is ready. */
  playback(accountId: string, speechId: string): TranslationAudio {
    // Both sides of all the account's records are searched, including those taken off their
    // history, so a bookmark can still be played.
    const speech = this.ownedBy(accountId)
      .flatMap((record) => Object.values(record.speech))
      .find(({ id }) => id === speechId);
    const audio = speech && this.audio(speech, true);
    // Unknown speech and speech that is not ready get the same refusal.
    if (!audio) throw new Failure('NOT_FOUND', 'No such speech.');
    return audio;
  }

  audio(speech: Speech, fresh = false): { speechId: string; audioUrl: string } | null {
    const { clock, media } = this.ground;
    // Null stands for speech still being made as well as failed; callers then leave the address
    // out.
    if (speechStatus(speech, clock.now()) !== 'ready') return null;
    const { url } = media.speech(speech.text, speech.language, { fresh });
    return { speechId: speech.id, audioUrl: url };
  }

  bookmarkFields(record: TranslationRecord): TranslationBookmarks {
    const whole = this.favorite(record, null);
    return {
      bookmarked: whole.bookmarked,
      bookmarkId: whole.id,
      targetBookmarkId: this.favorite(record, 'target').id,
      sourceBookmarkId: this.favorite(record, 'source').id,
    };
  }

  historyItem(record: TranslationRecord): TranslationHistoryItem {
    return { ...this.listed(record), ...this.bookmarkFields(record) };
  }

  bookmarkItem({ id, record, side }: Bookmark): TranslationBookmarkItem {
    const item = this.listed(record);
    return {
      ...item,
      bookmarkId: id,
      bookmarkSide: side,
      target: record.target,
      bookmarked: true,
      hasAudio: item.speechId !== null,
    };
  }

  private listed(record: TranslationRecord) {
    // The sides are named after the record's own: the plain speech fields below describe the
    // target, those with the source prefix the other one.
    const [target, source] = [this.audio(record.speech.target), this.audio(record.speech.source)];
    // A withheld address is null while the speech id is still given, and with that id playback can
    // be asked for one. Speech that is not ready gives undefined here, which the fields below turn
    // into null.
    const address = (audio: typeof target) => (record.withoutAddresses ? null : audio?.audioUrl);
    return {
      id: record.id,
      source: record.source,
      translation: record.translation,
      sourceLanguage: otherLanguage(record.target),
      targetLanguage: record.target,
      speechId: target?.speechId ?? null,
      audioUrl: address(target) ?? null,
      audioContentType: target && 'audio/wav',
      sourceSpeechId: source?.speechId ?? null,
      sourceAudioUrl: address(source) ?? null,
      sourceAudioContentType: source && 'audio/wav',
      simulated: record.simulated,
    };
  }

  private ownedBy(accountId: string): TranslationRecord[] {
    return [...this.records.values()].filter((record) => record.accountId === accountId);
  }
}
