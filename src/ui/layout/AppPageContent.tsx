import { createContext, use } from 'react';
import { StyleSheet, useWindowDimensions, View, type ViewProps } from 'react-native';
import { resolveAdaptiveGutter } from '../../design/tokens';
import { type ContentWidth, contentMaxWidth } from './pageLayout';

/** True inside a column that keeps the page gutter already. */
export const PageGutterContext = createContext(false);

interface AppPageContentProps extends ViewProps {
  width?: ContentWidth | undefined;
  /** No gutter at the sides; a column inside then keeps it. */
  fullBleed?: boolean | undefined;
}

/** The centred column that a page's content stands in. */
export function AppPageContent({
  children,
  width = 'settings',
  fullBleed = false,
  style,
  ...rest
}: AppPageContentProps) {
  const { width: windowWidth } = useWindowDimensions();
  const enclosed = use(PageGutterContext);
  const gutter = enclosed || fullBleed ? 0 : resolveAdaptiveGutter(windowWidth);
  return (
    <PageGutterContext value={enclosed || !fullBleed}>
      <View {...rest} style={[{ paddingHorizontal: gutter }, style]}>
        <View
          testID={rest.testID && `${rest.testID}-inner`}
          style={[styles.inner, { maxWidth: contentMaxWidth(width) }]}
        >
          {children}
        </View>
      </View>
    </PageGutterContext>
  );
}

const styles = StyleSheet.create({ inner: { width: '100%', alignSelf: 'center' } });
