import { createElement, Fragment, memo, useLayoutEffect, useState } from 'react';
import { create, type TestRendererOptions } from 'react-test-renderer';
import { Resting } from './Resting';

let drawn: string[] = [];
let change: (next: { resting: number; text: string }) => void;

function Page({ text }: { readonly text: string }) {
  drawn.push(text);
  return text;
}

interface TabProps {
  readonly text: string;
  readonly rests: boolean;
}

const Tab = memo(({ text, rests }: TabProps) =>
  createElement(Resting, { rests }, createElement(Page, { text })),
);

function Tabs() {
  const [{ resting, text }, setState] = useState({ resting: 0, text: 'old' });
  change = setState;
  // The second tab comes to rest before React has come back to the first.
  useLayoutEffect(() => {
    if (resting === 1) setState({ resting: 2, text });
  }, [resting, text]);
  const first = createElement(Tab, { text, rests: resting > 0 });
  return createElement(Fragment, null, first, createElement(Tab, { text, rests: resting > 1 }));
}

const AS_ON_THE_PHONE = { unstable_isConcurrent: true } as unknown as TestRendererOptions;
const aWhile = () => new Promise((done) => setTimeout(done, 200));

test('tabs at rest draw nothing and leave React in peace, until they come back', async () => {
  Object.assign(globalThis, { IS_REACT_NATIVE_TEST_ENVIRONMENT: true });
  create(createElement(Tabs), AS_ON_THE_PHONE);
  await aWhile();
  drawn = [];
  change({ resting: 1, text: 'old' });
  await aWhile();
  change({ resting: 2, text: 'new' });
  await aWhile();
  // React looks at the clock whenever it does something.
  const looks = jest.spyOn(performance, 'now');
  await aWhile();
  expect(looks).not.toHaveBeenCalled();
  expect(drawn).toEqual([]);
  change({ resting: 0, text: 'new' });
  await aWhile();
  expect(drawn).toEqual(['new', 'new']);
});
