import { useFocusEffect } from '@react-navigation/native';
import CircleHelp from 'lucide-react-native/icons/circle-question-mark';
import History from 'lucide-react-native/icons/history';
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useGoBack } from '../../navigation/back/useGoBack';
import { openConfiguredTab } from '../../navigation/entries/openTabs';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { dismissKeyboard } from '../../platform/keyboard';
import type { PickerSource } from '../../platform/pictureTypes';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { IconAction } from '../../ui/appBar/IconAction';
import { SheetPresence } from '../../ui/overlays/SheetPresence';
import { useDictionaryHistory } from '../data/useDictionaryHistory';
import { DictionaryPage, PageColumn } from '../views/DictionaryPage';
import { HanziText } from '../views/HanziText';
import { HanziPhotoSourceDrawer } from './HanziPhotoSourceDrawer';
import { LookupTools } from './LookupTools';
import { RecentSearches } from './RecentSearches';
import { SearchCard } from './SearchCard';
import { SearchPanel, type SearchPanelKind } from './SearchPanel';
import { SearchResults } from './SearchResults';
import { searchCopy } from './searchCopy';
import { useHanziSearch } from './useHanziSearch';

/** Another account finds nothing of the last one: no text, no panel, no waiting choice. */
export function HanziDictionaryScreen() {
  return <Dictionary key={useAccountScope().key} />;
}

function Dictionary() {
  const palette = useTheme().colors.semantic.hanziDictionary;
  const { pick } = useText();
  const navigation = useSocialNavigation();
  const goBack = useGoBack((root) => openConfiguredTab(root, 'learn-zh'));
  const history = useDictionaryHistory();
  const search = useHanziSearch(history.load);
  const [overlay, setOverlay] = useState<SearchPanelKind | 'photo' | null>(null);
  const close = () => setOverlay(null);

  // The photo screen opens once the drawer has left.
  const source = useRef<PickerSource | null>(null);
  useFocusEffect(
    useCallback(
      () => () => {
        source.current = null;
      },
      [],
    ),
  );
  const askSource = useCallback(() => {
    dismissKeyboard();
    source.current = null;
    setOverlay('photo');
  }, []);
  function openPhoto(): void {
    const kind = source.current;
    source.current = null;
    if (kind && navigation.isFocused()) navigation.navigate('HanziPhoto', { kind });
  }

  // The field cannot take the focus while the panel's window still holds it.
  const chosen = useRef<string | null>(null);
  const { fill } = search;
  useEffect(() => {
    if (overlay || chosen.current === null) return;
    fill(chosen.current);
    chosen.current = null;
  }, [overlay, fill]);

  const askClear = useCallback(() => setOverlay('clear'), []);

  return (
    <DictionaryPage
      testID="hanzi-dictionary-screen"
      covered={overlay === 'photo'}
      bar={{
        title: pick(searchCopy.title),
        onBack: goBack,
        action: (
          <View style={styles.actions}>
            <IconAction
              label={pick(searchCopy.history)}
              testID="hanzi-history-open"
              onPress={() => setOverlay('history')}
            >
              <History size={22} color={palette.secondary} />
            </IconAction>
            <IconAction
              label={pick(searchCopy.help)}
              testID="hanzi-help-open"
              onPress={() => setOverlay('help')}
            >
              <CircleHelp size={22} color={palette.secondary} />
            </IconAction>
          </View>
        ),
      }}
      overlays={
        <>
          {overlay && overlay !== 'photo' && (
            <SearchPanel
              kind={overlay}
              history={history}
              onClose={close}
              onChoose={(query) => {
                chosen.current = query;
                close();
              }}
            />
          )}
          <SheetPresence visible={overlay === 'photo'} onExited={openPhoto}>
            <HanziPhotoSourceDrawer
              onClose={close}
              onChoose={(kind) => {
                source.current = kind;
                close();
              }}
            />
          </SheetPresence>
        </>
      }
    >
      <PageColumn>
        <HanziText size={13} color={palette.secondary}>
          {pick(searchCopy.intro)}
        </HanziText>
        <SearchCard search={search} />
        <SearchResults search={search} />
        <LookupTools onPhoto={askSource} />
        <RecentSearches history={history} onChoose={fill} onClear={askClear} />
        <HanziText center size={11} color={palette.muted} style={styles.credit}>
          {pick(searchCopy.credit)}
        </HanziText>
      </PageColumn>
    </DictionaryPage>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row' },
  credit: { marginTop: 8 },
});
