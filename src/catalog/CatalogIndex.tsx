/*
 * Lists the catalog's pages by group and shows the chosen one in a second layer over the list. A
 * press stores the page's component in `open`, which at once takes the list out of front, makes it
 * inactive and mounts the page. The page gets `close` as its way back; clearing `open` unmounts
 * it, so its own state starts afresh next time.
 */
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../core/i18n/useText';
import { LIST_TOKENS } from '../design/tokens';
import { StatusBar } from '../platform/StatusBar';
import { AppListItem, AppPage, AppStack, AppText } from '../ui';
import { CATALOG_GROUPS } from './catalogPages';
import type { CatalogPage } from './common/catalogPage';
import { Note } from './common/Note';
import { PageLayer } from './common/PageLayer';
import { FormList } from './pickers/FormList';

interface OpenPage {
  /**
   * The component sits inside an object because a state setter given a bare function would call it
   * as an updater instead of storing it.
   */
  Page: CatalogPage;
}

/** The table of contents. An open page lies over it; the table keeps its place underneath. */
export function CatalogIndex({ onBack }: { readonly onBack?: (() => void) | undefined }) {
  const { text, pick } = useText();
  const [open, setOpen] = useState<OpenPage>();
  // Stays the same function across renders, so an open page can depend on `onBack` without seeing
  // it change.
  const close = useCallback(() => setOpen(undefined), []);

  // Groups are keyed by the first text of their title pair, not by the picked one, so a language
  // change keeps them mounted. `item.page()` runs on the press, not while the list is drawn.
  return (
    <View style={styles.fill}>
      <StatusBar style="dark" />
      <PageLayer front={!open}>
        <AppPage
          title={text('组件', 'ອົງປະກອບ')}
          onBack={onBack}
          active={!open}
          testID="components-screen"
        >
          <AppStack gap={LIST_TOKENS.sectionGap}>
            <Note>
              {text('选择一类组件，查看样式并体验交互。', 'ເລືອກຫົວຂໍ້ເພື່ອລອງຮູບແບບ ແລະ ການໂຕ້ຕອບ.')}
            </Note>
            {CATALOG_GROUPS.map(({ title, items }) => (
              <View key={title[0]} style={styles.group}>
                <AppText role="heading" m3Role="titleSmall" colorVariant="secondary">
                  {pick(title)}
                </AppText>
                <FormList>
                  {items.map((item) => (
                    <AppListItem
                      key={item.id}
                      title={pick(item.title)}
                      kind="navigation"
                      testID={`components-${item.id}`}
                      onPress={() => setOpen({ Page: item.page() })}
                    />
                  ))}
                </FormList>
              </View>
            ))}
          </AppStack>
        </AppPage>
      </PageLayer>
      {open && (
        <PageLayer>
          <open.Page onBack={close} />
        </PageLayer>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  group: { gap: LIST_TOKENS.headingGap },
});
