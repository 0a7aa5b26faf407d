import { createContext, use } from 'react';
import { type TextPair, useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText, type AppTextProps } from '../../design/typography/AppText';
import { useFontScale } from '../../design/typography/useFontScale';

/** True inside a page that applies the system's font scale itself, in proportion at every size. */
export const OwnScalingContext = createContext(false);

interface HomeTextProps extends AppTextProps {
  readonly size: number;
  readonly color?: string | undefined;
}

/** A text of the learning tabs, in the interface language and with the room that its script needs. */
export function HomeText({ size, color, style, ...rest }: HomeTextProps) {
  const { ink } = useTheme().colors.semantic.mainTabs;
  const { isLao } = useText();
  const fontScale = useFontScale();
  const scalesItself = use(OwnScalingContext);
  const fontSize = scalesItself ? size * fontScale : size;
  return (
    <AppText
      isLao={isLao}
      allowFontScaling={!scalesItself}
      {...rest}
      style={[
        {
          fontSize,
          lineHeight: fontSize * (isLao ? 1.65 : 1.5),
          letterSpacing: 0,
          color: color ?? ink,
        },
        style,
      ]}
    />
  );
}

/** The two lines that tell where a tile or a card leads. */
export function TitleAndHint({ title, hint }: { title: TextPair; hint: TextPair }) {
  const { body } = useTheme().colors.semantic.mainTabs;
  const { pick } = useText();
  return (
    <>
      <HomeText bold size={15}>
        {pick(title)}
      </HomeText>
      <HomeText size={12} color={body}>
        {pick(hint)}
      </HomeText>
    </>
  );
}
