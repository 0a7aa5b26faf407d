// What the screens cannot do without.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { drawables, listOf, maybeListOf, maybeText } from '../../core/http/shapeParts';

export const isView = fits(z.object({ postponements: maybeListOf({ status: maybeText }) }));

export const isCaseList = fits(
  z.object({ items: listOf({ status: maybeText, materials: maybeListOf({ text: maybeText }) }) }),
);

export const isHistory = fits(
  z.object({
    ...drawables('completed', 'no_show', 'late_cancel'),
    items: listOf({}),
  }),
);

export const isNoticeList = fits(z.object({ items: listOf({ title: maybeText }) }));
