import { type ReactNode, Suspense, use } from 'react';

const never = new Promise<never>(() => {});

interface RestingProps {
  readonly rests: boolean;
  readonly children?: ReactNode;
}

/**
 * Leaves its content as it was last drawn while it rests. To throw the promise, as others do, would
 * have React try two such contents in turns without an end; for `use` it waits.
 */
export function Resting(props: RestingProps) {
  return (
    <Suspense>
      <Content {...props} />
    </Suspense>
  );
}

function Content({ rests, children }: RestingProps) {
  if (rests) use(never);
  return children;
}
