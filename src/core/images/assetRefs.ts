/**
 * Works out types, addresses and file names of assets from their text alone, without touching a
 * file. Query and fragment are cut off before a type or a cache name is read. The types are in a
 * Map because a plain object would also answer to inherited names such as "constructor".
 */
const MIME_TYPES = new Map(
  Object.entries({
    png: 'image/png',
    jpg: 'image/jpeg',
    jpeg: 'image/jpeg',
    gif: 'image/gif',
    webp: 'image/webp',
    svg: 'image/svg+xml',
    m4a: 'audio/mp4',
    mp3: 'audio/mpeg',
    wav: 'audio/wav',
    mp4: 'video/mp4',
    json: 'application/json',
    pdf: 'application/pdf',
    txt: 'text/plain',
  }),
);

const withoutQuery = (url: string) => url.replace(/[?#].*$/s, '');

export function guessMimeType(url: string | null | undefined): string | null {
  // For "p.JPG?x=1" this gives "jpg"; without an ending, the lookup below finds nothing and the
  // type is null.
  const extension = /\.([a-z0-9]+)$/i.exec(withoutQuery(url ?? ''))?.[1]?.toLowerCase();
  return MIME_TYPES.get(extension ?? '') ?? null;
}

export const isRemoteAsset = (url: string): boolean =>
  /^https?:\/\//i.test(url) || url.startsWith('blob:');

export function resolveAssetUrl({ url }: { url?: string | null }): string | null {
  if (!url) return null;
  if (isRemoteAsset(url) || url.startsWith('file://')) return url;
  return `file://${url.replace(/^\/+/, '')}`;
}

export { resolveAssetUrl as resolveUrl };

interface AssetRef {
  assetId: string | null;
  url: string | null;
  mimeType: string | null;
  metadata: Readonly<Record<string, unknown>>;
}

export function createAssetRef(input: Partial<AssetRef>): AssetRef {
  // Null counts as not given here, so a mimeType of null is guessed from the URL too.
  const url = input.url ?? null;
  return {
    assetId: input.assetId ?? null,
    url,
    mimeType: input.mimeType ?? guessMimeType(url),
    metadata: input.metadata ?? {},
  };
}

/** A name that stays inside the directory it is put into. */
export function safeFileName(name: string): string {
  // Slashes have become underscores, so only "." and ".." could still mean a directory.
  const safe = name.replace(/[^A-Za-z0-9._-]/g, '_');
  return safe === '' || safe === '.' || safe === '..' ? 'asset' : safe;
}

export function cacheFileName(url: string): string {
  // A URL that ends in a slash leaves an empty last part, which becomes "asset".
  return safeFileName(withoutQuery(url).split('/').pop() ?? '');
}
