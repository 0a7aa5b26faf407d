/*
 * Draws the loading view in the current theme and language, and adds a line of text only while the
 * session's reason says that the secure store is busy; otherwise the status stays undefined.
 */
import { useI18n } from '../../core/i18n/context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useAuth } from '../auth/AuthContext';
import { StartupLoading } from './StartupLoading';

const STORE_IS_BUSY = {
  zh: '手机的安全存储正忙，正在重试…',
  lo: 'ກຳລັງລອງເປີດບ່ອນເກັບທີ່ປອດໄພຂອງໂທລະສັບອີກ…',
} as const;

/** Shown while the stored session is being restored. */
export function AuthBootstrapView() {
  const { colors } = useTheme();
  const { lang } = useI18n();
  const { session } = useAuth();
  return (
    <StartupLoading
      testID="auth-bootstrap"
      colors={colors.semantic.startup}
      lang={lang}
      status={session.reason === 'credential_busy' ? STORE_IS_BUSY[lang] : undefined}
    />
  );
}
