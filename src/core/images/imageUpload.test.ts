/*
 * Checks how a picture is submitted in two steps, prepare and upload, and the small helpers around
 * it. The intent object carries the job from one attempt to the next, so a retry can resume, and a
 * fake server records its calls to show which steps were really sent. The remaining tables cover
 * type detection by first bytes, Base64 and pending audio.
 */
import {
  bytesToBase64,
  type ImageSubmitIntent,
  imageAudioPending,
  imageContentType,
  submitImageIntent,
} from './imageUpload';

/**
 * Lets a signature be written as numbers and readable text together; each ASCII character becomes
 * one byte.
 */
const bytes = (...values: (number | string)[]) =>
  Uint8Array.from(
    values.flatMap((value) => (typeof value === 'string' ? [...Buffer.from(value)] : [value])),
  );

function intent(status?: string): ImageSubmitIntent {
  const declared = { image_sha256: 'ab', byte_length: 3, content_type: 'image/png' };
  const image = { ...declared, base64: async () => 'AAAA' };
  // Without a status the intent has no job yet and has to start with prepare.
  const job = status ? { job: { job_id: 'j', status } } : {};
  return { key: 'k', sourceLanguage: 'lo', image, ...job };
}

function server({ failUploads = 0 } = {}) {
  const calls: string[] = [];
  let failures = failUploads;
  return {
    calls,
    async prepare(_body: object, key: string) {
      calls.push(`prepare ${key}`);
      return { job_id: 'j', status: 'awaiting_upload' };
    },
    async upload(id: string, base64: string) {
      calls.push(`upload ${id} ${base64}`);
      // Counts down on every upload, so with failUploads at 1 the first throws and the second
      // succeeds.
      if (failures-- > 0) throw new Error('offline');
      return { job_id: id, status: 'recognizing' };
    },
  };
}

test('a retry goes on where the last attempt stopped', async () => {
  const api = server({ failUploads: 1 });
  const wanted = intent();
  const seen: string[] = [];
  const submit = () =>
    submitImageIntent(
      wanted,
      api,
      () => true,
      (job) => void seen.push(job.status),
    );
  await expect(submit()).rejects.toThrow('offline');
  await submit();
  // The job is past awaiting_upload by now, so this third call sends nothing and reports nothing.
  await submit();
  expect(api.calls).toEqual(['prepare k', 'upload j AAAA', 'upload j AAAA']);
  expect(seen).toEqual(['awaiting_upload', 'recognizing']);
});

test('a caller that has moved on gets nothing and sends nothing more', async () => {
  const api = server();
  const wanted = intent();
  let current = true;
  const onJob = jest.fn();
  // Not awaited yet: the caller moves on while prepare is under way, so its answer must be neither
  // stored in the intent nor reported.
  const done = submitImageIntent(wanted, api, () => current, onJob);
  current = false;
  await done;
  // Here the job already waits for its upload, yet a caller that isn't current any more must not
  // send it.
  await submitImageIntent(intent('awaiting_upload'), api, () => current, onJob);
  expect(api.calls).toEqual(['prepare k']);
  expect(wanted.job).toBeUndefined();
  expect(onJob).not.toHaveBeenCalled();
});

// RIFF alone isn't enough, since WAVE sound begins with it too; the four letters after the length
// decide. Two bytes of a JPEG are too few.
test.each([
  [bytes(0xff, 0xd8, 0xff, 0xe0), 'image/jpeg'],
  [bytes(0x89, 'PNG\r\n', 0x1a, '\n'), 'image/png'],
  [bytes('RIFF', 1, 2, 3, 4, 'WEBP'), 'image/webp'],
  [bytes('RIFF', 1, 2, 3, 4, 'WAVE'), null],
  [bytes('GIF89a'), null],
  [bytes(0xff, 0xd8), null],
])('the first bytes %p mean %s', (start, type) => {
  expect(imageContentType(start)).toBe(type);
});

// 6144 divides by 3, so its neighbours end in groups of two bytes and one byte, which need
// padding; 0 must give an empty text.
test.each([0, 1, 2, 3, 6143, 6144, 6145, 20_000])('Base64 of %i bytes', (length) => {
  const data = Uint8Array.from({ length }, (_, index) => (index * 31) % 256);
  expect(bytesToBase64(data)).toBe(Buffer.from(data).toString('base64'));
});

// One queued side is enough to be pending, while failed, null and absent audio are nothing to wait
// for.
test.each([
  [{}, false],
  [{ source_audio: { status: 'ready' }, target_audio: { status: 'queued' } }, true],
  [{ source_audio: { status: 'failed' }, target_audio: null }, false],
])('audio of %j pending: %s', (record, pending) => {
  expect(imageAudioPending(record)).toBe(pending);
});
