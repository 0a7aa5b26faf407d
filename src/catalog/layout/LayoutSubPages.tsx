/*
 * Provides the two pages that open over the layout samples: a long form whose field sits at the
 * very end, and a page with a background running the full width. Both are left through the onBack
 * they are given and keep no lasting state, since the form's text belongs to the caller. The
 * form's one moving part is a scroll to the end, asked for when the viewport or keyboard changes
 * and carried out a frame later.
 */
import { useEffect, useRef } from 'react';
import { type ScrollView, StyleSheet, type TextInput, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LAYOUT_TOKENS } from '../../design/tokens';
import {
  AppButton,
  AppLayoutSection,
  AppList,
  AppListItem,
  AppPage,
  AppPageContent,
  AppStack,
  AppText,
  AppTextField,
} from '../../ui';
import type { CatalogPageProps } from '../common/catalogPage';

const { spacing } = LAYOUT_TOKENS;

/**
 * The draft is controlled from outside, so closing and unmounting the page does not lose it.
 */
interface InputPageProps extends CatalogPageProps {
  draft: string;
  setDraft: (draft: string) => void;
}

/** A field at the end of a long page, which must stay in view with all that belongs to it. */
export function InputPage({ onBack, draft, setDraft }: InputPageProps) {
  const { text } = useText();
  const page = useRef<ScrollView>(null);
  const field = useRef<TextInput>(null);
  // Id of the latest frame asked for, or 0 before the first. A ref is enough, as nothing drawn
  // depends on it.
  const frame = useRef(0);
  // A frame still waiting when the page closes is cancelled, so it does not run for a page that is
  // gone.
  useEffect(() => () => cancelAnimationFrame(frame.current), []);

  // Called both when the viewport is laid out and when the keyboard has appeared, which may come
  // close together. Each call drops the waiting frame and asks for a new one, so two calls before
  // the next frame lead to one scroll. Waiting a frame lets the new layout take effect before the
  // end is measured.
  const showEnd = () => {
    cancelAnimationFrame(frame.current);
    frame.current = requestAnimationFrame(() => {
      // Focus is checked when the frame runs, not when it was asked for. Without the check, a mere
      // window resize would throw a reader in the middle of the page down to the end. Scrolling to
      // the end is enough because just the field, its helper and the return button stand there.
      if (field.current?.isFocused()) page.current?.scrollToEnd({ animated: false });
    });
  };
  // contentEndGap and the stack's gap use the same token, so the space after the last button
  // equals that between the blocks.
  return (
    <AppPage
      avoidKeyboard
      title={text('输入与返回保持', 'ການປ້ອນ ແລະ ກັບຄືນ')}
      onBack={onBack}
      contentEndGap={spacing.section}
      scrollRef={page}
      onViewportLayout={showEnd}
      onKeyboardDidShow={showEnd}
      testID="layout-form"
      backButtonTestID="layout-form-back"
    >
      <AppStack gap={spacing.section}>
        <AppText>
          {text(
            '输入后改变窗口大小或返回，文字保持。滚动可将输入、提示和操作带入可见区域。',
            'ຂໍ້ຄວາມຍັງຢູ່ເມື່ອປັບໜ້າຈໍ ຫຼື ກັບຄືນ. ສາມາດເລື່ອນຊ່ອງປ້ອນ ແລະ ປຸ່ມໃຫ້ເຫັນໄດ້.',
          )}
        </AppText>
        {[1, 2, 3, 4, 5].map((number) => (
          <AppLayoutSection key={number} title={`${text('内容组', 'ກຸ່ມເນື້ອຫາ')} ${number}`}>
            <AppText>
              {text(
                '单一主滚动区域承接长内容，普通章节标题随正文移动，不增加额外吸顶区域。',
                'ເນື້ອຫາຍາວໃຊ້ພື້ນທີ່ເລື່ອນຫຼັກພຽງໜຶ່ງ; ຫົວຂໍ້ເລື່ອນໄປກັບເນື້ອຫາ.',
              )}
            </AppText>
          </AppLayoutSection>
        ))}
        <AppTextField
          ref={field}
          label={text('示例文字', 'ຂໍ້ຄວາມຕົວຢ່າງ')}
          helper={text('这段文字仅保留在本次组件体验中。', 'ຂໍ້ຄວາມເກັບໄວ້ໃນຕົວຢ່າງນີ້.')}
          value={draft}
          onChangeText={setDraft}
          testID="layout-draft"
        />
        <AppButton
          title={text('返回布局示例', 'ກັບໄປຕົວຢ່າງ')}
          onPress={onBack}
          testID="layout-form-return"
        />
      </AppStack>
    </AppPage>
  );
}

/** A surface as wide as the screen, whose text still lines up with ordinary pages. */
export function BleedPage({ onBack }: CatalogPageProps) {
  const { text } = useText();
  const { surfaceContainerLow } = useTheme().colors;
  // Two settings work together here: fullBleed lets the coloured surface reach the screen edges,
  // and the AppPageContent inside it brings the text back to the page's content boundary. Text
  // placed straight in the surface would lack that boundary.
  return (
    <AppPage
      fullBleed
      title={text('通栏与安全文字', 'ເນື້ອຫາເຕັມຄວາມກວ້າງ')}
      onBack={onBack}
      contentWidth="fluid"
      testID="layout-bleed"
      backButtonTestID="layout-bleed-back"
    >
      <AppStack gap={spacing.section}>
        <View
          testID="layout-bleed-surface"
          style={[styles.surface, { backgroundColor: surfaceContainerLow }]}
        >
          <AppPageContent width="reading" testID="layout-bleed-text">
            <AppText>
              {text(
                '背景可以通栏，重要文字仍对齐页面内容边界。',
                'ພື້ນຫຼັງເຕັມຄວາມກວ້າງ; ຂໍ້ຄວາມສຳຄັນຍັງໃຊ້ຂອບໜ້າ.',
              )}
            </AppText>
          </AppPageContent>
        </View>
        <AppList>
          <AppListItem
            title={text('连续列表', 'ລາຍການຕໍ່ເນື່ອງ')}
            description={text(
              '行内空间由列表组件负责，外部不重复加同层边距。',
              'ຊ່ອງຫວ່າງໃນແຖວຈັດການໂດຍລາຍການ.',
            )}
          />
        </AppList>
      </AppStack>
    </AppPage>
  );
}

const styles = StyleSheet.create({ surface: { paddingVertical: spacing.section } });
