import { StyleSheet } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';

export const POST_PAGE_WIDTH = 600;

export const usePostPalette = () => useTheme().colors.semantic.stitchPostCompose;

export const postComposerStyles = StyleSheet.create({
  page: { flex: 1, width: '100%', maxWidth: POST_PAGE_WIDTH, alignSelf: 'center' },
  flex: { flex: 1 },
  cover: StyleSheet.absoluteFill,
  centred: { alignItems: 'center', justifyContent: 'center' },
  gutter: { paddingHorizontal: 16 },
  action: { minWidth: 48, minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  actionText: { fontSize: 15 },
  footer: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingTop: 4,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  nextTarget: { minWidth: 88, minHeight: 48, justifyContent: 'center' },
  next: {
    minWidth: 88,
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 18,
    borderRadius: 999,
  },
  disabled: { opacity: 0.4 },
});
