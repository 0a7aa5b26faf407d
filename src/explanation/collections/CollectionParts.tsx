// What the collections are laid out with: their column and colours, notices, the tabs of the sections.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable } from '../../ui';
import { InkText } from '../common/InkText';
import { SECTIONS } from './collectionApi';
import { collectionsCopy } from './collectionsCopy';
import type { Collections } from './useCollections';

export const COLUMN = { width: '100%', maxWidth: 430, alignSelf: 'center' } as const;

export function useCollectionsLook() {
  const { lang } = useI18n();
  return { lang, t: collectionsCopy[lang], palette: useTheme().colors.semantic.collections };
}

interface NoticeProps {
  readonly title: string;
  readonly hint?: string;
  readonly error?: boolean;
  readonly children?: ReactNode;
}

export function Notice({ title, hint, error, children }: NoticeProps) {
  const { palette } = useCollectionsLook();
  return (
    <View role={error ? 'alert' : undefined} style={styles.notice}>
      <InkText variant="h4" center color={palette.secondary}>
        {title}
      </InkText>
      {hint && (
        <InkText variant="bodySmall" center color={palette.muted}>
          {hint}
        </InkText>
      )}
      {children}
    </View>
  );
}

export function SectionTabs({ model, idPrefix }: { model: Collections; idPrefix: string }) {
  const { t, palette } = useCollectionsLook();
  return (
    <View role="tablist" style={[styles.tabs, { borderColor: palette.divider }]}>
      {SECTIONS.map((section) => {
        const selected = section === model.section;
        return (
          <AppPressable
            key={section}
            role="tab"
            aria-selected={selected}
            testID={`${idPrefix}${section}`}
            onPress={() => model.showSection(section)}
            style={styles.tab}
          >
            <InkText
              variant="h4"
              bold={selected}
              center
              maxFontSizeMultiplier={1.6}
              color={selected ? palette.primary : palette.muted}
            >
              {t[section]}
            </InkText>
            {selected && <View style={[styles.underline, { backgroundColor: palette.primary }]} />}
          </AppPressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { alignItems: 'center', gap: 8, paddingHorizontal: 24, paddingVertical: 36 },
  tabs: { flexDirection: 'row', paddingHorizontal: 8, borderBottomWidth: StyleSheet.hairlineWidth },
  tab: { flex: 1, minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  underline: { position: 'absolute', bottom: 0, width: 32, height: 3, borderRadius: 2 },
});
