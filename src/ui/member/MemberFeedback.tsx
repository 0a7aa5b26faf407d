/*
 * Shows text, states and errors in the member screens' language, which each component reads from
 * `useMemberLanguage`. `MemberState` fills in the title, retry label and description that its
 * caller left out. `ErrorBanner` turns a failure into a sentence through `errorText` and leaves
 * the icon to its caller; `MemberError` is that banner with a ready-made icon. None of them keeps
 * state, so the wording follows the language at the next render.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { toReadMessage } from '../../core/errors/messages';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText, type AppTextProps } from '../../design/typography/AppText';
import { StateView, type StateViewProps } from '../states/StateView';
import { useFirstLineInset } from '../states/useFirstLineInset';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import { errorText } from './errorText';
import { useMemberLanguage } from './useMemberLanguage';

/** Text in the interface language. */
export function MemberText(props: AppTextProps) {
  // An `isLao` given by the caller wins, even when it is false, because `??` falls through only on
  // null or undefined.
  const { isLao } = useMemberLanguage();
  return <AppText {...props} isLao={props.isLao ?? isLao} />;
}

/**
 * Partial on purpose of the lookup below: a kind without an entry here gets `OTHER_TITLE`, so a
 * new kind compiles but reads as "no content" until it has a pair of its own.
 */
const TITLES: Partial<Record<StateViewProps['kind'], readonly [zh: string, lo: string]>> = {
  loading: ['正在加载…', 'ກຳລັງໂຫຼດ…'],
  error: ['加载失败', 'ໂຫຼດບໍ່ສຳເລັດ'],
};
const OTHER_TITLE = ['暂无内容', 'ຍັງບໍ່ມີຂໍ້ມູນ'] as const;

/** A `StateView` that explains failures the way `errorText` does. */
export function MemberState(props: StateViewProps) {
  const { lang, text } = useMemberLanguage();
  const { kind, error, retryIntent } = props;
  // Failures of something the user did get the sentence from `errorText`; all others get the one
  // for reading data. It is a function so that the work is done only when there is an error and no
  // description was given.
  const explain = () =>
    retryIntent === 'user-action' ? errorText(error, text) : toReadMessage(error, lang);
  return (
    <StateView
      {...props}
      title={props.title ?? text(...(TITLES[kind] ?? OTHER_TITLE))}
      retryLabel={props.retryLabel ?? text('重试', 'ລອງໃໝ່')}
      description={props.description ?? (error ? explain() : undefined)}
    />
  );
}

interface ErrorBannerProps {
  error: unknown;
  iconSize: number;
  /**
   * Called with `iconSize` and the error text colour, so the icon matches the sentence beside it.
   */
  icon: (size: number, color: string) => ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Says what went wrong; nothing without a failure. */
export function ErrorBanner({ error, iconSize, icon, style }: ErrorBannerProps) {
  const { isLao, text } = useMemberLanguage();
  const colors = useTheme().colors.status.error;
  // The row aligns its children to the top, so the icon needs padding of its own to meet the first
  // line of text. The figure passed in depends on the script: 22 for Lao, 18 otherwise.
  const iconInset = useFirstLineInset(isLao ? 22 : 18, iconSize);
  // Must stay below the hooks, which have to run in the same order whether or not there is an
  // error.
  if (!error) return null;
  return (
    <View
      style={[
        styles.banner,
        { backgroundColor: colors.container, borderColor: colors.color },
        style,
      ]}
    >
      <View aria-hidden style={{ paddingTop: iconInset }}>
        {icon(iconSize, colors.text)}
      </View>
      <MemberText
        role="alert"
        aria-live="polite"
        variant="bodySmall"
        style={[styles.message, { color: colors.text }]}
      >
        {errorText(error, text)}
      </MemberText>
    </View>
  );
}

export function MemberError({ error }: { error?: unknown }) {
  return (
    <ErrorBanner
      error={error}
      iconSize={18}
      icon={(size, color) => <MaterialSymbol name="error_outline" size={size} color={color} />}
    />
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 10,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: 14,
    borderWidth: StyleSheet.hairlineWidth,
  },
  message: { flex: 1 },
});
