import { z } from 'zod';
import type { TextChooser } from '../../core/i18n/useText';
import { characterCount } from '../../ui/fields/textField';

export const NAME_LIMIT = 40;
export const NOTE_LIMIT = 200;

const SAMPLE_ADDRESS = 'noy@example.com';

export const addressHint = (text: TextChooser): string =>
  text('请输入完整邮箱，例如 ', 'ປ້ອນອີເມວ ເຊັ່ນ ') + SAMPLE_ADDRESS;

/** Good enough to stop faulting somebody who is still typing. */
export const isCompleteAddress = (address: string): boolean =>
  /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(address);

// Counted as the fields count, or an emoji would weigh more here than in the counter.
const upTo = (limit: number) => (value: string) => characterCount(value) <= limit;

export const submissionSchema = (text: TextChooser) =>
  z.object({
    name: z
      .string()
      .trim()
      .min(1, text('请填写名称', 'ກະລຸນາປ້ອນຊື່'))
      .refine(upTo(NAME_LIMIT), text('名称请缩短至 40 个字符以内', 'ຊື່ບໍ່ເກີນ 40 ຕົວອັກສອນ')),
    email: z.email(text('请输入完整的邮箱地址，例如 ', 'ປ້ອນອີເມວ ເຊັ່ນ ') + SAMPLE_ADDRESS),
    note: z
      .string()
      .refine(upTo(NOTE_LIMIT), text('备注请缩短至 200 个字符以内', 'ບັນທຶກບໍ່ເກີນ 200 ຕົວອັກສອນ')),
    accepted: z.boolean().refine(Boolean, text('请勾选确认后保存', 'ກະລຸນາຢືນຢັນກ່ອນບັນທຶກ')),
  });

export type Submission = z.input<ReturnType<typeof submissionSchema>>;

export const EMPTY_SUBMISSION: Submission = { name: '', email: '', note: '', accepted: false };
