/*
 * Covers the current page with a second one that holds a text and a button to return. The page is
 * rendered in front for as long as the parent mounts it, so the parent closes it by unmounting.
 */
import { AppButton, AppPage, AppStack, AppText } from '../../ui';
import type { AppPageProps } from '../../ui/layout/AppPage';
import { PageLayer } from './PageLayer';

interface DetailLayerProps extends Pick<AppPageProps, 'active' | 'backButtonTestID'> {
  title: string;
  text: string;
  returnLabel: string;
  returnTestID: string;
  /**
   * Both the page's own back control and the button in the content call this.
   */
  onBack: () => void;
  testID: string;
}

/** A page over the page, there only to come back from. */
export function DetailLayer({
  text,
  returnLabel,
  returnTestID,
  onBack,
  ...page
}: DetailLayerProps) {
  return (
    <PageLayer>
      <AppPage {...page} onBack={onBack}>
        <AppStack>
          <AppText>{text}</AppText>
          <AppButton title={returnLabel} testID={returnTestID} onPress={onBack} />
        </AppStack>
      </AppPage>
    </PageLayer>
  );
}
