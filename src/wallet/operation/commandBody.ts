import { z } from 'zod';

const text = z.string();

const commandBody = z
  .object({
    recipient_user_id: text,
    gift_id: text,
    coin_pack_id: text,
    quantity: z.number(),
    config_version: z.number(),
    rule_version: z.number(),
    amount_minor: text,
    recipient: z.object({
      method: z.enum(['alipay', 'wechat', 'bank']),
      name: text,
      account: text,
      bank_name: text.exactOptional(),
    }),
  })
  .partial()
  .catch({});

/** What a command was sent with. It may have been stored by another version of the app. */
export const readCommandBody = (body: unknown) => commandBody.parse(body);
