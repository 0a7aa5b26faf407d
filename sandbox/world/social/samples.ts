// The sample people's profiles, where they are, and what is between them and the two sign-in accounts.
import type { SocialProfileInput } from '../../../src/social/api/profileInput';
import { inTurn } from '../morePeople';
import type { Person } from '../people';
import { INTERESTS } from './catalog';
import { positionNear } from './geography';
import { newProfile, type Profile } from './profile';
import { regions } from './regions';
import type { Social } from './Social';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

/**
 * What sets one sample person apart. Anything not given here is worked out from the `Person` and
 * their turn in the list.
 */
interface Traits {
  profile?: Partial<Profile>;
  fields?: Partial<SocialProfileInput>;
  /** In place of the face and the person's own pictures. */
  photos?: string[];
  /**
   * Puts a removed photo ahead of the live ones, so the first entry of the list is not the first
   * to show.
   */
  hasDeletedFirstPhoto?: boolean;
  /** From the centre of their town; null for no position. */
  kilometres?: number | null;
}

/**
 * Inactive interests are left out, so only a trait can give a sample person one, as it does for
 * 'manivanh'.
 */
const OFFERED = INTERESTS.filter(({ is_active }) => is_active).map(({ code }) => code);
const scenes = (...names: string[]) => names.map((name) => `scene-${name}`);
/**
 * Ten is the most that `completeness` accepts.
 */
const TEN_INTERESTS = OFFERED.slice(0, 10);

/** Each direction has one of every kind, most of them early in the list. */
const TRAITS: Record<string, Traits> = {
  manivanh: {
    profile: { cover: 'scene-temple' },
    fields: { interest_codes: ['reading', 'coffee', 'travel', 'calligraphy', 'pen_pals'] },
    photos: ['face-manivanh', ...scenes('mekong', 'coffee', 'weaving')],
    kilometres: null,
  },
  xiaoyu: { fields: { interest_codes: ['travel', 'food', 'hiking', 'tea'] }, kilometres: null },

  dalavanh: { kilometres: 0.4 },
  anousone: { profile: { hideLocation: true } },
  phonesavanh: { profile: { hideAge: true } },
  souksavanh: { fields: { interest_codes: TEN_INTERESTS } },
  malaythong: {
    photos: ['face-malaythong', ...scenes('karst', 'temple', 'mekong', 'coffee', 'weaving')],
  },
  thongdy: { hasDeletedFirstPhoto: true },
  noy: { fields: { bio: null }, kilometres: null },
  phoutthasone: { profile: { isOlder: true } },
  chansamone: { profile: { hideAge: true, hideLocation: true } },
  sengphet: { fields: { country_code: 'JP' } },
  pany: { fields: { bio: null }, photos: [] },
  xaiyo: { profile: { status: 'paused' } },
  lamphone: { profile: { status: 'closed' } },

  ruoxi: { kilometres: 0.6 },
  haoran: { profile: { hideLocation: true } },
  shiqi: { profile: { hideAge: true } },
  junjie: {
    fields: {
      display_name: '杨俊杰（在万象修桥、周末教中文、到处找好吃米粉的老杨）',
      interest_codes: TEN_INTERESTS,
    },
  },
  xinyi: { photos: ['face-xinyi', ...scenes('mekong', 'lake', 'tea', 'lanterns', 'railway')] },
  tianyou: { hasDeletedFirstPhoto: true },
  mengyao: { fields: { bio: null }, kilometres: null },
  jiahao: { profile: { isOlder: true } },
  yutong: { profile: { hideAge: true, hideLocation: true } },
  zhiyuan: { fields: { country_code: 'SG' } },
  xiaoxiao: { fields: { bio: null }, photos: [] },
  pengfei: { profile: { status: 'paused' } },
  yunduo: { profile: { status: 'closed' } },
};

interface Circle {
  /** Matches with whom messages have gone both ways. */
  writing: string[];
  /** Matches without a message. */
  silent: string[];
  /** A match who has not answered the one message. */
  awaiting: string;
  following: string[];
  /** So many further people of the other direction follow. */
  followers: number;
  /**
   * Kept out of the planted followers, and blocked after the follows are made.
   */
  blocks: string[];
}

/**
 * Keyed by the `key` of a person, as are the names inside; `plantCircles` turns them into account
 * ids.
 */
const CIRCLES: Record<string, Circle> = {
  manivanh: {
    writing: ['xiaoyu', 'yuhang', 'yuhan', 'hejing'],
    // The second learns the same language and the third takes no greetings: both refuse one.
    silent: ['zimo', 'somphone', 'wanqing'],
    awaiting: 'siyuan',
    following: ['khamla', 'naly', 'yifan'],
    followers: 18,
    blocks: ['dawei', 'zhiqiu'],
  },
  xiaoyu: {
    writing: ['manivanh', 'somphone', 'khamla', 'naly'],
    silent: ['bounmy'],
    awaiting: 'viengxay',
    following: ['yuhan'],
    followers: 4,
    blocks: [],
  },
};

const WITHOUT_GREETINGS = ['wanqing'];
/**
 * `plantCircles` also leaves these out of the planted followers.
 */
const FOLLOWING_BACK = ['dalavanh', 'malaythong', 'bounmy', 'ruoxi', 'xinyi', 'zimo'];

const GOALS = [
  ['language_exchange', 'friendship'],
  ['language_exchange'],
  ['friendship', 'dating'],
  ['open_to_anything'],
  ['language_exchange', 'serious_relationship'],
];
/**
 * The null gives some people no education level.
 */
const EDUCATION = ['bachelor', 'master', 'vocational', 'bachelor', null, 'secondary', 'doctorate'];

/** By the language that a person learns. */
const ANSWERS = {
  zh: [
    ['why_learning', 'ຢາກອ່ານບົດກະວີຈີນໂດຍບໍ່ຕ້ອງເປີດວັດຈະນານຸກົມ.'],
    ['must_try', 'ເຂົ້າປຽກເສັ້ນຮ້ອນໆ ຕອນຫົກໂມງເຊົ້າ.'],
    ['perfect_weekend', 'ຕັກບາດຕອນເຊົ້າ ແລ້ວນັ່ງເບິ່ງຕາເວັນຕົກຢູ່ແຄມຂອງ.'],
    ['can_teach', 'ໜຶ້ງເຂົ້າໜຽວໃຫ້ນຸ້ມພໍດີ.'],
  ],
  lo: [
    ['why_learning', '火车通了，想和邻座聊上一路。'],
    ['must_try', '一碗过桥米线，汤要够烫。'],
    ['perfect_weekend', '睡到自然醒，逛菜市场，再学十个新词。'],
    ['favourite_word', 'ບໍ່ເປັນຫຍັງ，没关系。什么事都能用。'],
  ],
} as const;

/** The same from run to run: kind 1 is a profile, 2 a photo, 3 an answer. */
const idOf = (kind: number, turn: number, entry = 0) =>
  `5eed000${kind}-${String(entry).padStart(4, '0')}-4000-8000-${String(turn + 1).padStart(12, '0')}`;

/**
 * Who may meet whom hangs on their age, so the samples stay as old as they were on this day. It is
 * nobody's birthday, nor are the days around it: no age changes at a midnight amid a test.
 */
const AGES_AS_OF = Date.UTC(2026, 11, 1);

/**
 * Moves a birth date by as much as the start differs from the fixed day: a start 30 days after it
 * makes everybody born 30 days later, so the ages come out the same. The slice keeps the date
 * without the time.
 */
const birthDateOf = (person: Person, startedAt: number): string =>
  new Date(Date.parse(person.birthDate) + startedAt - AGES_AS_OF).toISOString().slice(0, 10);

/**
 * Varies people by their turn and uses nothing random, so the same list and start give the same
 * fields. Turn 1 has 3 + 1 = 4 interests, asked for at 2, 6, 10 and 14. A city that `regions` does
 * not know leaves the region null.
 */
function fieldsOf(person: Person, turn: number, startedAt: number): SocialProfileInput {
  return {
    display_name: person.name,
    gender: person.gender,
    birth_date: birthDateOf(person, startedAt),
    country_code: person.countryCode,
    region: regions.city(person.city)?.division ?? null,
    city: person.city,
    occupation: person.occupation,
    education_level: inTurn(EDUCATION, turn),
    bio: person.about,
    relationship_goals: inTurn(GOALS, turn),
    languages: person.languages.map(({ code, level }) => ({
      language_code: code,
      is_native: level === null,
      is_learning: code === person.learns,
      proficiency_level: level,
    })),
    interest_codes: Array.from({ length: 3 + (turn % 3) }, (_, n) =>
      inTurn(OFFERED, turn * 2 + n * 4),
    ),
  };
}

/**
 * Builds a whole profile in layers, and the later ones win: the defaults of `newProfile`, then the
 * values worked out here, then the person's traits. `traits.profile` comes last, so it can replace
 * the status and the cover.
 */
function profileOf(person: Person, turn: number, startedAt: number): Profile {
  const traits = TRAITS[person.key] ?? {};
  // An empty list in the traits is kept, since `??` gives way only to null or undefined: 'pany'
  // has no photo at all and so stays incomplete.
  const pictures = traits.photos ?? [`face-${person.key}`, ...person.photos];
  // Entry 0 is the removed photo. It shares position 1 with the first live one, which does no harm
  // because `live` drops it before sorting.
  const photo = (picture: string, entry: number) => ({
    id: idOf(2, turn, entry),
    position: entry || 1,
    deletedAt: entry === 0 ? startedAt - DAY : null,
    picture,
    moderation: 'approved' as const,
  });
  // The age of a profile runs from 1 to 400 days: turn 11 gives 407 % 400 = 7, so 8 days. A photo
  // removed one day before the start is thus never removed before its profile was made.
  return {
    ...newProfile(idOf(1, turn), person.id, startedAt - (1 + ((turn * 37) % 400)) * DAY),
    status: 'active',
    fields: { ...fieldsOf(person, turn, startedAt), ...traits.fields },
    photos: [
      ...(traits.hasDeletedFirstPhoto ? [photo('scene-karst', 0)] : []),
      ...pictures.map((picture, index) => photo(picture, index + 1)),
    ],
    prompts: Array.from({ length: 2 - (turn % 3) }, (_, index) => {
      // There are two prompts for turns 0, 3, 6 and so on, one for the turns after those and none
      // for the next. Only the first group earns the points for prompts in `completeness`.
      const [templateCode, answer] = inTurn<readonly [string, string]>(
        ANSWERS[person.learns],
        turn + index,
      );
      return {
        id: idOf(3, turn, index),
        position: index + 1,
        deletedAt: null,
        templateCode,
        answer,
      };
    }),
    cover: turn % 4 === 2 ? (person.photos[0] ?? null) : null,
    ...traits.profile,
  };
}

/**
 * Plants the two circles first and then the follows among everybody else. Within a circle the
 * order matters, because the choice of further followers looks at the follows already made.
 */
function plantCircles({ relationships, clock }: Social, people: readonly Person[]): void {
  // A key that belongs to no person comes back as it is.
  const accountOf = (key: string) => people.find((person) => person.key === key)?.id ?? key;
  let at = clock.startedAt;
  const earlier = () => {
    // Both circles share this time, so each planted step is 7 hours before the last one: the first
    // lies 7 hours before the start, the second 14.
    at -= 7 * HOUR;
    return at;
  };

  for (const [key, circle] of Object.entries(CIRCLES)) {
    const own = accountOf(key);
    const follow = (other: string) => relationships.plantFollow(own, other, earlier());
    const beFollowed = (other: string) => relationships.plantFollow(other, own, earlier());
    // All three kinds of match follow each other; they differ only in the messages noted below.
    for (const other of [...circle.writing, ...circle.silent, circle.awaiting].map(accountOf)) {
      follow(other);
      beFollowed(other);
    }
    for (const other of circle.writing.map(accountOf)) {
      relationships.noteMessage(own, other);
      relationships.noteMessage(other, own);
    }
    // One direction only, so this match has yet to answer.
    relationships.noteMessage(own, accountOf(circle.awaiting));
    for (const other of circle.following) follow(accountOf(other));

    const learns = people.find(({ id }) => id === own)?.learns;
    // Further followers learn another language than the owner. Left out are those the owner
    // follows, which takes in the matches, and those whose traits set a status, so paused and
    // closed profiles do not follow.
    const strangers = people.filter(
      (person) =>
        person.learns !== learns &&
        !relationships.isFollowing(own, person.id) &&
        ![...FOLLOWING_BACK, ...circle.blocks].includes(person.key) &&
        !TRAITS[person.key]?.profile?.status,
    );
    // Taken from the end of the list, or all of them if there are fewer. The count has to be above
    // zero, since `slice(-0)` gives the whole list.
    for (const { id } of strangers.slice(-circle.followers)) beFollowed(id);
    for (const other of circle.blocks) relationships.block(own, accountOf(other), earlier());
  }

  // Among the others, so that some are more popular than others.
  const others = people.filter(({ password }) => !password);
  for (const [turn, { id }] of others.entries()) {
    // Gives from none to eight followers: none at turn 0, five at turn 1, one at turn 2. Those of
    // turn 1 are asked for at 8, 15, 22, 29 and 36.
    for (let step = 1; step <= (turn * 5) % 9; step += 1) {
      // By now `at` is the earliest time of the circles, so these follows are all older than
      // those.
      relationships.plantFollow(inTurn(others, turn + step * 7).id, id, at - turn * HOUR);
    }
  }
  for (const key of WITHOUT_GREETINGS) relationships.withoutGreetings.add(accountOf(key));
  for (const key of FOLLOWING_BACK) relationships.followingBack.add(accountOf(key));
}

/**
 * The constructor of `Social` calls this last, when the clock, the accounts and the stores that
 * are fields are in place. All profiles are added before anything is planted between people.
 */
export function plantSamples(social: Social, people: readonly Person[]): void {
  for (const [turn, person] of people.entries()) {
    social.profiles.add(profileOf(person, turn, social.clock.startedAt));
    // The default replaces only undefined, so a null from the traits stays and means no position.
    // Otherwise the distance runs from 1.2 to 7.7 km: turn 10 gives 170 % 53 = 11, so 1.2 + 11 / 8
    // = 2.575.
    const { kilometres = 1.2 + ((turn * 17) % 53) / 8 } = TRAITS[person.key] ?? {};
    const centre = regions.city(person.city)?.centre;
    if (centre && kilometres !== null) {
      // The bearing may pass 360, as sine and cosine repeat: turn 3 gives 411, the same direction
      // as 51.
      social.locations.place(person.id, positionNear(centre, kilometres, turn * 137));
    }
    // Infinity is later than any time of the clock, so these people stay online until `setOnline`
    // is called again. The rest get no entry, which `isOnline` reads as offline and not as hidden.
    if (!person.password && turn % 3 === 0) social.setOnline(person.id, Number.POSITIVE_INFINITY);
  }
  plantCircles(social, people);
}
