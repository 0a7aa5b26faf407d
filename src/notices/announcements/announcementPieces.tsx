// The texts, buttons and messages of the announcements' list and page.
import type { ReactNode } from 'react';
import { type RefreshControlProps, StyleSheet, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { formatDateTime } from '../../core/i18n/isoDateTime';
import { useNetworkState } from '../../core/network/useNetworkState';
import { useTheme } from '../../design/theme/ThemeProvider';
import { SHAPE, SPACING } from '../../design/tokens';
import { hasLao } from '../../design/typography/scripts';
import {
  type AnnouncementScope,
  readAnnouncementContext,
} from '../../translation/advertising/announcementContext';
import { AppPressable, AppText, DelayedActivityIndicator } from '../../ui';
import { useSettingsListContentStyle } from '../../ui/settings/settingsListStyles';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { announcementCopy } from './announcementCopy';
import type { Announcement } from './announcementFeed';
import { AnnouncementActivity, type AnnouncementFeed } from './useAnnouncements';

export const useAnnouncementCopy = () => announcementCopy[useI18n().lang];

export const startLine = (copy: { startsAt: string }, { starts_at }: Announcement) =>
  `${copy.startsAt} · ${formatDateTime(starts_at)}`;

interface WordsProps {
  readonly text: string;
  readonly title?: boolean;
  readonly secondary?: boolean;
  readonly center?: boolean;
  readonly selectable?: boolean;
  readonly testID?: string;
}

/** An announcement is in whichever language it was written, so the type follows the text. */
export function Words({ text, title = false, secondary = false, ...rest }: WordsProps) {
  const variants = hasLao(text) ? LAO_VARIANTS : VARIANTS;
  return (
    <AppText
      {...rest}
      variant={title ? variants.title : variants.body}
      bold={title}
      colorVariant={secondary ? 'secondary' : 'primary'}
      accessibilityRole={title ? 'header' : undefined}
      style={styles.words}
    >
      {text}
    </AppText>
  );
}

const VARIANTS = { title: 'h2', body: 'body' } as const;
const LAO_VARIANTS = { title: 'laoTitle', body: 'laoBody' } as const;

interface ActionProps {
  readonly label: string;
  readonly onPress: () => void;
  readonly disabled?: boolean;
}

export function Action({ label, onPress, disabled = false }: ActionProps) {
  const { colors } = useTheme();
  return (
    <AppPressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.action,
        { borderColor: colors.outlineVariant, backgroundColor: colors.surface },
        disabled && styles.disabled,
      ]}
    >
      <Words text={label} />
    </AppPressable>
  );
}

interface MessageProps {
  readonly title: string;
  readonly description?: string;
  readonly loading?: boolean;
}

export function Message({ title, description, loading = false }: MessageProps) {
  const { colors } = useTheme();
  const offline = useNetworkState().connectivity === 'offline';
  if (loading && offline) {
    return (
      <View style={styles.message}>
        <ReadFeedback pending />
      </View>
    );
  }
  return (
    <View
      aria-live="polite"
      accessibilityRole={loading ? 'progressbar' : 'text'}
      style={styles.message}
    >
      {loading && <DelayedActivityIndicator color={colors.primary} accessibilityLabel={title} />}
      <Words title center text={title} />
      {description ? <Words center secondary text={description} /> : null}
    </View>
  );
}

/** What stands in the place of announcements that are not there yet, or cannot be read. */
export function ReadMessage({ phase }: { readonly phase: 'loading' | 'error' }) {
  const copy = useAnnouncementCopy();
  if (phase === 'loading') return <Message loading title={copy.loading} />;
  return <Message title={copy.error} description={copy.errorHint} />;
}

export function RefreshLine({ feed }: { readonly feed: AnnouncementFeed }) {
  const copy = useAnnouncementCopy();
  return (
    <View style={[useSettingsListContentStyle(), styles.refreshLine]}>
      <Action label={copy.refresh} disabled={feed.refreshing} onPress={() => void feed.refresh()} />
    </View>
  );
}

export function usePullToRefresh({ refreshing, refresh }: AnnouncementFeed): RefreshControlProps {
  const { primary } = useTheme().colors;
  return {
    refreshing,
    onRefresh: () => void refresh(),
    colors: [primary],
    tintColor: primary,
    accessibilityLabel: useAnnouncementCopy().refreshing,
  };
}

export function Boundary({
  children,
}: {
  readonly children: (scope: AnnouncementScope) => ReactNode;
}) {
  const copy = useAnnouncementCopy();
  const context = readAnnouncementContext();
  if (!context.ok) {
    return <Message title={copy.configuration} description={copy.configurationHint} />;
  }
  return <AnnouncementActivity>{children(context.scope)}</AnnouncementActivity>;
}

const styles = StyleSheet.create({
  words: { flexShrink: 1 },
  action: {
    minWidth: 44,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACING.lg,
    paddingVertical: SPACING.xs,
    borderWidth: 1,
    borderRadius: SHAPE.control,
  },
  disabled: { opacity: 0.55 },
  message: {
    alignItems: 'center',
    gap: SPACING.md,
    paddingHorizontal: SPACING.lg,
    paddingVertical: SPACING.xxxl,
  },
  refreshLine: { alignItems: 'flex-end', paddingTop: SPACING.xs, paddingBottom: SPACING.sm },
});
