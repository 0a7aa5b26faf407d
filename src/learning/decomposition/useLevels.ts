import { useCallback, useLayoutEffect, useState } from 'react';
import { useAudioPlayback } from '../../core/audio/useAudioPlayback';
import { useLatest } from '../../core/state/useLatest';
import { playbackOf } from '../data/audioLink';
import type { DecompositionMaterial, DecompositionNode } from './decompositionTree';
import { soundState, soundStep } from './sheetSound';
import { useDecompositionGesture } from './useDecompositionGesture';

/** One card of the sheet. Its key is the path of positions that leads to it, as "root.2.1". */
export interface Level {
  readonly key: string;
  readonly node: DecompositionNode;
  readonly material: DecompositionMaterial;
}

const levelOf = (node: DecompositionNode | undefined, key: string): Level[] =>
  node?.material ? [{ key, node, material: node.material }] : [];

/** The cards that the learner has stepped down through, and the one sound that plays among them. */
export function useLevels(tree: DecompositionNode | undefined, onRefresh: () => void) {
  const [path, setPath] = useState({ tree, stack: levelOf(tree, 'root') });
  if (path.tree !== tree) setPath({ tree, stack: levelOf(tree, 'root') });
  const { stack } = path;
  const gesture = useDecompositionGesture(stack.at(-1)?.key ?? 'root');
  const player = useAudioPlayback();
  const [playingKey, setPlayingKey] = useState<string | null>(null);

  // A single tap acts a moment later, and must find the player as it is by then.
  const latest = useLatest({ player, playingKey });

  const releasePlayer = player.release;
  const release = useCallback(() => {
    gesture.cancel();
    releasePlayer();
    setPlayingKey(null);
  }, [gesture, releasePlayer]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another tree ends the sound.
  useLayoutEffect(release, [release, tree]);

  function show(levels: Level[]): void {
    release();
    setPath({ tree, stack: levels });
  }

  function play(node: DecompositionNode, key: string): void {
    gesture.cancel();
    const link = playbackOf(node.material?.audio);
    if (!link) return;
    const now = latest.current;
    const step = soundStep(link, now.playingKey === key ? now.player : null);
    if (step === 'stop' || step === 'renew') release();
    if (step === 'renew') onRefresh();
    if (step === 'resume') player.resume();
    if (step === 'load') {
      setPlayingKey(key);
      void player.load(link.url);
    }
  }

  return {
    stack,
    gesture,
    release,
    play,
    soundOf: (node: DecompositionNode, key: string) =>
      soundState(playbackOf(node.material?.audio), playingKey === key ? player : null),
    open: (node: DecompositionNode, key: string) => show([...stack, ...levelOf(node, key)]),
    /** Goes up to the card at this depth. */
    cutTo: (depth: number) => show(stack.slice(0, depth + 1)),
  };
}

export type Levels = ReturnType<typeof useLevels>;
