// What chat, dates, the wallet and the social features ask about people. Everybody is named by their
// account's id; a profile's own id is for the wire, and `accountBehind` leads back from it.
import { createListeners } from '../../../src/core/state/store';
import type { SocialAuthor } from '../../../src/social/api/postRecords';
import type {
  SocialCapabilities,
  SocialEligibility,
  SocialProfileRecord,
} from '../../../src/social/api/profileRecords';
import { Failure } from '../../answers';
import type { Clock } from '../../clock';
import { imageUrls } from '../../pictures/library';
import type { Accounts } from '../accounts';
import type { Ground, World } from '../world';
import { Locations } from './Locations';
import { Profiles } from './Profiles';
import { places } from './places';
import { completeness, live, type Policy, type Profile } from './profile';
import { Relationships } from './Relationships';
import { regions } from './regions';
import { plantSamples } from './samples';
import { Uploads } from './Uploads';
import { othersView, ownView, publicPhotos } from './views';

type Capability = keyof SocialCapabilities;

export class Social {
  readonly clock: Clock;
  readonly accounts: Accounts;
  readonly profiles = new Profiles(this);
  readonly relationships = new Relationships(this);
  readonly locations = new Locations(this);
  readonly uploads = new Uploads();
  readonly places = places;
  readonly regions = regions;
  /** Tells of a change to somebody's profile (`other` is null) or to what is between two people. */
  readonly changes = createListeners<[accountId: string, other: string | null]>();

  readonly capabilities: Record<Capability, boolean> = {
    profile: true,
    community: true,
    follow: true,
  };
  readonly policy: Policy = { minimum_age: 18, minimum_completeness: 80 };

  private readonly restricted = new Set<string>();
  private readonly onlineUntil = new Map<string, number | null>();

  constructor(
    private readonly world: World,
    { clock }: Ground,
  ) {
    this.clock = clock;
    this.accounts = world.accounts;
    plantSamples(this, world.people);
  }

  restrict(accountId: string, restricted = true): void {
    if (restricted) this.restricted.add(accountId);
    else this.restricted.delete(accountId);
    this.changes.notify(accountId, null);
  }

  eligibility(accountId: string): SocialEligibility & { readonly reasons: string[] } {
    const profile = this.profiles.of(accountId);
    const status = profile?.status ?? 'draft';
    const isComplete = profile && completeness(profile, this.policy, this.clock.now()).isComplete;
    const isBarred =
      this.restricted.has(accountId) ||
      !this.world.trust.capabilities(accountId).accountAllowed ||
      this.accounts.byId(accountId)?.status !== 'active';
    const reasons = [
      ...(isComplete ? [] : ['profile_incomplete']),
      ...(status === 'draft' ? ['profile_unpublished'] : []),
      ...(status === 'closed' ? ['social_closed'] : []),
      ...(isBarred ? ['account_unavailable'] : []),
    ];
    const interact = reasons.length === 0;
    return { discover: interact && status === 'active', interact, reasons };
  }

  assertCapability(capability: Capability): void {
    if (this.capabilities[capability]) return;
    throw new Failure('FORBIDDEN', 'This is not open yet.', { reason: 'capability_disabled' });
  }

  assertMayInteract(accountId: string, capability?: Capability): void {
    if (capability) this.assertCapability(capability);
    const [reason] = this.eligibility(accountId).reasons;
    if (reason) throw new Failure('FORBIDDEN', 'This profile cannot interact.', { reason });
  }

  /** Drafts, closed profiles and whoever blocks the viewer are not there. Who blocked still sees. */
  canSee(viewer: string, other: string): boolean {
    const status = this.profiles.of(other)?.status;
    if (viewer === other) return status !== undefined;
    const isPublished = status === 'active' || status === 'paused';
    return isPublished && !this.relationships.hasBlocked(other, viewer);
  }

  /** The account of a profile id from the wire, if the viewer may see it. */
  accountBehind(viewer: string, profileId: string): string {
    const accountId = this.profiles.byId(profileId)?.accountId;
    if (accountId && this.canSee(viewer, accountId)) return accountId;
    throw new Failure('NOT_FOUND', 'No such profile.');
  }

  /** One person's view of another, or of themselves. Whether they may look is `canSee`. */
  view(viewer: string, other: string): SocialProfileRecord {
    const profile = this.profileOf(other);
    return viewer === other ? ownView(this, profile) : othersView(this, viewer, profile);
  }

  /** As posts and comments name their writer. */
  author(accountId: string): SocialAuthor {
    const profile = this.profileOf(accountId);
    const { display_name } = profile.fields;
    return { id: profile.id, display_name, photos: publicPhotos(profile) };
  }

  /** The social nickname, else the account's name. */
  nameOf(accountId: string): string | null {
    const name = this.profiles.of(accountId)?.fields.display_name;
    return name || (this.accounts.byId(accountId)?.displayName ?? null);
  }

  /** The path of the small portrait; `media.absolute` makes an address of it. */
  avatarOf(accountId: string): string | null {
    const photos = live(this.profiles.of(accountId)?.photos ?? []);
    const photo = photos.find(({ moderation }) => moderation === 'approved');
    return photo ? imageUrls(photo.picture).avatar : null;
  }

  /** Online up to that time; null hides whether the person is. */
  setOnline(accountId: string, until: number | null): void {
    this.onlineUntil.set(accountId, until);
  }

  isOnline(accountId: string): boolean | null {
    const until = this.onlineUntil.get(accountId);
    return until === null ? null : (until ?? 0) > this.clock.now();
  }

  private profileOf(accountId: string): Profile {
    const profile = this.profiles.of(accountId);
    if (!profile) throw new Failure('NOT_FOUND', 'No such profile.');
    return profile;
  }
}
