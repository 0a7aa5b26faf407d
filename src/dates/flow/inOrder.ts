/**
 * For reads that may cross: a page's own, a write's and a reload's. An answer asked for earlier is
 * still given to its caller, but never stored over a later one.
 */
export function inOrder<Args extends unknown[], Answer>(
  read: (...args: Args) => Promise<Answer>,
  store: (answer: Answer, ...args: Args) => void,
) {
  let asked = 0;
  let stored = 0;
  return async (...args: Args): Promise<Answer> => {
    const turn = ++asked;
    const answer = await read(...args);
    if (turn > stored) {
      stored = turn;
      store(answer, ...args);
    }
    return answer;
  };
}
