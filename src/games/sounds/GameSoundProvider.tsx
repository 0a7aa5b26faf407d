import { type ReactNode, useEffect, useSyncExternalStore } from 'react';
import { useReadVisibility } from '../../core/query';
import { CourseInteractionContext } from '../../ui/pressable/course';
import { gameSoundEffects } from './gameSounds';

const click = () => gameSoundEffects.play('tap');

/** Holds the sounds while its screen is visible, and lets every press inside click. */
export function GameSoundProvider({ children }: { readonly children?: ReactNode }) {
  const visible = useReadVisibility();
  useEffect(() => (visible ? gameSoundEffects.acquire() : undefined), [visible]);
  return (
    <CourseInteractionContext value={visible ? click : null}>{children}</CourseInteractionContext>
  );
}

export function useGameSoundEnabled(): boolean {
  const { subscribe, getEnabled } = gameSoundEffects;
  return useSyncExternalStore(subscribe, getEnabled, getEnabled);
}
