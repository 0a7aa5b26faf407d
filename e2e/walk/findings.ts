/** Which promise was broken. */
export type Broken =
  | 'uncaught error'
  | 'error page'
  | 'blank screen'
  | 'no way out'
  | 'request loop'
  | 'double effect'
  | 'lost text'
  | 'lost session';

export type Complain = (broken: Broken, detail: string) => void;

export interface Finding {
  broken: Broken;
  detail: string;
  step: number;
  route: string;
  /** The last deeds and faults before it. */
  trail: string[];
}
