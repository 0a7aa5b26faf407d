// What a host in Chinese and a guest in Lao do together, each starting from "my dates".
import { expect, type Page } from '@playwright/test';
import { showCamera } from '../kit/camera';
import { button, field, shown } from '../kit/locators';

export const CAFE = { latitude: 17.9748, longitude: 102.6322 };

export interface Couple {
  host: Page;
  guest: Page;
  dateId: string;
}

const itemOf = (page: Page, dateId: string) => page.getByTestId(`dates-my-item-${dateId}`);

async function choose(page: Page, menu: string, choice: string): Promise<void> {
  await button(page, menu).click();
  await button(page, choice).click();
}

/** The guest begins at the list of meet-ups. */
export async function applyAndConfirm({ host, guest, dateId }: Couple): Promise<void> {
  await guest.getByTestId(`meeting-apply-${dateId}`).click();
  await button(guest, 'ສະໝັກເຂົ້າຮ່ວມ').click();
  await expect(itemOf(guest, dateId)).toContainText('ສະໝັກແລ້ວ');

  await itemOf(host, dateId).click();
  await button(host, '查看申请').click();
  await button(host, '接受申请').click();
  await expect(shown(host, '等待申请方确认')).toBeVisible();

  await choose(guest, 'ທາງເລືອກນັດ', 'ໂຫຼດນັດໃໝ່');
  await expect(itemOf(guest, dateId)).toContainText('ລໍທ່ານຢືນຢັນ');
  await itemOf(guest, dateId).click();
  await button(guest, 'ຢືນຢັນໄປຕາມນັດ').click();
  await expect(itemOf(guest, dateId)).toContainText('ຢືນຢັນແລ້ວ');
  await button(host, '返回').click();
  await choose(host, '详情页更多操作', '查看我的约会');
  await choose(host, '约会选项', '刷新约会');
  await expect(itemOf(host, dateId)).toContainText('已确认');
}

/** At the place and the time: the guest types the host's code, the host scans the guest's. */
export async function checkInTogether({ host, guest, dateId }: Couple): Promise<void> {
  await itemOf(host, dateId).click();
  await button(host, '现场签到').click();
  await button(host, '我已到达').click();
  const hostCode = host.getByTestId('dates-checkin-code-label');
  await expect(hostCode).toHaveText(/^\d{3} \d{3}$/);
  await itemOf(guest, dateId).click();
  await button(guest, 'ເຊັກອິນທີ່ສະຖານທີ່').click();
  await button(guest, 'ຂ້ອຍມາຮອດແລ້ວ').click();

  // Now, before a toast lies over it.
  await showCamera(host, guest.getByRole('img', { name: 'QR ເຊັກອິນ' }));
  await button(guest, 'ໃສ່ລະຫັດຂອງອີກຝ່າຍ').click();
  await field(guest, 'ໃສ່ລະຫັດ 6 ຕົວຂອງອີກຝ່າຍ').fill(await hostCode.innerText());
  await button(guest, 'ຢືນຢັນລະຫັດຂອງອີກຝ່າຍ').click();
  await expect(button(guest, 'ຢືນຢັນແລ້ວ · ລໍອີກຝ່າຍ')).toBeVisible();

  await choose(host, '签到页更多操作', '刷新双方签到状态');
  await button(host, '扫描对方签到码').click();
  await button(host, '验证对方动态码').click();
  await expect(shown(host, '见面成功')).toBeVisible();

  await choose(guest, 'ທາງເລືອກເຊັກອິນ', 'ໂຫຼດສະຖານະທັງສອງໃໝ່');
  await expect(shown(guest, 'ເຊັກອິນສຳເລັດແລ້ວ')).toBeVisible();
  // Nothing asks for a code any more.
  await expect(guest.getByTestId('dates-checkin-code-card')).toBeHidden();
}
