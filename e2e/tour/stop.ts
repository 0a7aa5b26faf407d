import type { Page } from '@playwright/test';
import type { Sandbox } from '../../sandbox/createSandbox';
import type { TextChooser } from '../../src/core/i18n/useText';
import type { RootParams, RootRoute } from '../../src/navigation/routes/params';

/** "manivanh" learns Chinese and "xiaoyu" Lao; null is somebody who has not signed in. */
export const VISITORS = ['manivanh', 'xiaoyu', null] as const;

export type Visitor = (typeof VISITORS)[number];

export interface Visit {
  readonly page: Page;
  readonly sandbox: Sandbox;
  readonly text: TextChooser;
}

export type Place = {
  [Name in RootRoute]: { readonly name: Name; readonly params?: RootParams[Name] };
}[RootRoute];

type Sampled<Params> = Params | ((sandbox: Sandbox) => Params);

interface Way {
  /** Tells the pages of one route apart. */
  readonly page?: string;
  /** "manivanh" when left out. */
  readonly as?: Visitor;
  /** The route is opened, or the steps begin, over this one. */
  readonly over?: Place;
  /** The route that shows in the end, where it is another. */
  readonly shows?: string;
  /** Only the steps lead here: the params exist nowhere else. */
  readonly byStepsOnly?: true;
  /** What a person does on the opened screen to reach the page. */
  readonly steps?: (visit: Visit) => Promise<unknown>;
}

/** One page of a route, with the sample that it shows. */
export type Stop<Name extends RootRoute> = Way &
  (undefined extends RootParams[Name]
    ? { readonly params?: Sampled<RootParams[Name]> }
    : { readonly params: Sampled<RootParams[Name]> } | { readonly byStepsOnly: true });

/** A route that is left out, or has no stop, fails the type check. */
export type Stops = { readonly [Name in RootRoute]: readonly [Stop<Name>, ...Stop<Name>[]] };

export type AnyStop = Way & {
  readonly route: RootRoute;
  readonly params?: Sampled<object | undefined>;
};

export const paramsOf = ({ params }: AnyStop, sandbox: Sandbox): object | undefined =>
  typeof params === 'function' ? params(sandbox) : params;

export const visitorOf = ({ as = 'manivanh' }: AnyStop): Visitor => as;
