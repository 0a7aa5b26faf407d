import { SerialQueue } from '../../core/async/SerialQueue';
import { isRecord } from '../../core/http/envelope';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { parseRouteId } from '../../core/ids/routeIds';
import { PREFERENCE_KEYS, preferencesStorage } from '../../core/storage';
import type { DeclaredPhoto } from './imageRecords';

// Each key holds the entries of all accounts, so a save rewrites them all: one after another.
const turns = new SerialQueue();
const {
  imageTranslationDirections: DIRECTIONS,
  imageTranslationJobs: JOBS,
  imageTranslationUploads: UPLOADS,
} = PREFERENCE_KEYS;

async function entries(key: string): Promise<Readonly<Record<string, unknown>>> {
  const stored = await preferencesStorage.getJson(key);
  return isRecord(stored) ? stored : {};
}

const read = (key: string, account: string) => turns.run(async () => (await entries(key))[account]);

const save = (key: string, account: string, value: unknown) =>
  turns.run(async () =>
    preferencesStorage.setJson(key, { ...(await entries(key)), [account]: value }),
  );

export async function readImageTranslationDirection(account: string, fallback: LanguageCode) {
  const saved = await read(DIRECTIONS, account);
  return saved === 'zh' || saved === 'lo' ? saved : fallback;
}

export const saveImageTranslationDirection = (account: string, language: LanguageCode) =>
  save(DIRECTIONS, account, language);

export const readImageTranslationJob = async (account: string) =>
  parseRouteId(await read(JOBS, account));

export const saveImageTranslationJob = (account: string, jobId: string | null) =>
  save(JOBS, account, jobId ?? undefined);

/** The photo of the account's last declared job, until its file goes. */
export async function readDeclaredPhoto(account: string, jobId: string) {
  const saved = await read(UPLOADS, account);
  return isRecord(saved) && saved.jobId === jobId ? (saved as unknown as DeclaredPhoto) : null;
}

export const saveDeclaredPhoto = (account: string, photo: DeclaredPhoto) =>
  save(UPLOADS, account, photo);

export const forgetDeclaredPhoto = (account: string, uri: string) =>
  turns.run(async () => {
    const saved = await entries(UPLOADS);
    const own = saved[account];
    if (!isRecord(own) || own.uri !== uri) return;
    await preferencesStorage.setJson(UPLOADS, { ...saved, [account]: undefined });
  });
