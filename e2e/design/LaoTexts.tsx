import { View } from 'react-native';
import { I18nProvider } from '../../src/core/i18n/I18nProvider';
import { Snackbar } from '../../src/design/feedback/Snackbar';
import { PlaybackLabel } from '../../src/design/playback';
import { ThemeProvider } from '../../src/design/theme/ThemeProvider';
import { AppText } from '../../src/design/typography/AppText';
import { TYPOGRAPHY, type TypographyVariant } from '../../src/design/typography/namedStyles';
import {
  M3_TYPOGRAPHY_ROLE_ALIASES,
  type TypographyRole,
} from '../../src/design/typography/typeScale';
import { loadBrowserFonts } from '../../src/platform/fonts';

loadBrowserFonts();

/** With a tone mark on a vowel above, and a vowel under a subscript letter. */
const STACKED = 'ຊື້ ຫຼູ ນ້ຳ ຜູ້';

const ROLES = Object.keys(M3_TYPOGRAPHY_ROLE_ALIASES) as TypographyRole[];
const VARIANTS = Object.keys(TYPOGRAPHY) as TypographyVariant[];

/** The hardest Lao syllables in every way the app sets text. */
export default function LaoTexts() {
  return (
    <ThemeProvider initialThemeId="pivra-light">
      <I18nProvider>
        <View style={{ padding: 16, gap: 8 }}>
          {ROLES.map((role) => (
            <View key={role} testID={role}>
              <AppText m3Role={role}>{STACKED}</AppText>
              <AppText m3Role={role} bold numberOfLines={1}>{`你好 ${STACKED} Hello`}</AppText>
              <AppText m3Role={role} style={{ lineHeight: 12 }}>
                Hello <AppText bold>{STACKED}</AppText>
              </AppText>
            </View>
          ))}
          {VARIANTS.map((variant) => (
            <View key={variant} testID={variant}>
              <AppText variant={variant}>{STACKED}</AppText>
              <AppText variant={variant} isLao bold numberOfLines={1}>
                {STACKED}
              </AppText>
            </View>
          ))}
          <PlaybackLabel label={STACKED} isLao color="#000000" testID="playback" />
          <Snackbar message={STACKED} messageTestID="message" actionLabel="ຊື້" onAction={() => {}} />
        </View>
      </I18nProvider>
    </ThemeProvider>
  );
}
