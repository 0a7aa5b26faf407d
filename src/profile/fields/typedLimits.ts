import { PROFILE_LIMITS } from '../../social/api/profileInput';

const cut = (text: string, codePoints: number) => [...text].slice(0, codePoints).join('');

export const limitedName = (typed: string) =>
  cut(typed.replace(/[\r\n\u2028\u2029]/g, ''), PROFILE_LIMITS.name);

export const limitedBio = (typed: string) => cut(typed, PROFILE_LIMITS.bio);
