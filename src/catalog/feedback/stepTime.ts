/** How long everything simulated on this page takes. */
export const STEP_MS = 900;
