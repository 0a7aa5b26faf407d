/*
 * Shows the search sheet: a text field, the section tabs, and below them either a hint or the
 * results. The field writes to search.typed on each keystroke, while the results follow
 * search.text, which useCollectionSearch applies after a pause or on submit. The backdrop, the
 * cancel button and the sheet itself close through the same search.close, which also empties the
 * texts.
 */
import Search from 'lucide-react-native/icons/search';
import X from 'lucide-react-native/icons/x';
import { useRef } from 'react';
import { StyleSheet, type TextInput, useWindowDimensions, View } from 'react-native';
import { KEYBOARD_DISMISS_MODE } from '../../platform/keyboard';
import { RoundButton } from '../../translation/common/RoundButton';
import { AppButton } from '../../ui';
import { HandMadeSheet } from '../../ui/overlays/HandMadeSheet';
import { InkText } from '../common/InkText';
import { SearchInput } from '../common/SearchInput';
import { CollectionList } from './CollectionList';
import { COLUMN, Notice, SectionTabs, useCollectionsLook } from './CollectionParts';
import type { Collections } from './useCollections';

export function SearchSheet({ model }: { model: Collections }) {
  const { t, palette } = useCollectionsLook();
  const { height } = useWindowDimensions();
  // Held so that the field can be focused from code: when the sheet has entered, and again after
  // clearing.
  const field = useRef<TextInput>(null);
  const { search } = model;
  // Signed out, this is the login text whatever is typed. Signed in, it is the search hint until
  // some text is applied, and then false, which lets the results show. Since search.text is
  // trimmed, typing only spaces keeps the hint.
  const hint = model.signedIn ? !search.text && t.searchHint : t.login;

  // The sheet takes 88 percent of the window height, so 704 of 800. The clear button looks at
  // search.typed and appears with the first character, before anything is searched for. The result
  // list is keyed by section, filter and applied text, so each new search gets a new list that
  // starts at its top.
  return (
    <HandMadeSheet
      close={search.close}
      backdropLabel={t.cancel}
      backdropTestID="collection-search-scrim"
      testID="collection-search-drawer"
      onEntered={() => field.current?.focus()}
      style={[COLUMN, { height: height * 0.88, backgroundColor: palette.background }]}
    >
      <InkText variant="h3" bold role="heading" color={palette.text} style={styles.heading}>
        {t.search}
      </InkText>
      <View style={styles.bar}>
        <View style={[styles.field, { backgroundColor: palette.field }]}>
          <Search size={18} color={palette.muted} />
          <SearchInput
            ref={field}
            testID="collection-search"
            label={t.search}
            value={search.typed}
            onChangeText={search.type}
            onSubmitEditing={search.submit}
            style={styles.input}
          />
          {search.typed !== '' && (
            <RoundButton
              label={t.clear}
              testID="collection-search-clear"
              size={44}
              onPress={() => {
                // Clears the typed and the applied text together, so the old results go at once;
                // the focus then returns to the field for the next word.
                search.clear();
                field.current?.focus();
              }}
            >
              <X size={16} color={palette.muted} />
            </RoundButton>
          )}
        </View>
        <AppButton
          title={t.cancel}
          variant="text"
          testID="collection-search-cancel"
          onPress={search.close}
        />
      </View>
      <SectionTabs model={model} idPrefix="collection-search-tab-" />
      {hint ? (
        <Notice title={hint} />
      ) : (
        <CollectionList
          key={`${model.section}:${model.filter}:${search.text}`}
          testID="collection-search-results"
          keyboardDismissMode={KEYBOARD_DISMISS_MODE}
          model={model}
          pages={model.results}
          narrowed
        />
      )}
    </HandMadeSheet>
  );
}

/**
 * The field has padding on its left only; on the right, the 44 wide clear button reaches the edge.
 */
const styles = StyleSheet.create({
  heading: { paddingHorizontal: 18, paddingTop: 18, paddingBottom: 10 },
  bar: { flexDirection: 'row', alignItems: 'center', paddingLeft: 18, paddingRight: 6, gap: 4 },
  field: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 12,
    borderRadius: 14,
  },
  input: { flex: 1 },
});
