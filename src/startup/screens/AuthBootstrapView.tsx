import { useI18n } from '../../core/i18n/context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { StartupLoading } from './StartupLoading';

/** Shown while the stored session is being restored. */
export function AuthBootstrapView() {
  const { colors } = useTheme();
  const { lang } = useI18n();
  return <StartupLoading testID="auth-bootstrap" colors={colors.semantic.startup} lang={lang} />;
}
