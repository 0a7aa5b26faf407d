export const communityPalettes = {
  stitchPostCompose: {
    background: '#F6F8F8',
    surface: '#FFFFFF',
    fill: '#F1F5F9',
    outline: '#E2E8F0',
    ink: '#0F172A',
    body: '#334155',
    muted: '#64748B',
    primary: '#098063',
    primarySoft: '#E8F8F1',
    primaryOutline: '#A7E3CE',
    onPrimary: '#FFFFFF',
    /** Behind a sheet. */
    scrim: 'rgba(0, 0, 0, 0.55)',
    /** Behind a control or a number that lies on a photo. */
    photoScrim: 'rgba(15, 23, 42, 0.6)',
    viewer: '#0B1120',
    toolbar: '#273244',
    onViewer: '#FFFFFF',
    viewerError: '#FDA4AF',
    selectedTile: 'rgba(255, 255, 255, 0.35)',
    marker: 'rgba(15, 23, 42, 0.25)',
  },
};
