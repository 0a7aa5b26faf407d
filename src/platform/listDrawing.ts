/** The phone's lists draw their next rows after a timer. */
export function drawListsOnTime(): void {}
