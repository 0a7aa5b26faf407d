/*
 * Renders 2,000 rows inside the app's own providers, for measureList in browser.ts to scroll
 * through. That measurement finds the list by its testID and counts rows by a number followed by
 * 你好, so both must change together.
 */
import { FlatList } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { I18nProvider } from '../../src/core/i18n/I18nProvider';
import { ThemeProvider } from '../../src/design/theme/ThemeProvider';
import { AppListItem } from '../../src/ui/lists/AppListItem';

const rows = Array.from({ length: 2000 }, (_, index) => index);

/** A list as long as a busy inbox. */
export default function LongList() {
  return (
    <SafeAreaProvider>
      <ThemeProvider>
        <I18nProvider>
          <FlatList
            testID="list"
            data={rows}
            keyExtractor={String}
            renderItem={({ item }) => (
              <AppListItem title={`${item} 你好 ສະບາຍດີ`} description="明天一起去湄公河边散步吗？" />
            )}
          />
        </I18nProvider>
      </ThemeProvider>
    </SafeAreaProvider>
  );
}
