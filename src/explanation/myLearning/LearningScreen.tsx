import { AppButton } from '../../ui';
import { InkText } from '../common/InkText';
import { Layout, LoginPrompt, useLearningView } from './LearningParts';

const MENU = [
  ['today', 'Review', 'primary'],
  ['courses', 'CourseCatalog', 'primary'],
  ['dictionary', 'Dictionary', 'primary'],
  ['bookmarks', 'Bookmarks', 'secondary'],
  ['history', 'DictionaryHistory', 'secondary'],
] as const;

export function LearningScreen() {
  const { copy, navigation } = useLearningView();
  return (
    <Layout title={copy.title} testID="learning-screen">
      <InkText colorVariant="secondary">{copy.intro}</InkText>
      {MENU.map(([label, route, variant]) => (
        <AppButton
          key={route}
          fullWidth
          title={copy[label]}
          variant={variant}
          onPress={() => navigation.navigate(route)}
        />
      ))}
      <LoginPrompt />
    </Layout>
  );
}
