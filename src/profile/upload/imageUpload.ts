import { createStore } from '../../core/state/store';
import type { UploadPurpose } from '../../social/api/profileRecords';
import {
  checkedContent,
  IMAGE_PERMISSION_REQUIRED,
  IMAGE_TOO_LARGE,
  runUploadSteps,
  type UploadedImage,
  type UploadProgress,
} from './uploadSteps';

/** A picked image that has not been handed over yet. */
interface ImageSelection extends UploadProgress {
  readonly base64: string;
  /** For the preview. */
  readonly uri: string;
}

interface ImageUploadState {
  readonly selection: ImageSelection | null;
  readonly busy: boolean;
  readonly error: unknown;
}

export interface ImageUploadPorts {
  readonly purpose: UploadPurpose;
  readonly isSameAccount: () => boolean;
  readonly canSend: () => boolean;
  readonly askPermission: () => Promise<boolean>;
  /** Nothing when the person chose none. */
  readonly pick: () => Promise<{ uri: string; base64?: string | undefined } | undefined>;
  /** Deletes the picker's copy. */
  readonly discard: (uri: string) => void;
  readonly newKey: () => string;
}

export type OnUploaded = (image: UploadedImage) => unknown;

/** One image from the library to the server, a pick or an upload at a time. */
export function createImageUpload(ports: ImageUploadPorts) {
  const { getSnapshot, subscribe, update } = createStore<ImageUploadState>({
    selection: null,
    busy: false,
    error: null,
  });
  let isOpen = true;
  const isCurrent = () => isOpen && ports.isSameAccount();

  function hold(selection: ImageSelection | null): void {
    const former = getSnapshot().selection;
    update({ selection });
    if (former && former.uri !== selection?.uri) ports.discard(former.uri);
  }

  async function alone(work: () => Promise<void>): Promise<void> {
    if (getSnapshot().busy) return;
    update({ busy: true, error: null });
    try {
      await work();
    } catch (error) {
      if (isCurrent()) update({ error });
    } finally {
      update({ busy: false });
    }
  }

  async function send(picked: ImageSelection, onUploaded: OnUploaded): Promise<void> {
    let selection = picked;
    const image = await runUploadSteps(picked, {
      purpose: ports.purpose,
      content: () => picked.base64,
      isCurrent,
      canSend: ports.canSend,
      onProgress(gained) {
        selection = { ...selection, ...gained };
        hold(selection);
      },
    });
    if (!image || !isCurrent()) return;
    await onUploaded(image);
    hold(null);
  }

  async function pick(): Promise<ImageSelection | null> {
    const isGranted = await ports.askPermission();
    if (!isCurrent()) return null;
    if (!isGranted) throw new Error(IMAGE_PERMISSION_REQUIRED);
    const picked = await ports.pick().catch((cause) => {
      // The marker also stands for a file that is no readable picture.
      throw new Error(IMAGE_TOO_LARGE, { cause });
    });
    if (!picked) return null;
    let selection: ImageSelection | null = null;
    try {
      if (!isCurrent()) return null;
      const keys = { allocationKey: ports.newKey(), uploadKey: ports.newKey() };
      selection = { uri: picked.uri, base64: checkedContent(picked.base64), ...keys };
      return selection;
    } finally {
      if (!selection) ports.discard(picked.uri);
    }
  }

  return {
    getSnapshot,
    subscribe,
    select: (onUploaded: OnUploaded) =>
      alone(async () => {
        const selection = await pick();
        if (!selection) return;
        hold(selection);
        // A profile photo is looked at first.
        if (ports.purpose !== 'profile_photo') await send(selection, onUploaded);
      }),
    async retry(onUploaded: OnUploaded): Promise<void> {
      const { selection } = getSnapshot();
      if (selection) await alone(() => send(selection, onUploaded));
    },
    clear(): void {
      if (getSnapshot().busy) return;
      hold(null);
      update({ error: null });
    },
    activate(): void {
      isOpen = true;
    },
    dispose(): void {
      isOpen = false;
      hold(null);
    },
  };
}
