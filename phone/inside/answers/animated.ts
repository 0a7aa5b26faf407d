// Animations run on the native side; scripts hear of their end.
import { time } from '../outside';

interface Animation {
  readonly type: string;
  readonly frames?: readonly number[];
  readonly iterations?: number;
  readonly toValue?: number;
}

type Ended = (result: { finished: boolean; value?: number | undefined }) => void;

const running = new Map<number, () => void>();

export const animated = {
  startAnimatingNode(id: number, _node: number, animation: Animation, ended: Ended) {
    if (animation.iterations === -1) return;
    const ms = animation.type === 'frames' ? (animation.frames?.length ?? 0) * 16.7 : 350;
    const cancel = time.schedule(() => {
      running.delete(id);
      ended({ finished: true, value: animation.toValue });
    }, ms);
    running.set(id, () => {
      cancel();
      ended({ finished: false });
    });
  },
  stopAnimation(id: number) {
    const stop = running.get(id);
    running.delete(id);
    stop?.();
  },
  getValue: (_node: number, tell: (value: number) => void) => tell(0),
};
