import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppButton, MaterialSymbol } from '../../ui';
import type { AppButtonProps } from '../../ui/button/AppButton';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';
import { DateText, type DateTone, useDateTones } from './DateText';
import { useDatesPage } from './pageContext';
import { Glyph, Row } from './surfaces';

interface PageButton {
  readonly title: string;
  /** Without it the button is disabled: pass `onAction && (() => onAction(…))`. */
  readonly onPress: (() => void) | undefined;
  readonly disabled?: boolean | undefined;
  readonly loading?: boolean;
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
  /** In place of the usual accent. */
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

interface ButtonRowProps {
  readonly primary: PrimaryButton;
  readonly secondary?: SecondButton | undefined;
}

/**
 * The buttons of a footer. Each is keyed by its title: what takes the place of a pressed button must
 * not wait in its stead.
 */
export function ActionButtons({ primary, secondary }: ButtonRowProps) {
  const { quiet } = useDatesPage().look;
  const { emphasised, icon, ...button } = primary;
  return (
    <View style={styles.standard}>
      {emphasised || !quiet ? (
        <AccentButton key={button.title} {...button} icon={icon} testID="dates-core-primary" />
      ) : (
        <SecondaryButton key={button.title} {...button} testID="dates-core-primary" />
      )}
      {secondary && <SecondaryButton key={secondary.title} {...secondary} />}
    </View>
  );
}

interface FormButtonsProps {
  readonly primary: AccentButtonProps;
  readonly secondary?: PageButton | undefined;
}

/** The same below a form, and below what stands in for a chat. */
export function FormButtons({ primary, secondary }: FormButtonsProps) {
  const { quiet } = useDatesPage().look;
  const { icon, background, ...button } = primary;
  return (
    <View style={styles.form}>
      {quiet ? (
        <Button {...button} variant="secondary" testID="dates-core-primary" />
      ) : (
        <AccentButton {...primary} testID="dates-core-primary" />
      )}
      {secondary && <Button {...secondary} variant="secondary" />}
    </View>
  );
}

interface FooterHintProps {
  readonly icon: MaterialSymbolName;
  readonly tone: DateTone;
  readonly text: string;
}

/** One small line below the buttons. */
export function FooterHint({ icon, tone, text }: FooterHintProps) {
  return (
    <Row gap={6} style={styles.hint}>
      <Glyph name={icon} size={15} tone={tone} />
      <DateText size={12} tone="tertiaryText" maxFontSizeMultiplier={1.4}>
        {text}
      </DateText>
    </Row>
  );
}

const styles = StyleSheet.create({
  standard: { gap: 10 },
  form: { gap: 8 },
  hint: { justifyContent: 'center' },
});
