/*
 * Keeps one profile per account in memory and applies its owner's writes. Apart from create and
 * add, the writes run as callbacks inside change, which compares versions first, then raises the
 * version and sends a notification. Nothing is rolled back when a callback throws, so each one has
 * to finish its checks before it alters the profile. Photos and prompts are marked as deleted
 * rather than taken out, so code that counts or numbers them goes through live.
 */
import { randomUUID } from 'node:crypto';
import type { SocialProfileInput } from '../../../src/social/api/profileInput';
import type { ProfileAction, ProfileStatus } from '../../../src/social/api/profileRecords';
import { Failure, invalid } from '../../answers';
import { interestOf, templateOf } from './catalog';
import { type Entry, live, newProfile, type Profile } from './profile';
import type { Social } from './Social';

const MOST_PHOTOS = 6;

/**
 * A closed profile can only return as a draft, so it has to be published again before others can
 * meet it as active.
 */
const MOVES: Record<ProfileAction, { from: ProfileStatus[]; to: ProfileStatus }> = {
  publish: { from: ['draft'], to: 'active' },
  pause: { from: ['active'], to: 'paused' },
  resume: { from: ['paused'], to: 'active' },
  close: { from: ['draft', 'active', 'paused'], to: 'closed' },
  reopen: { from: ['closed'], to: 'draft' },
};

/** Which profile a write changes, and the version that the phone last saw of it. */
export interface Edit {
  accountId: string;
  version: number;
}

/** Everybody's profile and the owner's writes to it, each of which raises its one version. */
export class Profiles {
  private readonly byAccount = new Map<string, Profile>();

  constructor(private readonly social: Social) {}

  /**
   * A new array each time: adding to it does not add a profile, though the profiles in it are the
   * real ones.
   */
  get all(): Profile[] {
    return [...this.byAccount.values()];
  }

  of(accountId: string): Profile | undefined {
    return this.byAccount.get(accountId);
  }

  byId(profileId: string): Profile | undefined {
    return this.all.find(({ id }) => id === profileId);
  }

  /**
   * Checks nothing and replaces any profile the account already has; create guards against that.
   */
  add(profile: Profile): Profile {
    this.byAccount.set(profile.accountId, profile);
    return profile;
  }

  create(accountId: string, fields: Partial<SocialProfileInput>): Profile {
    if (this.of(accountId)) throw new Failure('CONFLICT', 'The profile exists already.');
    const profile = newProfile(randomUUID(), accountId, this.social.clock.now());
    // Runs before the profile is added, so a refused interest leaves the account without a profile
    // and free to try again.
    write(profile, fields);
    return this.add(profile);
  }

  patch(edit: Edit, fields: Partial<SocialProfileInput>): Profile {
    return this.change(edit, (profile) => write(profile, fields));
  }

  move(edit: Edit, action: ProfileAction): Profile {
    return this.change(edit, (profile) => {
      const { from, to } = MOVES[action];
      if (!from.includes(profile.status)) {
        throw new Failure('CONFLICT', `A ${profile.status} profile cannot ${action}.`);
      }
      // Covers both publish and resume, and comes before the status changes, so a refusal leaves
      // the profile where it was.
      if (to === 'active') this.assertPublishable(edit.accountId);
      profile.status = to;
      // Ends matches only; follows stay as they are.
      if (to === 'closed') this.social.relationships.endMatches(edit.accountId);
    });
  }

  addPhoto(edit: Edit, assetId: string): Profile {
    return this.change(edit, ({ photos }) => {
      // Deleted photos do not count: with five live photos the new one takes position 6, and with
      // six it is refused. The check comes before attach, so a refused photo leaves the upload
      // untouched.
      const position = live(photos).length + 1;
      if (position > MOST_PHOTOS) throw invalid(`A profile has at most ${MOST_PHOTOS} photos.`);
      const assets = this.social.uploads.attach(edit.accountId, [assetId], 'profile_photo');
      for (const { picture } of assets) {
        photos.push({
          id: randomUUID(),
          position,
          deletedAt: null,
          picture,
          moderation: 'approved',
        });
      }
    });
  }

  orderPhotos(edit: Edit, photoIds: readonly string[]): Profile {
    return this.change(edit, (profile) => {
      const photos = live(profile.photos);
      // Equal length and every live id present together mean that each is named exactly once: for
      // photos a and b, the order [a, a] fails because b is missing.
      if (photoIds.length !== photos.length || !photos.every(({ id }) => photoIds.includes(id))) {
        throw invalid('The order must name each photo once.');
      }
      // Positions start at 1, so the order [c, a, b] gives c 1, a 2 and b 3.
      for (const photo of photos) photo.position = photoIds.indexOf(photo.id) + 1;
    });
  }

  deletePhoto(edit: Edit, photoId: string): Profile {
    return this.change(edit, ({ photos }) => this.remove(photos, photoId));
  }

  setCover(edit: Edit, assetId: string): Profile {
    return this.change(edit, (profile) => {
      const [asset] = this.social.uploads.attach(edit.accountId, [assetId], 'profile_cover');
      profile.cover = asset?.picture ?? null;
    });
  }

  savePrompt(edit: Edit, templateCode: string, answer: string, position: number): Profile {
    return this.change(edit, ({ prompts }) => {
      // There is one live answer for each template, so saving again changes that answer and keeps
      // its id.
      const own = live(prompts).find((prompt) => prompt.templateCode === templateCode);
      // A template that is no longer active takes no new answers, but an existing answer to it can
      // still be edited.
      if (!own && !templateOf(templateCode)?.is_active) throw invalid('No such question.');
      // The answer being edited is left out, so it can be saved again at its own position.
      if (live(prompts).some((prompt) => prompt !== own && prompt.position === position)) {
        throw invalid('Another answer holds this position.');
      }
      if (own) Object.assign(own, { answer, position });
      else prompts.push({ id: randomUUID(), position, deletedAt: null, templateCode, answer });
    });
  }

  deletePrompt(edit: Edit, promptId: string): Profile {
    return this.change(edit, ({ prompts }) => this.remove(prompts, promptId));
  }

  /**
   * A phone that saw version 4 succeeds once and makes it 5; a second write that still says 4 is
   * refused and cannot overwrite the first.
   */
  private change({ accountId, version }: Edit, apply: (profile: Profile) => void): Profile {
    const profile = this.of(accountId);
    if (!profile) throw new Failure('NOT_FOUND', 'There is no profile yet.');
    if (profile.version !== version) {
      throw new Failure('STALE_VERSION_CONFLICT', 'The profile has changed.');
    }
    // If this throws, the version stays the same and nobody is notified.
    apply(profile);
    profile.version += 1;
    this.social.changes.notify(accountId, null);
    return profile;
  }

  private assertPublishable(accountId: string): void {
    this.social.assertCapability('profile');
    // The reasons are tested one after the other, so a profile that is incomplete on a restricted
    // account is reported as incomplete.
    const { reasons } = this.social.eligibility(accountId);
    if (reasons.includes('profile_incomplete')) {
      throw new Failure('CONFLICT', 'The profile is incomplete.', { reason: 'profile_incomplete' });
    }
    if (reasons.includes('account_unavailable')) {
      throw new Failure('FORBIDDEN', 'The account is restricted.', {
        reason: 'account_unavailable',
      });
    }
  }

  /**
   * Serves photos and prompts alike. An entry deleted before is not found again and gives
   * NOT_FOUND.
   */
  private remove(entries: Entry[], id: string): void {
    const entry = live(entries).find((own) => own.id === id);
    if (!entry) throw new Failure('NOT_FOUND', 'It is gone already.');
    entry.deletedAt = this.social.clock.now();
    // Closes the gap: after the second of three is deleted, the other two hold positions 1 and 2.
    for (const [index, kept] of live(entries).entries()) kept.position = index + 1;
  }
}

/** An interest that is no longer offered may be kept, but not newly chosen. */
function write(profile: Profile, fields: Partial<SocialProfileInput>): void {
  // Read before the merge below, which would otherwise make every new code look as if it had been
  // held already.
  const held = profile.fields.interest_codes;
  if (fields.interest_codes?.some((code) => !interestOf(code)?.is_active && !held.includes(code))) {
    throw invalid('No such interest.');
  }
  // Fields that are not given keep their value; a list that is given replaces the old one whole.
  profile.fields = { ...profile.fields, ...fields };
  // An empty list counts as given too, since any array is truthy.
  if (fields.relationship_goals) profile.isOlder = false;
}
