/** Whether an animation can run beside the script thread. */
export const HAS_NATIVE_DRIVER: boolean = true;
