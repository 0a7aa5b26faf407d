import { Dimensions } from 'react-native';

/** The height of the whole display, system bars included; null where the app does not fill one. */
export const screenHeight = (): number | null => Dimensions.get('screen').height;
