// What the screens cannot do without.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { listOf, maybeText, maybeTexts, text } from '../../core/http/shapeParts';

const link = z.object({ id: text, ...maybeTexts('channel_label', 'short_code', 'opaque_code') });

const pageOf = (row: z.ZodType) => fits(z.object({ items: z.array(row) }));

export const isLink = fits(link);
export const isLinkPage = pageOf(link);
export const isRowPage = pageOf(z.object(maybeTexts('invitee_label', 'currency')));
export const isAccountList = fits(z.object({ accounts: listOf({ currency: maybeText }) }));
export const isOverview = fits(z.object({ activities: listOf(maybeTexts('name', 'currency')) }));
