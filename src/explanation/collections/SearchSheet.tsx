import Search from 'lucide-react-native/icons/search';
import X from 'lucide-react-native/icons/x';
import { useRef } from 'react';
import { Pressable, StyleSheet, type TextInput, useWindowDimensions, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { KEYBOARD_DISMISS_MODE } from '../../platform/keyboard';
import { RoundButton } from '../../translation/common/RoundButton';
import { AppButton } from '../../ui';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { InkText } from '../common/InkText';
import { SearchInput } from '../common/SearchInput';
import { CollectionList } from './CollectionList';
import { COLUMN, Notice, SectionTabs, useCollectionsLook } from './CollectionParts';
import type { Collections } from './useCollections';

export function SearchSheet({ model }: { model: Collections }) {
  const { lang, t, palette } = useCollectionsLook();
  const { modalScrim } = useTheme().colors.semantic;
  const { height } = useWindowDimensions();
  const field = useRef<TextInput>(null);
  const { search } = model;
  const hint = model.signedIn ? !search.text && t.searchHint : t.login;

  return (
    <FeedbackModal
      transparent
      animationType="slide"
      onRequestClose={search.close}
      onEntered={() => field.current?.focus()}
    >
      <View style={[styles.window, { backgroundColor: modalScrim }]}>
        <Pressable
          role="button"
          aria-label={t.cancel}
          testID="collection-search-scrim"
          onPress={search.close}
          style={StyleSheet.absoluteFill}
        />
        <View
          testID="collection-search-drawer"
          style={[styles.sheet, { height: height * 0.88, backgroundColor: palette.background }]}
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
                isLao={lang === 'lo'}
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
        </View>
      </View>
    </FeedbackModal>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, justifyContent: 'flex-end' },
  sheet: { ...COLUMN, borderTopLeftRadius: 24, borderTopRightRadius: 24, overflow: 'hidden' },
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
  input: { flex: 1, ...NO_FOCUS_RING },
});
