// The start waits three times in a row: for stored content, the version and the session. Each wait
// says what the loading screen shall show, and one screen, mounted once, shows it.
import {
  createContext,
  type ReactNode,
  use,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { splashCovers, watchSplash } from '../../platform/splash';
import { StartupLoadingScreen, type StartupLoadingScreenProps } from './StartupLoadingScreen';

const ShowContext = createContext<((wait: StartupLoadingScreenProps | null) => void) | null>(null);

export function StartupLoadingHost({ children }: { readonly children?: ReactNode }) {
  const [wait, setWait] = useState<StartupLoadingScreenProps | null>(null);
  // Most starts are over before anybody could see it; drawn all the same, it would delay them.
  const isCovered = useSyncExternalStore(watchSplash, splashCovers);
  return (
    <ShowContext value={setWait}>
      {/* Beneath the app, which is empty meanwhile but for its banners and messages. */}
      {wait && !isCovered && (
        <View style={StyleSheet.absoluteFill}>
          <StartupLoadingScreen {...wait} />
        </View>
      )}
      {children}
    </ShowContext>
  );
}

/** The loading screen: the host's where there is one, else its own. */
export function StartupLoading(props: StartupLoadingScreenProps) {
  const show = use(ShowContext);
  const { colors, lang, status, testID } = props;
  // One wait ends and the next begins in the same commit, so the host never sees the gap.
  useLayoutEffect(() => {
    show?.({ colors, lang, status, testID });
    return () => show?.(null);
  }, [show, colors, lang, status, testID]);
  return show ? null : <StartupLoadingScreen {...props} />;
}
