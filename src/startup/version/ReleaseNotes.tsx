import { useI18n } from '../../core/i18n/context';
import { fmt } from '../../core/i18n/languageProfile';
import { AppText, type AppTextProps } from '../../design/typography/AppText';
import type { VersionDecision } from './versionDecision';

type Look = Pick<AppTextProps, 'variant' | 'style' | 'colorVariant'>;

interface ReleaseNotesProps {
  readonly decision: VersionDecision;
  readonly text: Look;
  readonly heading: Look;
}

/** Both versions in full, and what is new in the later one. */
export function ReleaseNotes({ decision, text, heading }: ReleaseNotesProps) {
  const { t, lang } = useI18n();
  const copy = t.appVersion;
  const isLao = lang === 'lo';
  const notes = decision.latest_release_notes ?? '';
  return (
    <>
      <AppText {...text} isLao={isLao}>
        {fmt(copy.currentVersion, {
          version: decision.current_version,
          build: decision.current_build_number,
        })}
      </AppText>
      <AppText {...text} isLao={isLao}>
        {fmt(copy.latestVersion, {
          version: decision.latest_version,
          build: decision.latest_build_number,
        })}
      </AppText>
      <AppText {...heading} bold isLao={isLao} accessibilityRole="header">
        {copy.notes}
      </AppText>
      <AppText {...text} isLao={isLao} selectable testID="app-version-notes">
        {notes.trim() ? notes : copy.noNotes}
      </AppText>
    </>
  );
}
