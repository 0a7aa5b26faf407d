/*
 * Puts the models of the sandbox backend together into one object. MODELS holds a maker for each
 * name, and createWorld turns each maker into a getter that runs on first use and keeps its
 * result. Makers receive the world itself, so reading one model inside another's maker builds it
 * on the way, and no order of creation has to be written down. The price is that two models must
 * not need each other while they are being made.
 */
import type { Clock } from '../clock';
import type { Replays } from '../idempotency';
import type { Media } from '../media/Media';
import { Accounts } from './accounts';
import { Alphabet } from './alphabet/Alphabet';
import { Announcements } from './announcements';
import { Chat } from './chat/Chat';
import { Realtime } from './chat/Realtime';
import { Community } from './community/Community';
import { Content } from './content/Content';
import { Dates } from './dates/Dates';
import { Discovery } from './discovery/Discovery';
import { Explanations } from './explanation/Explanations';
import { ImageTranslations } from './explanation/ImageTranslations';
import { Games } from './games/Games';
import { HanziDictionary } from './hanzi/HanziDictionary';
import { Learning } from './learning/Learning';
import { createPeople, type Person } from './people';
import { Platform } from './platform';
import { Reading } from './reading/Reading';
import { Referrals } from './referrals';
import { Reports } from './reports';
import { Social } from './social/Social';
import { Advertising } from './translation/advertising';
import { TranslationJobs } from './translation/jobs';
import type { TranslationRecords } from './translation/records';
import { sampleTranslations } from './translation/samples';
import { Translator } from './translation/translator';
import { Trust } from './trust/Trust';
import { Wallet } from './wallet/Wallet';

/** What every model may use. */
export interface Ground {
  clock: Clock;
  media: Media;
  replays: Replays;
}

/** Everything the backend knows, kept in memory. Each API family adds its own model. */
export interface World {
  readonly people: Person[];
  readonly accounts: Accounts;
  readonly platform: Platform;
  readonly referrals: Referrals;
  readonly wallet: Wallet;
  readonly social: Social;
  readonly chat: Chat;
  readonly discovery: Discovery;
  readonly dates: Dates;
  readonly community: Community;
  readonly reports: Reports;
  readonly trust: Trust;
  readonly announcements: Announcements;
  readonly realtime: Realtime;
  readonly content: Content;
  readonly learning: Learning;
  readonly reading: Reading;
  readonly games: Games;
  readonly hanzi: HanziDictionary;
  readonly alphabet: Alphabet;
  readonly advertising: Advertising;
  readonly translator: Translator;
  readonly translations: TranslationRecords;
  readonly translationJobs: TranslationJobs;
  readonly explanations: Explanations;
  readonly imageTranslations: ImageTranslations;
}

/**
 * The mapped type asks for one maker per key of World, each returning that key's type, so a model
 * added to the interface without a maker does not compile. The order of the entries does not
 * matter.
 */
const MODELS: { [Name in keyof World]: (world: World, ground: Ground) => World[Name] } = {
  people: () => createPeople(),
  // Reads world.people straight away, so asking for accounts first also makes the people.
  accounts: (world, { clock }) => new Accounts(world.people, clock.startedAt),
  platform: (_, { clock }) => new Platform(clock.now),
  referrals: (world, { clock }) => new Referrals(world, clock),
  wallet: (world, { clock }) => new Wallet(world, clock),
  social: (world, ground) => new Social(world, ground),
  chat: (world, ground) => new Chat(world, ground),
  discovery: (world) => new Discovery(world),
  dates: (world, ground) => new Dates(world, ground),
  community: (world, { clock }) => new Community(world, clock),
  reports: (world, { clock }) => new Reports(world, clock),
  trust: (world, { clock }) => new Trust(world, clock),
  announcements: (_, { clock }) => new Announcements(clock),
  realtime: (_, ground) => new Realtime(ground),
  content: (_, ground) => new Content(ground),
  games: (world, ground) => new Games(world, ground),
  learning: (world, { clock }) => new Learning(world, clock),
  reading: (world, { clock }) => new Reading(world, clock),
  alphabet: (world, { media }) => new Alphabet(world, media),
  hanzi: (world, { media }) => new HanziDictionary(world, media),
  advertising: (world, ground) => new Advertising(world, ground),
  // Passes a function instead of the materials, so content is looked up when the translator calls
  // it and not when this line runs.
  translator: (world) => new Translator(() => world.content.materials),
  translations: sampleTranslations,
  explanations: (world, { clock }) => new Explanations(world, clock),
  imageTranslations: (world, { clock }) => new ImageTranslations(world, clock),
  translationJobs: (world, { clock }) => new TranslationJobs(world, clock),
};

/** A model is made when it is first asked for, so that a test pays only for what it touches. */
export function createWorld(ground: Ground): World {
  // The cast is true only after the loop below has defined every property.
  const world = {} as World;
  for (const [name, make] of Object.entries(MODELS)) {
    let model: unknown;
    let making = false;
    // Defined this way the properties are not enumerable and have no setter: spreading the world
    // copies no model, and assigning to one throws in a module.
    Object.defineProperty(world, name, {
      get() {
        if (model) return model;
        // Reached when a maker, directly or through others, asks for its own model. Without it two
        // models that need each other would recurse until the stack overflows; here the error
        // names the model.
        if (making) throw new Error(`world.${name} is asked for while it is being made.`);
        making = true;
        try {
          model = make(world, ground);
        } finally {
          // Also runs when a maker throws. The model is then still unset, so the next access tries
          // again and meets the real error, not the one about a circle.
          making = false;
        }
        return model;
      },
    });
  }
  return world;
}
