import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable, AppScrollView } from '../../ui';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { DecomposeLevel, type Reporter } from './DecomposeLevels';
import { DialogueText } from './DialogueText';
import { DECOMPOSE_ACTIONS, type OnDialogueAction } from './dialogueActions';
import type { DecomposeModalView } from './dialogueRecords';

const LEVEL_TAGS = { 1: '整句拆解', 2: '单词拆解', 3: '音节公式', 4: '字母详情' };

interface DecomposeModalProps {
  readonly view: DecomposeModalView;
  readonly onAction?: OnDialogueAction | undefined;
}

/** A sentence taken apart in four levels. The caller keeps the levels; its texts are Chinese. */
export function DecomposeModal({ view, onAction }: DecomposeModalProps) {
  const { surface, surfaceContainer, onSurface, outlineVariant } = useTheme().colors;
  const report: Reporter = (name, item) => (event) => onAction?.({ name, values: [event], item });
  const circle = [styles.circle, { backgroundColor: surfaceContainer }];
  return (
    <FeedbackModal
      transparent
      animationType="fade"
      visible={view.visible}
      onRequestClose={() => onAction?.({ name: DECOMPOSE_ACTIONS.systemBack, values: [] })}
    >
      <View style={styles.overlay}>
        <View accessibilityViewIsModal style={[styles.card, { backgroundColor: surface }]}>
          <View style={[styles.header, { borderBottomColor: outlineVariant }]}>
            {view.stack.length > 0 && (
              <AppPressable
                role="button"
                accessibilityLabel="返回"
                hitSlop={8}
                onPress={report(DECOMPOSE_ACTIONS.back)}
                style={circle}
              >
                <ChevronLeft size={20} color={onSurface} />
              </AppPressable>
            )}
            <DialogueText role="heading" variant="h4" style={styles.tag}>
              {LEVEL_TAGS[view.level]}
            </DialogueText>
            <AppPressable
              role="button"
              accessibilityLabel="关闭拆解弹窗"
              hitSlop={8}
              onPress={report(DECOMPOSE_ACTIONS.close)}
              style={circle}
            >
              <X size={18} color={onSurface} />
            </AppPressable>
          </View>
          {view.isLoading ? (
            <DialogueText center colorVariant="secondary" style={styles.waiting}>
              正在分析组成结构...
            </DialogueText>
          ) : (
            <AppScrollView contentContainerStyle={styles.body}>
              <DecomposeLevel view={view} report={report} />
            </AppScrollView>
          )}
        </View>
      </View>
    </FeedbackModal>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  overlay: { ...centred, flex: 1, paddingHorizontal: 20, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  card: {
    width: '100%',
    maxWidth: 420,
    maxHeight: '75%',
    borderRadius: 24,
    boxShadow: '0 12px 32px rgba(0, 0, 0, 0.25)',
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  circle: { ...centred, width: 32, height: 32, borderRadius: 16 },
  tag: { flex: 1 },
  waiting: { padding: 32 },
  body: { gap: 12, padding: 16 },
});
