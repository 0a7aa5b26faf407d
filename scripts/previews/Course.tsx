/*
 * Shows a small quiz page in the course look, together with two drawers. Choosing an answer
 * enables the footer button, whose first press checks the answer and whose second clears it for
 * another round. The footer's colour, the button's title and its variant all follow from the same
 * two states, the answer and whether it was checked. A third state says which drawer is open, and
 * both drawers share one sheet that differs only in its header.
 */
import { useState } from 'react';
import { useTheme } from '../../src/design/theme/ThemeProvider';
import { AppButton, AppLayoutSection, AppPage, AppStack, AppText, LaoText } from '../../src/ui';
import { BottomSheet } from '../../src/ui/feedback';
import { useMemberLanguage } from '../../src/ui/member/useMemberLanguage';
import { preview } from './preview';

/**
 * The second entry is the right answer, so reordering the list changes the result. The texts also
 * serve as React keys and as the stored answer, and must therefore differ from each other.
 */
const ANSWERS = ['ຂອບໃຈ', 'ສະບາຍດີ', 'ລາກ່ອນ'];

/** `appearance="course"` changes every control on the page. */
export function Course() {
  const { text, isLao } = useMemberLanguage();
  // Empty means that nothing is chosen yet, which keeps the footer button disabled.
  const [answer, setAnswer] = useState('');
  const [checked, setChecked] = useState(false);
  // Undefined means closed; the two names open the same sheet without or with the brand header.
  const [sheet, setSheet] = useState<'plain' | 'brand'>();
  const right = answer === ANSWERS[1];
  const greeting = text('问候', 'ການທັກທາຍ');
  // Within one call, checked keeps the value of the last render. The first press turns it from
  // false to true and leaves the answer; the second turns it back and clears the answer, since it
  // still reads true here.
  const goOn = () => {
    setChecked(!checked);
    if (checked) setAnswer('');
  };

  // Once checked, the answers that were not chosen are disabled, so the verdict cannot change
  // under the footer. A right answer makes the footer 'success', a wrong one 'error' with a
  // destructive button; before the check it stays 'surface'.
  return (
    <AppPage
      appearance="course"
      title={text('课程外观', 'ຮູບແບບບົດຮຽນ')}
      isLao={isLao}
      footerAppearance={checked ? (right ? 'success' : 'error') : 'surface'}
      footer={
        <AppButton
          title={checked ? text('继续', 'ຕໍ່ໄປ') : text('检查', 'ກວດຄຳຕອບ')}
          isLao={isLao}
          variant={checked && !right ? 'destructive' : 'primary'}
          disabled={answer === ''}
          onPress={goOn}
        />
      }
    >
      <AppStack gap={24}>
        <AppLayoutSection title={text('“你好”怎么说？', '“你好” ແປວ່າຫຍັງ?')} isLao={isLao}>
          {ANSWERS.map((title) => (
            <AppButton
              key={title}
              title={title}
              isLao
              size="large"
              variant="secondary"
              selected={answer === title}
              disabled={checked && answer !== title}
              onPress={() => setAnswer(title)}
            />
          ))}
        </AppLayoutSection>
        <AppLayoutSection title={text('抽屉', 'ລິ້ນຊັກ')} isLao={isLao}>
          <AppButton
            title={text('语法说明', 'ຄຳອະທິບາຍໄວຍາກອນ')}
            isLao={isLao}
            variant="outlined"
            onPress={() => setSheet('plain')}
          />
          <AppButton
            title={text('本课目标', 'ເປົ້າໝາຍຂອງບົດນີ້')}
            isLao={isLao}
            variant="text"
            onPress={() => setSheet('brand')}
          />
        </AppLayoutSection>
      </AppStack>
      <BottomSheet
        appearance="course"
        {...(sheet === 'brand' && {
          headerAppearance: 'brand',
          header: <BrandHeader title={greeting} />,
        })}
        visible={sheet !== undefined}
        title={greeting}
        isLao={isLao}
        onClose={() => setSheet(undefined)}
      >
        <LaoText m3Role="titleLarge">ສະບາຍດີ</LaoText>
        <AppText isLao={isLao}>
          {text('早上、中午、晚上都可以说。', 'ໃຊ້ໄດ້ທັງຕອນເຊົ້າ, ສວາຍ ແລະ ແລງ.')}
        </AppText>
      </BottomSheet>
    </AppPage>
  );
}

/** On the brand colour the title would stay dark, so the sheet gets a header of its own. */
function BrandHeader({ title }: { title: string }) {
  const { text, isLao } = useMemberLanguage();
  // Both texts take the colour that is meant to lie on the primary one, in place of their usual
  // ink.
  const color = useTheme().colors.semantic.courseUi.onPrimary;
  return (
    <>
      <AppText m3Role="titleMedium" isLao={isLao} style={{ color }}>
        {title}
      </AppText>
      <AppText m3Role="bodySmall" isLao={isLao} style={{ color }}>
        {text('第 1 课 · 3 个新词', 'ບົດທີ 1 · 3 ຄຳໃໝ່')}
      </AppText>
    </>
  );
}

export default preview(Course);
