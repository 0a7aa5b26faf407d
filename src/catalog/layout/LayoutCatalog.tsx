/*
 * Shows the layout samples on one scrolling page and lets their settings act on that same page:
 * the chosen width goes to the page itself and the compact switch to the gap between its sections.
 * State is held here and handed down, so the sections only report what was pressed. A sub page is
 * drawn as a second layer while the main page stays mounted beneath it. Going back closes the sub
 * page first and then leaves the catalog.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { useBackStep } from '../../navigation/back/useBackStep';
import { AppButton, AppLayoutSection, AppPage, AppStack, AppText } from '../../ui';
import type { ContentWidth } from '../../ui/layout/pageLayout';
import type { CatalogPageProps } from '../common/catalogPage';
import { LiveText } from '../common/LiveText';
import { Note } from '../common/Note';
import { PageLayer } from '../common/PageLayer';
import { BoundarySection, ColumnSection, SpacingSection, WidthSection } from './LayoutSections';
import { BleedPage, InputPage } from './LayoutSubPages';

const { spacing, window } = LAYOUT_TOKENS;

export function LayoutCatalog({ onBack }: CatalogPageProps) {
  const { text } = useText();
  const { height } = useWindowDimensions();
  const [contentWidth, setContentWidth] = useState<ContentWidth>('reading');
  const [compact, setCompact] = useState(false);
  const [fixedAsked, setFixedAsked] = useState(false);
  // Undefined means that the main page is in front; its layer, its active flag and the back step
  // all follow from this one value.
  const [subPage, setSubPage] = useState<'input' | 'bleed'>();
  // Kept here and not in InputPage, because that page is unmounted when it closes. The typed text
  // is therefore still there when the page is opened again.
  const [draft, setDraft] = useState('');
  const [notice, setNotice] = useState('');

  const closeSubPage = () => setSubPage(undefined);
  // With a sub page open the first back step clears it, and the next one calls onBack. The sub
  // pages' own back buttons use the same closeSubPage.
  useBackStep(() => (subPage ? closeSubPage() : onBack()));

  // The wish and the outcome are kept apart. In a window lower than shortHeight the action scrolls
  // with the content although fixedAsked stays true, so it returns to the footer by itself once
  // the window is high enough. The note about a low window shows exactly when the two differ.
  const fixed = fixedAsked && height >= window.shortHeight;
  // One element for two places: the footer takes it when fixed is true, the last section when it
  // is false. The conditions are opposites, so the button and its testID appear once at a time.
  const action = (
    <AppButton
      size={fixed ? 'large' : 'medium'}
      title={text('体验底部操作', 'ລອງປຸ່ມລຸ່ມ')}
      onPress={() => setNotice(text('已触发示例操作', 'ລອງການໃຊ້ງານແລ້ວ'))}
      testID="layout-action"
    />
  );
  return (
    <View style={styles.fill}>
      <PageLayer front={!subPage}>
        <AppPage
          title={text('布局与间距', 'ໂຄງສ້າງ ແລະ ໄລຍະຫ່າງ')}
          onBack={onBack}
          active={!subPage}
          contentWidth={contentWidth}
          footer={fixed && action}
          testID="layout-catalog"
          backButtonTestID="layout-back"
        >
          <AppStack gap={compact ? spacing.content : spacing.section} testID="layout-sections">
            <WidthSection contentWidth={contentWidth} setContentWidth={setContentWidth} />
            <SpacingSection compact={compact} setCompact={setCompact} />
            <ColumnSection />
            <BoundarySection openBleed={() => setSubPage('bleed')} />

            <AppLayoutSection title={text('单一滚动与底部操作', 'ການເລື່ອນ ແລະ ປຸ່ມລຸ່ມ')}>
              <AppText>
                {text(
                  '默认操作随内容滚动。固定操作使用独立区域，正文末尾仍留 16dp，可完整滚动到最后一项。',
                  'ປຸ່ມເລື່ອນໄປກັບເນື້ອຫາຕາມຄ່າມາດຕະຖານ. ປຸ່ມຄົງທີ່ໃຊ້ພື້ນທີ່ແຍກ ແລະ ເຫຼືອໄລຍະ 16dp ໃນຕອນທ້າຍ.',
                )}
              </AppText>
              <AppButton
                variant="outlined"
                title={
                  fixedAsked
                    ? text('改为随内容滚动', 'ເລື່ອນກັບເນື້ອຫາ')
                    : text('体验固定底部操作', 'ລອງປຸ່ມຄົງທີ່')
                }
                selected={fixedAsked}
                onPress={() => setFixedAsked(!fixedAsked)}
                testID="layout-toggle-fixed"
              />
              {fixedAsked && !fixed && (
                <Note>{text('当前窗口较矮，操作恢复随内容滚动。', 'ໜ້າຈໍເຕ້ຍ; ປຸ່ມເລື່ອນກັບເນື້ອຫາ.')}</Note>
              )}
              <AppButton
                variant="text"
                title={text('打开输入与返回保持示例', 'ລອງປ້ອນ ແລະ ກັບຄືນ')}
                onPress={() => setSubPage('input')}
                testID="layout-open-form"
              />
            </AppLayoutSection>

            <AppLayoutSection testID="layout-end">
              <AppText>
                {text(
                  '内容结束 · 正文末尾与系统安全区分别计算。',
                  'ສິ້ນສຸດເນື້ອຫາ · ໄລຍະຫ່າງ ແລະ ຂອບປອດໄພແຍກກັນ.',
                )}
              </AppText>
              <LiveText text={notice} testID="layout-notice" />
              {!fixed && action}
            </AppLayoutSection>
          </AppStack>
        </AppPage>
      </PageLayer>
      {subPage && (
        <PageLayer>
          {subPage === 'input' ? (
            <InputPage onBack={closeSubPage} draft={draft} setDraft={setDraft} />
          ) : (
            <BleedPage onBack={closeSubPage} />
          )}
        </PageLayer>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
