import { accounts, expect, signIn, test } from '../harness';
import { cutLaoMarks } from '../laoMarks';
import { offlineLesson } from './offlineLesson';

test('a learner resumes from the tab and searches the courses', async ({ start, sandbox }) => {
  const course = sandbox.world.content.courses.named('restaurant');
  const page = await start({ language: 'lo' });
  await expect(page.getByTestId('chinese-learning-progress')).toHaveText('ຄວາມຄືບໜ້າ 33%');
  expect(await cutLaoMarks(page)).toEqual([]);
  const reads = sandbox.switches.calls.filter(({ path }) => /recent-course|progress$/.test(path));
  expect(reads).toHaveLength(2);
  await page.getByRole('button', { name: 'ສືບຕໍ່ຮຽນ' }).click();
  await expect(page).toHaveURL(new RegExp(`/lessons/${course.lessons[1]?.id}`));

  await page.goto('/');
  await page.getByTestId('chinese-entry-expression').click();
  const list = page.getByTestId('chinese-expression-screen');
  await expect(list.getByText('ທັງໝົດ 5 ຫຼັກສູດ')).toBeVisible();
  await list.getByRole('button', { name: 'ເປີດການຄົ້ນຫາຫຼັກສູດ' }).click();
  await list.getByRole('textbox').fill('飞机');
  await expect(list.getByRole('button', { name: 'ຮຽນຕໍ່' })).toBeVisible();
  await list.getByRole('button', { name: 'ລ້າງການຄົ້ນຫາ' }).click();
  await list.getByRole('textbox').pressSequentially('ອາຫານ');
  await expect(list.getByText('ທັງໝົດ 1 ຫຼັກສູດ')).toBeVisible();
  await list.getByRole('button', { name: course.title }).click();
  await expect(page).toHaveURL(new RegExp(`/courses/${course.id}`));
});

test('a new account starts with the expression courses', async ({ start, sandbox }) => {
  const page = await start({ as: sandbox.world.accounts.create({ learns: 'zh' }) });
  await page.getByRole('button', { name: '开始学中文' }).click();
  await expect(page.getByText('共 5 个课程')).toBeVisible();
  await expect(page.getByRole('button', { name: '继续学习' })).toBeHidden();
});

test('a lesson finished offline is sent once, and only by its own account', async ({
  start,
  sandbox,
}) => {
  const sent = () =>
    sandbox.switches.calls
      .filter(({ path }) => path.startsWith('/api/v1/learning/lessons/'))
      .map(({ path, status, idempotencyKey }) => [path.split('/').at(-1), status, idempotencyKey]);
  const page = await start({ as: 'xiaoyu', path: null });
  const finish = await offlineLesson(page, sandbox);
  const queued = await finish();

  await page.goto('/');
  await expect(page.getByTestId('learning-streak')).toBeVisible();
  await page.goto('/settings');
  await page.getByRole('button', { name: '退出登录' }).click();
  await page.getByRole('dialog').getByRole('button', { name: /退出/ }).last().click();
  expect(sent()).toEqual([]);

  await signIn(page, accounts.learnsChinese);
  await expect(page.getByTestId('chinese-learning-progress')).toContainText('67%');
  await page.reload();
  await expect(page.getByTestId('learning-language-switcher')).toBeVisible();
  const kind = (index: number) => (index === queued.length - 1 ? 'complete' : 'progress');
  expect(sent()).toEqual(queued.map((key, index) => [kind(index), 200, key]));
});
