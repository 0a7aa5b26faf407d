import { useI18n } from '../../core/i18n/context';
import { AppText, type AppTextProps } from '../../design/typography/AppText';

interface UpgradeRemarksProps {
  readonly simulated: boolean;
  readonly targetUnavailable: boolean;
  readonly openFailed: boolean;
  /** A later check failed; what was decided before stands. */
  readonly failed?: boolean;
  readonly look: Pick<AppTextProps, 'variant' | 'center'>;
  /** Of what is no problem; the theme's own when not given. */
  readonly color?: string;
}

/** What keeps somebody from the upgrade, or went wrong on the way. */
export function UpgradeRemarks({ look, color, ...state }: UpgradeRemarksProps) {
  const { t, lang } = useI18n();
  const copy = t.appVersion;
  const text = { ...look, isLao: lang === 'lo' } as const;
  const problem = { ...text, colorVariant: 'error', accessibilityLiveRegion: 'polite' } as const;
  return (
    <>
      {state.simulated && (
        <AppText {...text} style={color && { color }} testID="app-version-simulated">
          {copy.simulated}
        </AppText>
      )}
      {state.targetUnavailable && <AppText {...problem}>{copy.targetUnavailable}</AppText>}
      {state.openFailed && (
        <AppText {...problem} testID="app-version-open-error">
          {copy.openFailed}
        </AppText>
      )}
      {state.failed && <AppText {...problem}>{copy.failedDetail}</AppText>}
    </>
  );
}
