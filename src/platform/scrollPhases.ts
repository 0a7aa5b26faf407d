/** The phone's scroll views report the start and end of drags and flings by themselves. */
export function reportScrollPhases(): void {}
