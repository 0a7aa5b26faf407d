import type { ComponentType } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useI18n } from '../../core/i18n/context';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { AppButton } from '../../ui/button/AppButton';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { StateView } from '../../ui/states/StateView';
import { useGoBack } from '../back/useGoBack';
import { useSocialNavigation } from '../entries/useSocialNavigation';
import { PAGE_ROUTES } from './routeNames';

const COPY = {
  zh: {
    back: '返回',
    heading: '此功能暂未开放',
    headings: { ShadowScreen: '口语跟读', RolePlayScreen: '角色扮演' },
    title: '暂未开放',
    description: '可以先在课程中听取正式音频并练习。',
    courses: '浏览课程',
  },
  lo: {
    back: 'ກັບຄືນ',
    heading: 'ຄວາມສາມາດນີ້ຍັງບໍ່ເປີດໃຊ້',
    headings: { ShadowScreen: 'ຝຶກເວົ້າ', RolePlayScreen: 'ຝຶກບົດບາດ' },
    title: 'ຍັງບໍ່ເປີດໃຊ້',
    description: 'ທ່ານສາມາດຟັງສຽງຈາກບົດຮຽນໃນຫຼັກສູດໄດ້',
    courses: 'ເບິ່ງຫຼັກສູດ',
  },
} as const;

/** Says that a page is not open yet, and offers the courses instead. */
function UnavailablePage({ screenName }: { readonly screenName: string }) {
  const { lang } = useI18n();
  const navigation = useSocialNavigation();
  const goBack = useGoBack();
  const paddingBottom = LAYOUT_TOKENS.spacing.content + useSafeAreaInsets().bottom;
  const copy = COPY[lang];
  const headings: Readonly<Record<string, string>> = copy.headings;

  return (
    <ScreenContainer>
      <ScrollView contentContainerStyle={[styles.content, { paddingBottom }]}>
        <AppButton title={copy.back} variant="ghost" onPress={goBack} style={styles.back} />
        <AppText variant="h2" bold center isLao={lang === 'lo'} role="heading">
          {headings[screenName] ?? copy.heading}
        </AppText>
        <StateView kind="empty" title={copy.title} description={copy.description} />
        <AppButton title={copy.courses} onPress={() => navigation.navigate('CourseCatalog')} />
      </ScrollView>
    </ScreenContainer>
  );
}

/** Makes the page that stands in for the named screen. */
export function createImportedPage(screenName: string): ComponentType {
  return () => <UnavailablePage screenName={screenName} />;
}

type PageRoute = (typeof PAGE_ROUTES)[number];

/** A placeholder for every page route. */
export const importedScreens = Object.fromEntries(
  PAGE_ROUTES.map((name) => [name, createImportedPage(`${name}Screen`)]),
) as Readonly<Record<PageRoute, ComponentType>>;

const styles = StyleSheet.create({
  content: {
    flexGrow: 1,
    padding: LAYOUT_TOKENS.spacing.content,
    gap: LAYOUT_TOKENS.spacing.group,
  },
  // The label, not the area to press, begins at the page's edge.
  back: { alignSelf: 'flex-start', marginLeft: -LAYOUT_TOKENS.spacing.content },
});
