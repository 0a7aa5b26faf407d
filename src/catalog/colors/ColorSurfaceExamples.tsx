/*
 * Lays out the colour page: a theme picker on top, followed by sections that show controls and
 * swatches under the chosen theme. The theme itself is owned by the caller; picking one calls
 * `setTheme`, and the new value returns as a prop and through the theme context. The feedback
 * message is the state kept here, because buttons in several sections report to it while a single
 * section displays it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import type { ColorThemeName } from '../../design/theme/colorSurfaceTheme';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { useBackStep } from '../../navigation/back/useBackStep';
import { AppPage, AppPressable, AppStack, AppText, MaterialSymbol } from '../../ui';
import type { CatalogPageProps } from '../common/catalogPage';
import { Note } from '../common/Note';
import { ActionSection, FocusSection, NavigationSection, StatusSection } from './ControlSections';
import { BorderSection, BrandSection, ContrastSection, SurfaceSection } from './SwatchSections';

const { spacing } = LAYOUT_TOKENS;

/**
 * The order here is the order of the radio buttons. The key goes to `setTheme` and into the test
 * id, as in `color-theme-wallet`; the pair is only the label.
 */
const THEMES: readonly [ColorThemeName, TextPair][] = [
  ['neutral', ['通用', 'ທົ່ວໄປ']],
  ['learning', ['学习', 'ການຮຽນ']],
  ['dating', ['约会', 'ການນັດພົບ']],
  ['wallet', ['钱包', 'ກະເປົາເງິນ']],
];

interface ColorSurfaceExamplesProps extends CatalogPageProps {
  theme: ColorThemeName;
  setTheme: (theme: ColorThemeName) => void;
}

export function ColorSurfaceExamples({ theme, setTheme, onBack }: ColorSurfaceExamplesProps) {
  const { text } = useText();
  // Holds the finished sentence, not a flag, so a message already shown keeps its language if the
  // language changes later.
  const [result, setResult] = useState('');
  // The same callback also goes to the page header, so both ways back end in one place.
  useBackStep(onBack);
  // Shared by three sections. Repeated presses store the same string, so after the first one the
  // message stays as it is.
  const report = () => setResult(text('示例操作已完成', 'ດຳເນີນການຕົວຢ່າງສຳເລັດແລ້ວ'));
  return (
    <AppPage
      avoidKeyboard
      title={text('色彩与表面', 'ສີ ແລະ ພື້ນຜິວ')}
      onBack={onBack}
      testID="color-surface-catalog"
    >
      <AppStack gap={spacing.section}>
        <ThemeChoice theme={theme} setTheme={setTheme} />
        <Note>
          {text(
            '黑白灰承载内容，强调色跟随业务。切换场景可体验同一组组件，示例不会修改账户数据。',
            'ເນື້ອຫາໃຊ້ສີກາງ ແລະ ສີເນັ້ນຕາມທຸລະກິດ. ຕົວຢ່າງບໍ່ປ່ຽນຂໍ້ມູນບັນຊີ.',
          )}
        </Note>
        <ActionSection theme={theme} result={result} report={report} />
        <NavigationSection theme={theme} />
        <SurfaceSection />
        <BorderSection report={report} />
        <StatusSection theme={theme} />
        <FocusSection report={report} />
        <ContrastSection theme={theme} />
        <BrandSection theme={theme} />
      </AppStack>
    </AppPage>
  );
}

function ThemeChoice({ theme, setTheme }: Omit<ColorSurfaceExamplesProps, 'onBack'>) {
  const { text, pick } = useText();
  // Has to be read below the provider that receives the chosen theme, or the picker would not be
  // repainted along with the page.
  const { colorSurface } = useTheme().colors.semantic;
  return (
    <View
      role="radiogroup"
      aria-label={text('业务配色', 'ສີຂອງທຸລະກິດ')}
      testID="color-theme"
      style={styles.options}
    >
      {THEMES.map(([key, label]) => {
        // Derived from the prop, so exactly one option is checked and a press shows only after the
        // caller has accepted it.
        const chosen = key === theme;
        // The slot for the check mark is rendered for every option and only its content varies.
        // With a fixed width of 20, choosing an option does not shift its label or rewrap the row.
        return (
          <AppPressable
            key={key}
            role="radio"
            aria-checked={chosen}
            accessibilityLabel={pick(label)}
            onPress={() => setTheme(key)}
            testID={`color-theme-${key}`}
            style={[
              styles.option,
              {
                borderColor: chosen ? colorSurface.onSurface : colorSurface.outline,
                backgroundColor: chosen ? colorSurface.surfaceContainer : colorSurface.surface,
              },
            ]}
          >
            <View aria-hidden style={styles.slot}>
              {chosen && <MaterialSymbol name="check" size={20} color={colorSurface.onSurface} />}
            </View>
            <AppText m3Role="labelLarge">{pick(label)}</AppText>
          </AppPressable>
        );
      })}
    </View>
  );
}

/**
 * A radius of 24 is half the minimum height of 48, which gives fully round ends; taller text keeps
 * the same corner radius.
 */
const styles = StyleSheet.create({
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.tight },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    gap: spacing.micro,
    paddingLeft: spacing.group,
    paddingRight: spacing.section,
    borderWidth: 1,
    borderRadius: 24,
  },
  slot: { width: 20 },
});
