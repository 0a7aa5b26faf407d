import { useRouteParams, useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { StateView } from '../../ui/states/StateView';

/** Where a link leads that no route knows. It speaks Chinese in both interface languages. */
export function NotFoundScreen() {
  const navigation = useSocialNavigation();
  const { path } = useRouteParams('NotFound');
  return (
    <ScreenContainer muted>
      <StateView
        kind="error"
        title="页面不存在"
        description={path ? `无法解析路由：${path}` : '无法解析该路由。'}
        retryIntent="navigation"
        retryLabel="返回概览"
        onRetry={() => navigation.replace('MainTabs')}
      />
    </ScreenContainer>
  );
}
