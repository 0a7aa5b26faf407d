/**
 * Fixed colours of the alphabet hub and the scenario dialogue. Shadows repeat a neighbour's colour
 * in decimal: `#12A179` is 18, 161, 121, so change both together.
 */
export const alphabetPalettes = {
  alphabetHub: {
    surface: '#FFFFFF',
    outline: '#E2E8F0',
    ink: '#0F172A',
    secondary: '#5B6B82',
    arrow: '#94A3B8',
    tableBackground: '#12A179',
    tableShadow: 'rgba(18, 161, 121, 0.35)',
    blueStart: '#4C9AFF',
    blueEnd: '#2457E6',
    blueShadow: 'rgba(36, 87, 230, 0.3)',
    amberStart: '#FFB020',
    amberEnd: '#EA6A0A',
    amberShadow: 'rgba(234, 106, 10, 0.3)',
  },
  scenarioDialogue: { secondary: '#5B6B82', action: '#0D7E5E', surface: '#FFFFFF' },
};
