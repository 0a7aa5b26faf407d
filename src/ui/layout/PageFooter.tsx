import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { FeedbackFooter } from '../../design/feedback/FeedbackFooter';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { AppPageContent } from './AppPageContent';
import { type ContentWidth, courseFooterStyle, type FooterAppearance } from './pageLayout';

interface PageFooterProps {
  children: ReactNode;
  active: boolean;
  /** In the course look only. */
  appearance: FooterAppearance | undefined;
  width: ContentWidth;
  gutter: number;
  bottomInset: number;
  testID?: string | undefined;
}

export function PageFooter({
  children,
  active,
  appearance,
  width,
  gutter,
  bottomInset,
  testID,
}: PageFooterProps) {
  const { courseUi } = useTheme().colors.semantic;
  return (
    <View>
      {/* Reports the place taken. It lies behind the content, which so survives a change of `active`. */}
      {active && <FeedbackFooter style={styles.area} />}
      <View
        testID={testID}
        style={[
          appearance && courseFooterStyle(appearance, courseUi),
          { paddingBottom: LAYOUT_TOKENS.spacing.content + bottomInset },
        ]}
      >
        <AppPageContent
          width={width}
          fullBleed={appearance !== undefined}
          style={appearance && { paddingHorizontal: gutter }}
        >
          {children}
        </AppPageContent>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
