/*
 * Fills a chat with its starting conversations: first the long one between the two sign-in
 * accounts, then one for each of these accounts with every sample partner. Each is built in the
 * same order: messages oldest first, then the read positions, which are counted back from the last
 * message. A sample's `finish` runs after both, because it alters the finished conversation
 * directly. All times are counted back from the start of the clock.
 */
import type { ChatLanguage } from '../../../src/chat/api/records';
import { accountOf } from '../../backend';
import { PHRASES } from '../translation/phraseBook';
import type { Chat } from './Chat';
import type { Conversation } from './conversation';
import { RAILWAY_TRIP } from './railwayTrip';
import { contentOf, languageOf, type Said } from './sampleContent';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Ids stay the same from run to run, so that links keep working. */
const idOf = (index: number) => `c4a70000-0000-4000-8000-${String(index).padStart(12, '0')}`;

/** The conversation of the two accounts that anybody may sign in with. */
export const RAILWAY_TRIP_ID = idOf(0);

/**
 * One line in both languages; a sample picks the one that is its partner's mother tongue.
 */
type Words = Readonly<Record<ChatLanguage, Said>>;

interface Sample {
  /** Manivanh's partner, then Xiaoyu's. */
  readonly with: readonly [string, string];
  /**
   * Milliseconds between the last message and the start of the clock.
   */
  readonly ago: number;
  /** What the partner says after the account's greeting, in their mother tongue. */
  readonly says: readonly Words[];
  /**
   * How many of the last messages the owner has not read. It should not exceed the length of
   * `says`, since the message before those is the owner's own greeting.
   */
  readonly unread?: number;
  /**
   * Runs last, with all messages planted and positions set, and may change anything in the
   * conversation.
   */
  readonly finish?: (conversation: Conversation, owner: string) => void;
}

/**
 * With one argument, both languages say the same.
 */
const words = (zh: Said, lo: Said = zh): Words => ({ zh, lo });

const HELLO = words('你好！很高兴认识你。', 'ສະບາຍດີ! ຍິນດີທີ່ໄດ້ຮູ້ຈັກ.');

/**
 * The place in this list becomes part of the conversation's id, so new samples belong at the end;
 * one put in between would shift the ids of all that follow.
 */
const SAMPLES: readonly Sample[] = [
  {
    with: ['yuhang', 'somphone'],
    ago: 26 * HOUR,
    says: [words('下次来，我请你吃担担面。', 'ມາຫຼວງພະບາງອີກ, ຂ້ອຍຊິພາຂຶ້ນພູສີ.')],
    // Only the owner's side is pinned; the partner's member record is left as it was.
    finish: (conversation, owner) => Object.assign(conversation.member(owner), { pinned: true }),
  },
  {
    with: ['yuhan', 'khamla'],
    ago: 2 * HOUR,
    says: [
      words('今天采了新茶。', 'ມື້ນີ້ຕ່ຳສິ້ນແລ້ວຜືນໜຶ່ງ.'),
      words('奶奶问你什么时候来玩。', 'ແມ່ຖາມວ່າເຈົ້າຊິມາຢາມມື້ໃດ.'),
    ],
    unread: 2,
    // Muting is the owner's own too: `Pushes.notify` then lists nothing for them, while the unread
    // count still goes up.
    finish: (conversation, owner) => Object.assign(conversation.member(owner), { muted: true }),
  },
  {
    with: ['hejing', 'naly'],
    ago: 5 * HOUR,
    says: [
      words('我把这学期学的句子都发给你，帮我看看。', 'ຂ້ອຍຊິສົ່ງປະໂຫຍກທີ່ຮຽນມາທັງໝົດ, ຊ່ວຍເບິ່ງແດ່.'),
      // Practice, so in the language that the partner learns.
      ...PHRASES.concat(PHRASES)
        .slice(0, 118)
        .map(({ zh, lo }) => words(lo, zh)),
      words('好了，就这么多！', 'ໝົດແລ້ວ, ມີເທົ່ານີ້!'),
    ],
    unread: 120,
  },
  {
    with: ['jiani', 'vilayvanh'],
    ago: 8 * HOUR,
    says: [words({ pictures: ['lake'] }, { pictures: ['weaving'] })],
    unread: 1,
  },
  {
    with: ['mingxuan', 'kongkeo'],
    ago: 30 * HOUR,
    says: [words({ voice: '今天天气真好。' }, { voice: 'ມື້ນີ້ອາກາດດີຫຼາຍ.' })],
  },
  {
    with: ['xiaoman', 'bouavanh'],
    ago: 2 * DAY,
    says: [
      words(
        {
          place: {
            latitude: 25.0487,
            longitude: 102.7036,
            place_name: '翠湖公园',
            address: '昆明市五华区翠湖南路',
          },
        },
        { place: { latitude: 17.9706, longitude: 102.6186, place_name: 'ປະຕູໄຊ', address: null } },
      ),
    ],
  },
  {
    with: ['kaiwen', 'oudom'],
    ago: 3 * DAY,
    says: [HELLO, words('发错人了。', 'ສົ່ງຜິດຄົນ.')],
    // Recalls the partner's last line, so the inbox summary shows a recalled message while the
    // greeting before it stays readable. The empty object only takes the assignment if there is no
    // message.
    finish: ({ messages }) => Object.assign(messages.at(-1) ?? {}, { recalled: true }),
  },
  // Awaits a reply.
  { with: ['siyuan', 'viengxay'], ago: 4 * DAY, says: [] },
  {
    with: ['boyang', 'ketsana'],
    ago: 12 * DAY,
    says: [words('周末一起练习口语吗？', 'ທ້າຍອາທິດມາຝຶກເວົ້ານຳກັນບໍ?')],
    // Makes `peerField` leave the `peer` key out of the views altogether.
    finish: (conversation) => Object.assign(conversation, { peerRecord: 'absent' }),
  },
  {
    with: ['qiuyue', 'saysana'],
    ago: 25 * DAY,
    says: [words('谢谢你的帮助。', 'ຂອບໃຈທີ່ຊ່ວຍເຫຼືອ.')],
    // Here the key is present, but holds null.
    finish: (conversation) => Object.assign(conversation, { peerRecord: 'null' }),
  },
  // These two have closed their profiles.
  {
    with: ['yunduo', 'lamphone'],
    ago: 70 * DAY,
    says: [words('我要专心考试了，再见！', 'ຂ້ອຍຕ້ອງຕັ້ງໃຈເສັງແລ້ວ, ລາກ່ອນ!')],
  },
  { with: ['shuyao', 'khamphone'], ago: 370 * DAY, says: [words('新年快乐！', 'ສະບາຍດີປີໃໝ່!')] },
];

function plantTrip(chat: Chat, people: Readonly<Record<'m' | 'x', string>>): void {
  const conversation = chat.between(people.m, people.x, RAILWAY_TRIP_ID);
  for (const [day, lines] of RAILWAY_TRIP.entries()) {
    // The last day begins 30 minutes before the clock's start and each earlier one a whole day
    // before the next: with three days, day 0 begins two days and 30 minutes before. Lines are two
    // minutes apart, so the 16th line of the last day falls on the start itself and further ones
    // would lie in the future.
    const begin = chat.ground.clock.startedAt - (RAILWAY_TRIP.length - 1 - day) * DAY - 30 * MINUTE;
    for (const [turn, [who, said, extras = {}]] of lines.entries()) {
      const content = contentOf(chat, conversation, people[who], said);
      // `quotes` counts back from the line being planted: 1 is the message just before it, as the
      // new one is not in the list yet. Without it, or when it reaches past the beginning, nothing
      // is quoted.
      const message = chat.messages.plant(conversation, {
        sender: people[who],
        at: begin + turn * 2 * MINUTE,
        content,
        quoted: (extras.quotes && conversation.messages.at(-extras.quotes)) || null,
        recalled: extras.recalled ?? false,
      });
      // The transcript comes from the voice asset that `contentOf` has just made, so it matches
      // what was spoken.
      if (extras.transcribed && content.type === 'voice') {
        message.transcription = chat.assets.speechIn(content.voice.asset_id) ?? null;
      }
      // The target language is read from the script of the translation, the source is simply the
      // sender's mother tongue.
      if (extras.translation) {
        const target_language = languageOf(extras.translation);
        const source_language = chat.motherTongueOf(message.sender);
        message.translations.push({ source_language, target_language, text: extras.translation });
      }
    }
  }
  conversation.advance(people.x, 'read');
  // Leaves the last two messages beyond this member's read position; those of them that the other
  // one sent count as unread.
  conversation.advance(people.m, 'read', conversation.lastSeq - 2n);
}

function plantSample(chat: Chat, conversation: Conversation, owner: string, sample: Sample): void {
  const partner = conversation.peerOf(owner).id;
  const language = chat.motherTongueOf(partner);
  const end = chat.ground.clock.startedAt - sample.ago;
  // Turn 0 is the owner's greeting, worded in the partner's language; all later turns are the
  // partner's. With two lines in `says`, the three messages lie at `end` minus two minutes, minus
  // one minute, and at `end`.
  for (const [turn, said] of [HELLO, ...sample.says].entries()) {
    const sender = turn === 0 ? owner : partner;
    const content = contentOf(chat, conversation, sender, said[language]);
    chat.messages.plant(conversation, {
      sender,
      content,
      at: end - (sample.says.length - turn) * MINUTE,
    });
  }
  // A partner who has said nothing has only received the greeting, so its receipt stays at
  // 'delivered' instead of 'read'.
  conversation.advance(partner, sample.says.length > 0 ? 'read' : 'delivered');
  // With two lines in `says` and `unread` 2, a new conversation ends at seq 3 and the owner has
  // read up to 1, the greeting.
  conversation.advance(owner, 'read', conversation.lastSeq - BigInt(sample.unread ?? 0));
  sample.finish?.(conversation, owner);
}

export function plantSamples(chat: Chat): void {
  const m = accountOf(chat, 'manivanh').id;
  const x = accountOf(chat, 'xiaoyu').id;
  plantTrip(chat, { m, x });
  for (const [index, sample] of SAMPLES.entries()) {
    for (const [side, key] of sample.with.entries()) {
      const owner = side === 0 ? m : x;
      // The first account's conversations are numbered from 100, the second's from 200: the sample
      // at index 3 gets 103 and 203. A list of more than 100 samples would make the two ranges
      // overlap.
      const id = idOf((side + 1) * 100 + index);
      plantSample(chat, chat.between(owner, accountOf(chat, key).id, id), owner, sample);
    }
  }
}
