export { PlaybackContent } from './PlaybackContent';
export { PlaybackGlyph } from './PlaybackGlyph';
export { PlaybackLabel } from './PlaybackLabel';
export { usePlaybackCycle, usePlaybackMotion } from './playbackMotion';
export { PLAYBACK_MOTION, playbackLabel, playbackState } from './playbackState';
