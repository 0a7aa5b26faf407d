import { either, expect, picture, signIn, switchLanguage, test } from '../harness';
import { missingGlyphs } from '../missingGlyphs';

for (const language of ['zh', 'lo'] as const) {
  test(`no letter is missing on a machine without fonts (${language})`, async ({ page }) => {
    const reads = async (screen: string) => {
      expect(await missingGlyphs(page), screen).toEqual([]);
      await picture(page, `fonts-${screen}-${language}`);
    };
    await switchLanguage(page, language);
    await reads('sign-in');

    await page.goto('/register');
    await expect(page.getByRole('textbox').first()).toBeVisible();
    await reads('registration');

    await page.goto('/');
    await signIn(page);
    await page.goto('/settings');
    await expect(page.getByText(either('界面语言', 'ພາສາສະແດງຜົນ')).first()).toBeVisible();
    await reads('settings');
  });
}
