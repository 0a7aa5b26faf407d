/** In milliseconds: the length of each file, and how long a request for it may wait. */
export const GAME_SOUNDS = {
  tap: { length: 80, waitingLimit: 180 },
  correct: { length: 490, waitingLimit: 2500 },
  wrong: { length: 350, waitingLimit: 2500 },
  complete: { length: 1180, waitingLimit: 2500 },
} as const;

export type GameSound = keyof typeof GAME_SOUNDS;

export const SOUND_NAMES = Object.keys(GAME_SOUNDS) as GameSound[];
