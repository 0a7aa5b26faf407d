/*
 * Shows the interaction examples on one page, with a sub-page that can be laid over it. This
 * component holds what concerns the whole page, namely whether the sub-page is open and which
 * overlay is, and the sections receive their share of it as props. The page is active only while
 * neither covers it. It stays mounted behind the sub-page, which is how its sections keep their
 * state until the return.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { useBackStep } from '../../navigation/back/useBackStep';
import { dismissKeyboard } from '../../platform/keyboard';
import {
  AppButton,
  AppLayoutSection,
  AppPage,
  AppStack,
  AppTabs,
  AppText,
  AppTextField,
} from '../../ui';
import type { CatalogPageProps } from '../common/catalogPage';
import { DetailLayer } from '../common/DetailLayer';
import { Note } from '../common/Note';
import { PageLayer } from '../common/PageLayer';
import { OverlaySection } from './OverlaySection';
import { PressSections } from './PressSections';
import { ValueSection } from './ValueSection';

/**
 * The overlays that can cover the page. One value holds the open one, so two cannot be open
 * together, and undefined means none.
 */
type Overlay = 'sheet' | 'dialog' | 'chooser';

export function InteractionCatalog({ onBack }: CatalogPageProps) {
  const { text } = useText();
  // Opens the sub-page and sends the catalog to the back. The catalog is not taken out of the
  // tree, or a visit would reset its sections.
  const [inSubPage, setInSubPage] = useState(false);
  // `ValueSection` sees this as a plain yes or no for the chooser. `OverlaySection` knows only the
  // other two, so it is given undefined while the chooser is open.
  const [overlay, setOverlay] = useState<Overlay>();

  // Goes back one level at a time, from the sub-page to the catalog and from there out. The
  // catalog's own button can call `onBack` directly, because it is in front only when there is no
  // sub-page to leave.
  const stepBack = () => (inSubPage ? setInSubPage(false) : onBack());
  useBackStep(stepBack);

  return (
    <View style={styles.fill}>
      <PageLayer front={!inSubPage}>
        <AppPage
          avoidKeyboard
          title={text('交互与动效', 'ການໂຕ້ຕອບ ແລະ ການເຄື່ອນໄຫວ')}
          onBack={onBack}
          active={!inSubPage && !overlay}
          testID="interaction-catalog"
          backButtonTestID="interaction-catalog-back"
        >
          <AppStack>
            <Note m3Role="bodyLarge">
              {text(
                '点击、按住、拖动或使用键盘体验。所有示例只改变本页状态。',
                'ລອງແຕະ, ກົດຄ້າງ, ລາກ ຫຼື ໃຊ້ແປ້ນພິມ. ຕົວຢ່າງປ່ຽນສະເພາະໜ້ານີ້.',
              )}
            </Note>
            <PressSections />
            <KeptSection
              openSubPage={() => {
                // The draft field stays mounted behind the sub-page and could keep the keyboard up
                // over it.
                dismissKeyboard();
                setInSubPage(true);
              }}
            />
            <ValueSection
              choosing={overlay === 'chooser'}
              setChoosing={(choosing) => setOverlay(choosing ? 'chooser' : undefined)}
            />
            <OverlaySection shown={overlay === 'chooser' ? undefined : overlay} show={setOverlay} />
          </AppStack>
        </AppPage>
      </PageLayer>
      {inSubPage && (
        <DetailLayer
          title={text('返回保持示例', 'ຕົວຢ່າງການກັບຄືນ')}
          text={text(
            '返回后保留输入、选项和滚动位置。',
            'ກັບຄືນແລ້ວຮັກສາການປ້ອນ, ການເລືອກ ແລະ ຕຳແໜ່ງເລື່ອນ.',
          )}
          returnLabel={text('返回交互示例', 'ກັບໄປຕົວຢ່າງ')}
          returnTestID="interaction-detail-return"
          onBack={stepBack}
          testID="interaction-detail"
          backButtonTestID="interaction-detail-back"
        />
      )}
    </View>
  );
}

/**
 * Holds both languages of each label, Chinese first. `pick` chooses between them while rendering,
 * so this constant can stay outside the component and still follow the language.
 */
const TABS: readonly { key: string; label: TextPair }[] = [
  { key: 'one', label: ['第一项', 'ລາຍການ 1'] },
  { key: 'two', label: ['第二项', 'ລາຍການ 2'] },
  { key: 'three', label: ['第三项', 'ລາຍການ 3'] },
];

/** What must be found unchanged after a visit to another page. */
function KeptSection({ openSubPage }: { openSubPage: () => void }) {
  const { text, pick } = useText();
  // The tab and the draft are ordinary state and last only as long as this component is mounted.
  // If the page were rendered only while in front, a return would find the first tab and an empty
  // field.
  const [tab, setTab] = useState('one');
  const [draft, setDraft] = useState('');
  // Counted from 1 for display: 'two' is at index 1 and shows as 2. A key that is not in the list
  // would show as 0.
  const position = TABS.findIndex(({ key }) => key === tab) + 1;
  return (
    <AppLayoutSection title={text('Tab 与返回保持', 'ແທັບ ແລະ ການກັບຄືນ')}>
      <AppTabs
        items={TABS.map(({ key, label }) => ({ key, label: pick(label) }))}
        selectedKey={tab}
        onSelect={setTab}
        testID="interaction-tabs"
      />
      <AppText testID="interaction-tab-result">
        {`${text('当前选择', 'ການເລືອກ')}: ${position}`}
      </AppText>
      <AppTextField
        label={text('返回后保留的输入', 'ການປ້ອນທີ່ຮັກສາໄວ້')}
        value={draft}
        onChangeText={setDraft}
        testID="interaction-draft"
      />
      <AppButton
        fullWidth
        variant="text"
        title={text('进入子页再返回', 'ເຂົ້າໜ້າຍ່ອຍ ແລ້ວກັບຄືນ')}
        testID="interaction-detail-open"
        onPress={openSubPage}
      />
    </AppLayoutSection>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
