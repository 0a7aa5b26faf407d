import type { Ref } from 'react';
import type { Modal } from 'react-native';

/** For a modal window that fades out. The phone's gives up the focus as soon as it is closed. */
export const useLeavingWindow = (_leaving: boolean): Ref<Modal> | undefined => undefined;
