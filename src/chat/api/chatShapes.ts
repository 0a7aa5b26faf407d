// What the screens cannot do without.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import {
  drawable,
  listOf,
  maybe,
  maybeListOf,
  maybeText,
  maybeTextList,
  maybeTexts,
} from '../../core/http/shapeParts';
import { isDecimal } from './decimal';

const decimal = z.custom(isDecimal);
const peer = maybe(maybeTexts('display_name', 'avatar_url'));
const wording = { text: maybeText };

const message = {
  seq: decimal,
  text: maybeText,
  asset_ids: maybeTextList,
  location: maybe(maybeTexts('place_name', 'address')),
  transcription: maybe(wording),
  translations: maybeListOf(wording),
  reply: maybe({ ...wording, asset_ids: maybeTextList }),
};

export const isContactList = fits(listOf({ display_name: maybeText }));

export const isInboxPage = fits(
  z.object({ conversations: listOf({ peer, summary: maybeText, unread_count: drawable }) }),
);

export const isHistoryPage = fits(
  z.object({ messages: listOf(message), members: maybeListOf({}), peer }),
);
