import type { ViewProps } from 'react-native';

/** For a page under a layer that is no window of its own: nobody is led to what can't be seen. */
export const coveredPage = (covered: boolean): ViewProps => ({ 'aria-hidden': covered });
