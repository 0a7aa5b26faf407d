import { useText } from '../../core/i18n/useText';
import { AppText, type AppTextProps } from '../../design/typography/AppText';
import { layout } from './layout';
import { type Tint, useTint } from './tints';

/** For named styles, which have other sizes in Lao. */
export const WalletText = (text: AppTextProps) => <AppText isLao={useText().isLao} {...text} />;

export const Heading = ({ children, center = false }: { children: string; center?: boolean }) => (
  <WalletText role="heading" variant="h3" bold center={center} style={layout.shrink}>
    {children}
  </WalletText>
);

export const Hint = ({ children, center = false }: { children: string; center?: boolean }) => (
  <WalletText variant="caption" colorVariant="secondary" center={center} style={layout.shrink}>
    {children}
  </WalletText>
);

/** A large figure. It is large enough already, and would break in the middle if it grew further. */
export function Figure({ text, tint }: { text: string; tint?: Tint | undefined }) {
  const { text: color } = useTint(tint ?? 'action');
  return (
    <WalletText
      variant="display"
      bold
      isNum
      maxFontSizeMultiplier={1.2}
      style={[layout.shrink, tint && { color }]}
    >
      {text}
    </WalletText>
  );
}
