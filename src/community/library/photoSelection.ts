// Route parameters cannot carry functions, so the composer leaves its request here and hands the
// library route nothing but an id.
import { randomUuid } from '../../platform/crypto';
import type { PostPhotoLibraryPreview } from './libraryPreview';

export interface PostPhotoPick {
  /** Of the library's photo; a camera shot has none. */
  readonly id?: string | undefined;
  readonly uri: string;
  readonly width: number;
  readonly height: number;
}

export interface PostPhotoSelectionRequest {
  /** The account whose draft is waiting. */
  readonly owner: string;
  /** Free places in the draft. */
  readonly remaining: number;
  readonly existingIds: readonly string[];
  readonly preview?: PostPhotoLibraryPreview | undefined;
  readonly prepare?: (() => Promise<PostPhotoLibraryPreview | undefined>) | undefined;
  readonly select: (picks: readonly PostPhotoPick[]) => void;
  /** Told once, however the request ends. */
  readonly closed: () => void;
}

const requests = new Map<string, PostPhotoSelectionRequest>();

export function openPostPhotoSelection(request: PostPhotoSelectionRequest): string {
  const id = randomUuid();
  requests.set(id, request);
  return id;
}

export const getPostPhotoSelection = (id: string) => requests.get(id);

export function finishPostPhotoSelection(
  id: string,
  owner: string,
  picks: readonly PostPhotoPick[],
): void {
  const request = requests.get(id);
  if (request?.owner !== owner) return;
  requests.delete(id);
  try {
    request.select(picks);
  } finally {
    request.closed();
  }
}

export function releasePostPhotoSelection(id: string): void {
  const request = requests.get(id);
  requests.delete(id);
  request?.closed();
}
