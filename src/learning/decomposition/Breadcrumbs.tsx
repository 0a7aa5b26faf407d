import { Fragment, useRef } from 'react';
import { type ScrollView, StyleSheet } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { normalizeLaoText } from '../../ui/symbols/laoMarks';
import { decompositionCopy } from './decompositionCopy';
import type { Level } from './useLevels';

interface BreadcrumbsProps {
  /** From the root to the card that shows them. */
  readonly trail: readonly Level[];
  readonly language: LanguageCode;
  readonly onSelect: (depth: number) => void;
}

export function Breadcrumbs({ trail, language, onSelect }: BreadcrumbsProps) {
  const palette = useTheme().colors.semantic.decomposition;
  const strip = useRef<ScrollView>(null);
  return (
    <AppScrollView
      horizontal
      scrollRef={strip}
      onContentSizeChange={() => strip.current?.scrollToEnd({ animated: false })}
      style={styles.strip}
      contentContainerStyle={styles.crumbs}
    >
      {trail.map(({ key, material }, depth) => {
        const selected = depth === trail.length - 1;
        const label =
          depth === 0 && material.type === 'lo_sentence'
            ? decompositionCopy[language].wholeSentence
            : normalizeLaoText(material.display);
        return (
          <Fragment key={key}>
            {depth > 0 && <MainTabIcon name="chevronRight" size={14} color={palette.secondary} />}
            <AppPressable
              role="button"
              aria-label={label}
              aria-selected={selected}
              hitSlop={6}
              onPress={() => onSelect(depth)}
              style={[styles.crumb, selected && { backgroundColor: palette.selected }]}
            >
              <AppText
                m3Role="bodyMedium"
                bold={selected}
                style={{ color: selected ? palette.selectedInk : palette.secondary }}
              >
                {label}
              </AppText>
            </AppPressable>
          </Fragment>
        );
      })}
    </AppScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  crumbs: { alignItems: 'center', gap: 2, paddingHorizontal: 16, paddingVertical: 6 },
  crumb: {
    minWidth: 40,
    minHeight: 36,
    paddingHorizontal: 12,
    borderRadius: 999,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
