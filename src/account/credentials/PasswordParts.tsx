// The password page's card, the account's present state, and what is said of a new password.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { SHAPE, SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import type { PasswordCredentialSummary } from '../../startup/identity/schemas';
import { mainTabSurface } from '../../ui/cards/mainTabSurface';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { passwordStrength, passwordStrengthLabel } from '../kit/passwordStrength';
import { passwordCopy } from './passwordCopy';

export function PanelCard({ children }: { readonly children?: ReactNode }) {
  const { mainTabs } = useTheme().colors.semantic;
  return (
    <View style={[styles.card, mainTabSurface(mainTabs), { backgroundColor: mainTabs.surface }]}>
      {children}
    </View>
  );
}

/** How the account stands, before anything is asked of the person. */
export function PasswordStatus({ summary }: { readonly summary: PasswordCredentialSummary }) {
  const { lang } = useI18n();
  const { semantic, status } = useTheme().colors;
  const { mainTabs } = semantic;
  const copy = passwordCopy[lang];
  const { has_password: hasPassword, can_set_password: canSet } = summary;

  const green = { ink: mainTabs.greenInk, back: mainTabs.greenSoft };
  const amber = { ink: status.warning.text, back: mainTabs.amberSoft };
  const grey = { ink: mainTabs.body, back: mainTabs.fill };
  const tile = hasPassword ? green : amber;
  const badge = hasPassword
    ? { ...green, text: copy.isSet }
    : canSet
      ? { ...amber, text: copy.isMissing }
      : { ...grey, text: copy.isImpossible };
  return (
    <PanelCard>
      <View style={styles.status}>
        <View style={[styles.tile, { backgroundColor: tile.back }]}>
          <MaterialSymbol name={hasPassword ? 'lock' : 'shield_lock'} color={tile.ink} />
        </View>
        <View style={styles.statusText}>
          <View style={styles.row}>
            <AppText role="heading" m3Role="titleMedium" bold>
              {hasPassword ? copy.change : copy.set}
            </AppText>
            <View style={[styles.badge, { backgroundColor: badge.back }]}>
              <AppText m3Role="labelMedium" style={{ color: badge.ink }}>
                {badge.text}
              </AppText>
            </View>
          </View>
          <AppText m3Role="bodyMedium" colorVariant="secondary">
            {hasPassword ? copy.changeNote : copy.setNote}
          </AppText>
        </View>
      </View>
    </PanelCard>
  );
}

interface SectionLabelProps {
  readonly symbol: MaterialSymbolName;
  readonly text: string;
  /** At the end of the line. */
  readonly children?: ReactNode;
}

export function SectionLabel({ symbol, text, children }: SectionLabelProps) {
  const { greenInk } = useTheme().colors.semantic.mainTabs;
  return (
    <View style={styles.row}>
      <View style={styles.label}>
        <MaterialSymbol name={symbol} size={20} color={greenInk} />
        <AppText m3Role="titleSmall" style={styles.shrinking}>
          {text}
        </AppText>
      </View>
      {children}
    </View>
  );
}

const BARS = [1, 2, 3, 4];

export function StrengthMeter({ password }: { readonly password: string }) {
  const { lang } = useI18n();
  const { error, semantic, status } = useTheme().colors;
  const { mainTabs } = semantic;
  const score = passwordStrength(password);
  const [lit, ink] =
    score > 2
      ? [mainTabs.green, mainTabs.greenInk]
      : score === 2
        ? [mainTabs.amber, status.warning.text]
        : [mainTabs.coral, error];
  return (
    <View style={styles.meter}>
      <View aria-hidden style={styles.bars}>
        {BARS.map((bar) => (
          <View
            key={bar}
            style={[styles.bar, { backgroundColor: bar <= score ? lit : mainTabs.border }]}
          />
        ))}
      </View>
      <AppText m3Role="labelMedium" style={{ color: ink }}>
        {passwordStrengthLabel(score, lang)}
      </AppText>
    </View>
  );
}

interface CheckLineProps {
  readonly met: boolean;
  readonly text: string;
}

export function CheckLine({ met, text }: CheckLineProps) {
  const { greenInk, secondary } = useTheme().colors.semantic.mainTabs;
  return (
    <View
      accessible
      role="checkbox"
      aria-checked={met}
      aria-readonly
      aria-label={text}
      style={styles.check}
    >
      <MaterialSymbol
        name={met ? 'check_circle' : 'radio_button_unchecked'}
        size={18}
        color={met ? greenInk : secondary}
      />
      <AppText m3Role="bodySmall" colorVariant="secondary" style={styles.shrinking}>
        {text}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: SPACING.lg, gap: SPACING.lg, borderRadius: SHAPE.card },
  status: { flexDirection: 'row', gap: SPACING.md },
  statusText: { flex: 1, gap: SPACING.sm },
  tile: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SHAPE.control,
  },
  badge: { paddingHorizontal: SPACING.sm, paddingVertical: 2, borderRadius: SHAPE.sm },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: SPACING.sm,
    rowGap: SPACING.xs,
  },
  label: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm, flexGrow: 1 },
  shrinking: { flexShrink: 1 },
  meter: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
  bars: { flexDirection: 'row', gap: 3 },
  bar: { width: 18, height: 4, borderRadius: 2 },
  check: { flexDirection: 'row', alignItems: 'center', gap: SPACING.sm },
});
