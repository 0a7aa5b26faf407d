import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useEffect } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FeedbackFooter } from '../../design/feedback/FeedbackFooter';
import { useTheme } from '../../design/theme/ThemeProvider';
import { coveredPage } from '../../platform/coveredPage';
import { StatusBar } from '../../platform/StatusBar';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { AppSafeAreaView } from '../../ui/layout/AppSafeAreaView';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { useFocusedFieldInView } from '../../ui/layout/useFocusedFieldInView';
import { usePageKeyboard } from '../../ui/layout/usePageKeyboard';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { WalletHomeBackground } from '../home/WalletHomeBackground';
import { layout } from '../kit';
import type { WalletModel } from '../state/useWallet';
import { isPlainHome } from '../state/walletState';
import { badNews } from './notices';
import { barAction, pageTitle } from './pageHead';

/** Top bar, scrolling column and footer. */
export function WalletFrame({
  model,
  footer,
  covered,
  children,
}: {
  model: WalletModel;
  footer: ReactNode;
  covered: boolean;
  children: ReactNode;
}) {
  const { copy, text, state, operation } = model;
  const { colors } = useTheme();
  const { walletPage } = colors.semantic;
  const focused = useIsFocused();
  const safeArea = useSafeAreaInsets();
  const keyboardShown = usePageKeyboard(focused);
  const { scrollView, onScroll, showFocusedField } = useFocusedFieldInView({
    enabled: focused,
    keyboardShown,
    snackbarInset: 0,
  });
  const isHome = isPlainHome(state);
  const ink = isHome ? walletPage.onHeader : colors.onSurface;
  const bottom = keyboardShown ? 0 : safeArea.bottom;

  const { view, row, record, confirmation, recordsPage, recipientsPage } = state;
  const place = [
    view,
    row?.row.id,
    confirmation?.title,
    view !== 'recharge' && record?.id,
    recordsPage,
    recipientsPage,
    state.formTurns,
  ].join();
  useEffect(() => {
    if (place) scrollView.current?.scrollTo({ y: 0, animated: false });
  }, [place, scrollView]);
  const news = badNews(model);
  useEffect(() => {
    if (news) scrollView.current?.scrollTo({ y: 0, animated: false });
  }, [news, scrollView]);

  return (
    <View
      {...coveredPage(covered)}
      style={[styles.fill, { backgroundColor: walletPage.background }]}
    >
      {focused && <StatusBar style={isHome ? 'light' : 'dark'} />}
      {isHome && <WalletHomeBackground />}
      <AppSafeAreaView edges={TOP_EDGES}>
        <AppTopAppBar
          title={pageTitle(state, copy, text)}
          titleColor={ink}
          onBack={model.goBack}
          backDisabled={operation.pending}
          backButtonTestID="wallet-back"
          action={renderAction(model, ink)}
          style={styles.bar}
        />
      </AppSafeAreaView>
      <KeyboardAvoidingView
        behavior="padding"
        enabled={focused}
        style={[styles.fill, { paddingLeft: safeArea.left, paddingRight: safeArea.right }]}
      >
        <AppScrollView
          scrollRef={scrollView}
          onScroll={onScroll}
          onLayout={showFocusedField}
          scrollEventThrottle={16}
          keyboardShouldPersistTaps="handled"
          style={styles.fill}
          contentContainerStyle={[
            styles.column,
            { paddingBottom: footer ? 20 : Math.max(bottom, 20) + 20 },
          ]}
          refreshControl={
            <AppRefreshControl
              refreshing={model.reads.wallet.isRefetching}
              onRefresh={model.refresh}
            />
          }
        >
          {children}
        </AppScrollView>
        {footer ? (
          <FeedbackFooter
            style={{ backgroundColor: walletPage.surface, paddingBottom: Math.max(bottom, 8) + 8 }}
          >
            <View style={[styles.column, styles.footer]}>{footer}</View>
          </FeedbackFooter>
        ) : null}
      </KeyboardAvoidingView>
    </View>
  );
}

function renderAction(
  { copy, state, store, operation, changeView, refresh }: WalletModel,
  color: string,
) {
  const action = barAction(state);
  const button = (
    symbol: MaterialSymbolName,
    label: string,
    onPress: () => void,
    testID?: string,
  ) => (
    <AppPressable
      role="button"
      testID={testID}
      accessibilityLabel={label}
      disabled={operation.pending}
      onPress={onPress}
      style={[layout.target, styles.action]}
    >
      <MaterialSymbol name={symbol} color={color} />
    </AppPressable>
  );
  if (action === 'services')
    return button(
      'more_horiz',
      copy.coinHelp,
      () => store.update({ servicesOpen: true }),
      'wallet-home-more',
    );
  if (action === 'refresh') return button('refresh', copy.refresh, refresh, 'wallet-refresh');
  return action && button(action.symbol, copy[action.view], () => changeView(action.view));
}

const TOP_EDGES = ['top', 'left', 'right'] as const;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  bar: { backgroundColor: 'transparent' },
  action: { borderRadius: 24 },
  column: {
    width: '100%',
    maxWidth: 640,
    alignSelf: 'center',
    gap: 12,
    paddingTop: 20,
    paddingHorizontal: 16,
  },
  footer: { gap: 6, paddingTop: 10 },
});
