import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface HtmlViewHandle {
  /** Runs a script in the page. */
  inject(script: string): void;
}

export interface HtmlViewProps {
  ref?: Ref<HtmlViewHandle> | undefined;
  /** A whole document, built by the app. Another text makes another page; the old one is not heard. */
  html: string;
  /** A text that the page gave to `window.ReactNativeWebView.postMessage`. */
  onMessage: (text: string) => void;
  /** The page could not be shown, or its process ended. */
  onFailure: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  accessibilityLabel?: string;
}
