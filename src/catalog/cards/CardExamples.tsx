/*
 * Shows the card samples on a page with a detail layer over it and a sheet of actions for one
 * card. State sits here because the parts share it: the detail title, the favorite mark, the open
 * sheet and whether the card is removed. Removal runs in two steps: the sheet's action swaps the
 * card for a notice, and only when the sheet has gone does the notice get the focus and the undo
 * offer appear. Taking the offer brings the card back.
 */
import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../core/i18n/useText';
import type { CardAppearance } from '../../design/theme/resolveThemeColors';
import { useTheme } from '../../design/theme/ThemeProvider';
import { CARD_TOKENS, LAYOUT_TOKENS } from '../../design/tokens';
import { useBackStep } from '../../navigation/back/useBackStep';
import { StatusBar } from '../../platform/StatusBar';
import { AppButton, AppScrollView, AppText, AppTopAppBar, ScreenContainer } from '../../ui';
import type { CardSurface } from '../../ui/cards/cardSurface';
import { ActionSheet } from '../../ui/feedback';
import { focusOverlay } from '../../ui/overlays/overlayFocus';
import type { CatalogPageProps } from '../common/catalogPage';
import { PageLayer } from '../common/PageLayer';
import { useUndoOffer } from '../common/useUndoOffer';
import { CardSections } from './CardSections';
import { EntityCard, RemovedEntity } from './EntityCard';

interface CardExamplesProps extends CatalogPageProps {
  appearance: CardAppearance;
  toggleAppearance: () => void;
}

export function CardExamples({ onBack, appearance, toggleAppearance }: CardExamplesProps) {
  const { text } = useText();
  const { card } = useTheme().colors.semantic;
  const undo = useUndoOffer();
  // Colours both the page and its top bar, so the two always match. The detail layer stays on
  // `page` whatever is picked.
  const [surface, setSurface] = useState<CardSurface>('page');
  // The title doubles as the open flag: undefined means closed. Tests compare with undefined, so
  // even an empty title would count as open.
  const [detail, setDetail] = useState<string>();
  // Held here rather than in the card, which unmounts on removal, so an undone removal brings the
  // mark back as it was.
  const [favorite, setFavorite] = useState(false);
  const [choosing, setChoosing] = useState(false);
  const [removed, setRemoved] = useState(false);
  // A ref, since it only carries a fact from the press to the sheet's exit and nothing drawn
  // depends on it.
  const removalAsked = useRef(false);
  // Where the focus returns when the sheet closes; after a removal the card it was handed to is no
  // longer drawn.
  const more = useRef<View>(null);
  const notice = useRef<View>(null);

  const openDetail = (title: string) => {
    // Withdrawn before the layer opens, so an undo for the covered page isn't left standing over
    // the detail.
    undo.withdraw();
    setDetail(title);
  };
  const closeDetail = () => setDetail(undefined);
  // Back peels off one layer at a time: an open detail closes first, and only the next step leaves
  // the page.
  useBackStep(() => (detail === undefined ? onBack() : closeDetail()));

  // Only now: a closing sheet would take the focus, and hold back the message.
  const tellRemoval = () => {
    // The sheet also exits when nothing was chosen; then there is nothing to tell.
    if (!removalAsked.current) return;
    // Cleared at once, or the next sheet closed without a choice would announce a removal again.
    removalAsked.current = false;
    // The notice has taken the card's place by now, so it is there to receive the focus.
    focusOverlay(notice);
    undo.offer(
      text('已移除“周末语言交流”示例', 'ລຶບຕົວຢ່າງແລກປ່ຽນພາສາແລ້ວ'),
      () => setRemoved(false),
      'card-example-remove',
    );
  };

  // The card page stays rendered under an open detail, so closing the detail returns to the same
  // cards and choices. The status bar takes the opposite style to the cards, to stay readable on
  // them.
  return (
    <View style={styles.fill}>
      <StatusBar style={appearance === 'dark' ? 'light' : 'dark'} />
      <PageLayer front={detail === undefined}>
        <ScreenContainer surface={surface} testID="card-catalog">
          <AppTopAppBar
            title={text('卡片组件', 'ບັດເນື້ອຫາ')}
            onBack={onBack}
            style={{ backgroundColor: card[surface] }}
          />
          <Column testID="card-catalog-scroll">
            <CardSections
              surface={surface}
              setSurface={setSurface}
              appearance={appearance}
              toggleAppearance={toggleAppearance}
              openDetail={openDetail}
              entity={
                removed ? (
                  <RemovedEntity ref={notice} />
                ) : (
                  <EntityCard
                    favorite={favorite}
                    toggleFavorite={() => setFavorite((before) => !before)}
                    open={() => openDetail(text('交流活动', 'ກິດຈະກຳ'))}
                    more={more}
                    showActions={() => setChoosing(true)}
                  />
                )
              }
            />
          </Column>
        </ScreenContainer>
      </PageLayer>
      {detail !== undefined && (
        <PageLayer>
          <ScreenContainer surface="page" testID="card-detail">
            <AppTopAppBar
              title={detail}
              onBack={closeDetail}
              style={{ backgroundColor: card.page }}
            />
            <Column>
              <AppText>{text('组件示例，不修改真实业务数据。', 'ຕົວຢ່າງເທົ່ານັ້ນ')}</AppText>
              <AppButton
                title={text('返回卡片', 'ກັບຄືນ')}
                testID="card-detail-back"
                onPress={closeDetail}
              />
            </Column>
          </ScreenContainer>
        </PageLayer>
      )}
      <ActionSheet
        visible={choosing}
        title={text('活动操作', 'ການດຳເນີນການ')}
        testID="card-actions"
        returnFocusRef={more}
        onClose={() => setChoosing(false)}
        onExited={tellRemoval}
        actions={[
          {
            id: 'remove',
            title: text('移除示例', 'ລຶບຕົວຢ່າງ'),
            destructive: true,
            onPress: () => {
              // Set before the sheet can exit, since `tellRemoval` reads it then. Nothing is
              // announced here.
              removalAsked.current = true;
              setRemoved(true);
            },
          },
        ]}
      />
    </View>
  );
}

/**
 * Both layers use it, so cards and detail share one centred width.
 */
function Column({ children, testID }: { children: ReactNode; testID?: string }) {
  const { bottom } = useSafeAreaInsets();
  // The bottom inset is added to the normal end space: an inset of 34 lets the last item scroll 34
  // further, clear of the system area. `paddingBottom` overrides the general `padding` on that
  // side alone.
  return (
    <AppScrollView
      testID={testID}
      contentContainerStyle={[styles.column, { paddingBottom: CARD_TOKENS.section.xl + bottom }]}
    >
      {children}
    </AppScrollView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: {
    width: '100%',
    maxWidth: LAYOUT_TOKENS.maxWidth.settings,
    alignSelf: 'center',
    padding: CARD_TOKENS.section.md,
    gap: CARD_TOKENS.gap.md,
  },
});
