import { LANDSCAPES } from './landscapes';
import { STILL_LIFES } from './stillLifes';

/** Places and things from both sides of the border. */
export const SCENES = { ...LANDSCAPES, ...STILL_LIFES };
