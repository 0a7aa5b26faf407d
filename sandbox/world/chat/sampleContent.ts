/*
 * Turns what a sample or switch says into message content, creating the picture and voice assets
 * that the content then refers to by id.
 */
import type { ChatPlace } from '../../../src/chat/api/records';
import { graphemeCount } from '../../../src/chat/common/textRules';
import type { Chat } from './Chat';
import type { Content, Conversation } from './conversation';

/** A message as samples and switches give it: a text, drawn scenes, spoken words or a place. */
export type Said =
  | string
  | { readonly pictures: readonly string[] }
  | { readonly voice: string }
  | { readonly place: ChatPlace };

/**
 * One Lao character is enough for 'lo'; everything else, digits and an empty text included, counts
 * as 'zh'.
 */
export const languageOf = (text: string) => (/[\u0e80-\u0eff]/.test(text) ? 'lo' : 'zh');

export function contentOf(
  { assets }: Chat,
  conversation: Conversation,
  sender: string,
  said: Said,
): Content {
  // Strings go first, because `in` throws on a primitive.
  if (typeof said === 'string') return { type: 'text', text: said };
  if ('place' in said) return { type: 'location', place: said.place };
  if ('pictures' in said) {
    const assetIds = said.pictures.map((scene) =>
      assets.samplePicture(sender, conversation, scene),
    );
    return { type: 'image', assetIds };
  }
  const { voice: text } = said;
  const source_language = languageOf(text);
  const asset_id = assets.sampleVoice(sender, conversation, { text, source_language });
  // Lao is timed by UTF-16 units, so each vowel sign or tone mark above or below a letter adds its
  // own 100 ms.
  const duration_ms = source_language === 'zh' ? graphemeCount(text) * 320 : text.length * 100;
  return { type: 'voice', voice: { asset_id, duration_ms } };
}
