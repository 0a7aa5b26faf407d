// The one store of posts behind the feed, a person's posts and a single post.
import { randomUUID } from 'node:crypto';
import type { NewPost, SocialPostRecord } from '../../../src/social/api/postRecords';
import { Failure } from '../../answers';
import type { Clock } from '../../clock';
import { imageUrls } from '../../pictures/library';
import type { Social } from '../social/Social';
import type { World } from '../world';
import { Audience } from './Audience';
import { Comments } from './Comments';
import type { Entry, Moderation, Post } from './post';
import { plantFiller, plantSamples } from './samples';

/**
 * Joins posts, comments and the sample audience, which all reach each other through this object.
 * Methods that take a viewer apply that viewer's rights; `plant`, `entry`, `all` and `own` do not.
 */
export class Community {
  readonly social: Social;
  /**
   * Created before the constructor's body has set `social`, so the constructor of `Comments` may
   * only keep the reference.
   */
  readonly comments = new Comments(this);
  readonly audience: Audience;
  /** The next post or comment waits for review. */
  holdsNext = false;
  /**
   * Keeps insertion order, which is the order of `all` and `feed`; neither sorts by time.
   */
  private readonly posts = new Map<string, Post>();
  /**
   * Counts posts and comments together. `Audience` picks its wording by it, so the choice does not
   * depend on the random ids.
   */
  private serial = 0;

  constructor(
    private readonly world: World,
    readonly clock: Clock,
  ) {
    this.social = world.social;
    this.audience = new Audience(this, world.people);
    // Comes last, as planting is handed this community and needs `social` and `audience` in place.
    plantSamples(this, world.people);
  }

  get all(): Post[] {
    return [...this.posts.values()];
  }

  /** Stores a post without asking any rule. */
  plant(post: Pick<Post, 'author'> & Partial<Post>): Post {
    // The given fields come last and win. A new set and new lists are made for each post, so no
    // two share their likes or comments.
    const planted: Post = {
      ...this.newEntry(),
      visibility: 'public',
      layout: 'grid',
      place: null,
      pictures: [],
      likes: new Set(),
      comments: [],
      ...post,
    };
    this.posts.set(planted.id, planted);
    return planted;
  }

  /** Adds old public posts until there are so many; with an author, so many of theirs. */
  fill(count: number, author?: string): void {
    // Deleted posts count as present too. With 12 there and 30 wanted, 18 are asked for; when
    // there are enough, the number is zero or negative.
    const present = author ? this.own(author).length : this.posts.size;
    plantFiller(this, this.world.people, count - present, author);
  }

  newEntry(): Omit<Entry, 'author'> {
    this.serial += 1;
    const { serial, clock } = this;
    const id = randomUUID();
    return { id, serial, at: clock.now(), content: null, moderation: 'approved', deleted: false };
  }

  /**
   * Reading the switch also resets it, so it holds exactly one entry. Call it once for each entry,
   * and only when that entry is sure to be stored.
   */
  takeModeration(): Moderation {
    const held = this.holdsNext;
    this.holdsNext = false;
    return held ? 'pending' : 'approved';
  }

  /** Any post or comment, for the switches. */
  entry(id: string): Entry {
    const entry = this.posts.get(id) ?? this.comments.byId(id);
    if (!entry) throw new Failure('NOT_FOUND', 'No such post or comment.');
    return entry;
  }

  /** Whether what `author` writes reaches `viewer` at all. */
  reaches(author: string, viewer: string): boolean {
    return (
      this.social.canSee(viewer, author) && !this.social.relationships.isBlocked(viewer, author)
    );
  }

  /**
   * The author gets no exception here: a pending post of their own is missing from their feed as
   * well, and only `own` lists it.
   */
  feed(viewer: string): Post[] {
    this.social.assertCapability('community');
    return this.all.filter((post) => !post.deleted && this.isOpenTo(viewer, post));
  }

  shownBy(viewer: string, author: string): Post[] {
    return this.feed(viewer).filter((post) => post.author === author);
  }

  /** In every state, the deleted ones too. */
  own(viewer: string): Post[] {
    return this.all.filter(({ author }) => author === viewer);
  }

  /** A deleted post is still there as its placeholder. */
  post(viewer: string, id: string): Post {
    const post = this.posts.get(id);
    // The author is let through first, because `isOpenTo` turns down anything not approved, even
    // for its author. Others get the same failure for a post they may not see as for one that does
    // not exist.
    if (post && (post.author === viewer || this.isOpenTo(viewer, post))) return post;
    throw new Failure('NOT_FOUND', 'No such post.');
  }

  livePost(viewer: string, id: string): Post {
    const post = this.post(viewer, id);
    if (post.deleted) throw new Failure('NOT_FOUND', 'The post was deleted.');
    return post;
  }

  assertMayPublish(author: string): void {
    this.social.assertMayInteract(author, 'community');
    this.world.trust.assertAllowed(author, 'publishAllowed');
  }

  publish(author: string, body: NewPost): Post {
    // Permission comes before the uploads are attached, and both before the hold is taken, so a
    // publication that fails leaves `holdsNext` set for the next.
    this.assertMayPublish(author);
    const assets = this.social.uploads.attach(author, body.media_ids, 'post_image');
    const post = this.plant({
      author,
      content: body.content,
      visibility: body.visibility,
      layout: body.media_layout ?? 'grid',
      place: body.location_name ?? null,
      moderation: this.takeModeration(),
      pictures: assets.map(({ id, picture }) => {
        // Details are matched by asset id, not by position; a picture without any gets null for
        // caption and alternative text.
        const details = body.media_details?.find(({ asset_id }) => asset_id === id);
        const { caption = null, alt_text = null } = details ?? {};
        return { assetId: id, picture, caption, altText: alt_text };
      }),
    });
    // Only schedules reactions. Whether the post is still open to the follower is checked again
    // when each falls due.
    this.audience.notice(post);
    return post;
  }

  delete(viewer: string, id: string): void {
    const post = this.post(viewer, id);
    // Someone who cannot see the post has already failed with NOT_FOUND above, so FORBIDDEN goes
    // only to those who can.
    if (post.author !== viewer) throw new Failure('FORBIDDEN', 'Only its author deletes a post.');
    post.deleted = true;
  }

  like(viewer: string, id: string, liked: boolean): void {
    const { likes } = this.livePost(viewer, id);
    this.social.assertMayInteract(viewer, 'community');
    // Likes are a set of account ids, so liking twice counts once and taking back a like that was
    // never given does nothing.
    if (liked) likes.add(viewer);
    else likes.delete(viewer);
  }

  view(viewer: string, post: Post): SocialPostRecord {
    const head = {
      id: post.id,
      author: this.social.author(post.author),
      visibility: post.visibility,
      published_at: this.clock.iso(post.at),
      moderation_status: post.moderation,
      deleted: post.deleted,
    };
    // The placeholder keeps author and time but carries no text, pictures, likes or counts.
    if (post.deleted) return { ...head, content: null, media: [] };
    // Two fields depend on who is looking: `liked_by_me`, and `comment_count`, which counts only
    // the comments and replies this viewer can read.
    return {
      ...head,
      content: post.content,
      media: post.pictures.map(({ assetId, picture, caption, altText }, index) => ({
        asset_id: assetId,
        position: index + 1,
        image_urls: imageUrls(picture),
        caption,
        alt_text: altText,
      })),
      media_layout: post.layout,
      location_name: post.place,
      like_count: post.likes.size,
      liked_by_me: post.likes.has(viewer),
      comment_count: this.comments.live(viewer, post).length,
    };
  }

  /**
   * Approval and reach are required for every visibility. Past these, a public post is open to
   * all, and any other only to its author and to those who follow them.
   */
  isOpenTo(viewer: string, { author, moderation, visibility }: Post): boolean {
    if (moderation !== 'approved' || !this.reaches(author, viewer)) return false;
    if (visibility === 'public' || author === viewer) return true;
    return this.social.relationships.isFollowing(viewer, author);
  }
}
