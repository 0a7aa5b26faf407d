import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, TurboModuleRegistry, View } from 'react-native';
import type { WebView } from 'react-native-webview';
import type { HtmlViewHandle, HtmlViewProps } from './htmlViewTypes';

export type { HtmlViewHandle, HtmlViewProps };

const OWN_ADDRESSES = ['about:blank', 'about:srcdoc'];

// The package throws on import when its native side is missing.
const loadWebView = () =>
  TurboModuleRegistry.get('RNCWebViewModule')
    ? (require('react-native-webview') as typeof import('react-native-webview')).WebView
    : null;

function Page({ ref, html, onMessage, onFailure, style, ...naming }: HtmlViewProps) {
  const [Native] = useState(loadWebView);
  const view = useRef<WebView>(null);
  useImperativeHandle(
    ref,
    () => ({ inject: (script) => view.current?.injectJavaScript(script) }),
    [],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: told once, whoever listens later
  useEffect(() => {
    if (!Native) onFailure();
  }, [Native]);
  const fail = () => {
    if (view.current) onFailure();
  };

  return (
    <View style={style}>
      {Native && (
        <Native
          {...naming}
          ref={view}
          source={{ html }}
          style={styles.page}
          // An address outside this list would be handed to the phone's browser instead of refused.
          originWhitelist={['*']}
          onShouldStartLoadWithRequest={({ url }) => OWN_ADDRESSES.includes(url)}
          javaScriptEnabled
          setSupportMultipleWindows
          onOpenWindow={() => {}}
          domStorageEnabled={false}
          allowFileAccess={false}
          mixedContentMode="never"
          thirdPartyCookiesEnabled={false}
          scrollEnabled={false}
          overScrollMode="never"
          setBuiltInZoomControls={false}
          showsHorizontalScrollIndicator={false}
          showsVerticalScrollIndicator={false}
          onMessage={({ nativeEvent }) => view.current && onMessage(nativeEvent.data)}
          onError={fail}
          onRenderProcessGone={fail}
          renderError={() => <View />}
        />
      )}
    </View>
  );
}

/** Shows a page that may run its own scripts and go nowhere. */
export const HtmlView = (props: HtmlViewProps) => <Page key={props.html} {...props} />;

const styles = StyleSheet.create({ page: { backgroundColor: 'transparent' } });
