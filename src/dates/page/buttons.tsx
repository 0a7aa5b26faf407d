import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppButton, MaterialSymbol } from '../../ui';
import type { AppButtonProps } from '../../ui/button/AppButton';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { useDateTones } from './DateText';
import { useDatesPage } from './pageContext';
import type { PageLook } from './pageLook';

interface PageButton {
  readonly title: string;
  /** Without it the button is disabled: pass `onAction && (() => onAction(…))`. */
  readonly onPress: (() => void) | undefined;
  readonly disabled?: boolean | undefined;
  readonly testID?: string;
}

export interface PrimaryButton extends PageButton {
  /** On a page whose primary is neutral as a rule. */
  readonly emphasised?: boolean;
  readonly icon?: MaterialSymbolName | undefined;
}

interface SecondButton extends PageButton {
  /** Draws the label in the error colour. */
  readonly danger?: boolean;
}

function Button({ onPress, disabled, ...button }: PageButton & Omit<AppButtonProps, 'onPress'>) {
  return <AppButton {...button} disabled={disabled || !onPress} onPress={() => onPress?.()} />;
}

const largeLabel = (isLao: boolean) => ({ fontSize: 16, lineHeight: isLao ? 28 : 24 });

/** The neutral button of the date screens; it needs no page around it. */
export function SecondaryButton({ danger, ...button }: SecondButton) {
  const { isLao } = useText();
  const { track } = useDateTones();
  const { error } = useTheme().colors.status;
  return (
    <Button
      {...button}
      variant="secondary"
      size="large"
      style={{ backgroundColor: track }}
      labelStyle={[largeLabel(isLao), danger && { color: error.text }]}
    />
  );
}

interface AccentButtonProps extends Omit<PrimaryButton, 'emphasised'> {
  readonly background?: string | undefined;
}

/** The emphasised button of the date screens; it needs no page around it. */
function AccentButton({ icon, background, ...button }: AccentButtonProps) {
  const { isLao } = useText();
  const { context, semantic } = useTheme().colors;
  const enabled = !button.disabled && Boolean(button.onPress);
  const ink = enabled ? context.dating.onEmphasis : semantic.colorSurface.onDisabled;
  return (
    <Button
      {...button}
      context="dating"
      size="large"
      leadingIcon={icon && <MaterialSymbol fill name={icon} size={20} color={ink} />}
      style={[
        background !== undefined && { backgroundColor: background },
        enabled && { boxShadow: `0 4px 12px ${semantic.mainTabs.publishShadow}` },
      ]}
      labelStyle={largeLabel(isLao)}
    />
  );
}

const NEUTRAL_LOOKS: readonly PageLook[] = [
  'applications',
  'completed',
  'cancelledDetail',
  'detail',
  'doubleDetail',
];

interface ButtonRowProps {
  readonly primary: PrimaryButton;
  readonly secondary?: SecondButton | undefined;
}

/**
 * The buttons of a footer. The create and conversation pages get the form's. Each is keyed by its
 * title: what takes the place of a pressed button must not wait in its stead.
 */
export function ActionButtons({ primary, secondary }: ButtonRowProps) {
  const { look, model } = useDatesPage();
  if (model.page === 'create' || model.page === 'conversation') {
    return <FormButtons primary={primary} secondary={secondary} />;
  }
  const { emphasised, icon, ...button } = primary;
  return (
    <View style={styles.standard}>
      {emphasised || !NEUTRAL_LOOKS.includes(look) ? (
        <AccentButton key={button.title} {...button} icon={icon} testID="dates-core-primary" />
      ) : (
        <SecondaryButton key={button.title} {...button} testID="dates-core-primary" />
      )}
      {secondary && <SecondaryButton key={secondary.title} {...secondary} />}
    </View>
  );
}

function FormButtons({
  primary,
  secondary,
}: {
  primary: PageButton;
  secondary: PageButton | undefined;
}) {
  const { look, draft } = useDatesPage();
  const { action } = useTheme().colors.semantic.stitchDatesForm;
  const button = { ...primary, testID: 'dates-core-primary' };
  return (
    <View style={styles.form}>
      {look === 'conversation' ? (
        <Button {...button} variant="secondary" />
      ) : (
        <AccentButton
          {...button}
          icon={draft.sourceCancelledDateId ? undefined : 'favorite'}
          background={look === 'similarSummary' ? action : undefined}
        />
      )}
      {secondary && <Button {...secondary} variant="secondary" />}
    </View>
  );
}

const styles = StyleSheet.create({ standard: { gap: 10 }, form: { gap: 8 } });
