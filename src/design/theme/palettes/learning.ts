/**
 * The two fixed greens of the learning home.
 */
export const learningPalettes = {
  learningHome: {
    greenInk: '#076F56',
    greenPill: '#DDF4EA',
  },
};
