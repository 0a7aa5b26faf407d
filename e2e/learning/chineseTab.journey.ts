import { signOut } from '../account/steps';
import { sampleLesson } from '../courses/lessons';
import { accounts, expect, signIn, test } from '../harness';
import { button } from '../kit/locators';
import { cutLaoMarks } from '../laoMarks';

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
  const { lesson, path } = sampleLesson(sandbox, 'characters', 1);
  const completion = `/api/v1/learning/lessons/${lesson.id}/complete`;
  const completions = () => sandbox.switches.callsOf(completion);
  const arrived = () => completions().filter(({ status }) => status !== 0);
  const page = await start({ path });
  await page.getByTestId('hanzi-step-3').click();
  await button(page, '课末回顾与练习').click();
  await expect(button(page, '完成本课')).toBeEnabled();
  // Its last position may still be on its way, and goes first.
  sandbox.switches.add({ path: completion, drop: 'before' });
  await button(page, '完成本课').click();
  await expect.poll(() => completions().length).toBeGreaterThan(0);

  await page.goto('/');
  await signOut(page);
  sandbox.switches.reset();
  await signIn(page, accounts.learnsLao);
  await expect(page.getByTestId('learning-streak')).toBeVisible();
  await signOut(page);
  expect(arrived()).toEqual([]);

  const reads = () => sandbox.switches.callsOf('/api/v1/learning/recent-course').length;
  const before = reads();
  await signIn(page, accounts.learnsChinese);
  await expect.poll(arrived).toMatchObject([{ status: 200 }]);
  // The tab reads again once the record is off the phone. Until then a restart has to repeat it.
  await expect.poll(reads).toBe(before + 2);
  await page.reload();
  await expect(page.getByTestId('chinese-learning-progress')).toContainText('%');
  expect(arrived()).toHaveLength(1);
  expect(new Set(completions().map(({ idempotencyKey }) => idempotencyKey)).size).toBe(1);
});
