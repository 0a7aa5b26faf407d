/*
 * Keeps the comments of all posts and decides who may read, write and delete them. Each comment is
 * held twice, in a map by id and in its post's own list, and `plant` is what fills both. Reading
 * goes through `live`, which filters that list for one viewer; writing and deleting first look up
 * their target with the viewer's rights. Deleting only sets a flag, so replies keep the comment
 * they hang from.
 */
import type { SocialCommentRecord } from '../../../src/social/api/postRecords';
import { Failure } from '../../answers';
import type { Community } from './Community';
import type { Comment, Post } from './post';

/** Comments on posts, and one level of replies under them. */
export class Comments {
  private readonly all = new Map<string, Comment>();

  constructor(private readonly community: Community) {}

  byId(id: string): Comment | undefined {
    return this.all.get(id);
  }

  /** Stores a comment without asking any rule. */
  plant(comment: Pick<Comment, 'post' | 'author' | 'content'> & Partial<Comment>): Comment {
    // The given fields are spread last and override the defaults, so samples can set their own
    // time or moderation.
    const planted: Comment = { ...this.community.newEntry(), top: null, ...comment };
    this.all.set(planted.id, planted);
    planted.post.comments.push(planted);
    return planted;
  }

  /** The comments and replies of a post that the viewer can read. */
  live(viewer: string, post: Post): Comment[] {
    // A reply disappears with a top comment that the viewer may not see, but not with one that is
    // merely deleted.
    return post.comments.filter(
      (comment) =>
        !comment.deleted &&
        this.isShown(viewer, comment) &&
        (!comment.top || this.isShown(viewer, comment.top)),
    );
  }

  /** A deleted comment stays while it has replies. */
  onPost(viewer: string, postId: string): Comment[] {
    const post = this.community.post(viewer, postId);
    if (post.deleted) return [];
    // Each reply stands for its top comment, and the set drops repeats. A deleted comment A with a
    // live reply, followed by B, gives A and B; without the reply, only B.
    return [...new Set(this.live(viewer, post).map((comment) => comment.top ?? comment))];
  }

  repliesTo(viewer: string, id: string): Comment[] {
    const comment = this.find(viewer, id);
    return this.live(viewer, comment.post).filter(({ top }) => top === comment);
  }

  /**
   * Also returns deleted comments, so callers that mind must check. A hidden comment fails just
   * like an unknown one, and so does any comment on a deleted post.
   */
  find(viewer: string, id: string): Comment {
    const comment = this.all.get(id);
    if (!comment || !this.isShown(viewer, comment))
      throw new Failure('NOT_FOUND', 'No such comment.');
    this.community.livePost(viewer, comment.post.id);
    return comment;
  }

  write(author: string, postId: string, content: string, answeredId?: string): Comment {
    const { community } = this;
    const post = community.livePost(author, postId);
    community.assertMayPublish(author);
    const answered = answeredId ? this.find(author, answeredId) : null;
    if (answered && (answered.post !== post || answered.deleted)) {
      throw new Failure('NOT_FOUND', 'No such comment.');
    }
    // An answer to a reply goes under that reply's top comment, which keeps the tree one level
    // deep.
    const top = answered?.top ?? answered;
    // Taken only after every check has passed, so a refused comment does not use up the hold.
    const moderation = community.takeModeration();
    const comment = this.plant({ post, author, content, top, moderation });
    community.audience.answer(comment);
    return comment;
  }

  delete(viewer: string, id: string): void {
    const comment = this.find(viewer, id);
    if (viewer !== comment.author && viewer !== comment.post.author) {
      throw new Failure('FORBIDDEN', "Only its author or the post's deletes a comment.");
    }
    // Both the map and the post's list keep the comment, so deleting it again changes nothing.
    comment.deleted = true;
  }

  view({ id, author, content, at, deleted, moderation }: Comment): SocialCommentRecord {
    return {
      id,
      author: this.community.social.author(author),
      content: deleted ? null : content,
      created_at: this.community.clock.iso(at),
      deleted,
      moderation_status: moderation,
    };
  }

  /**
   * Authors see their own comments even while these are pending.
   */
  private isShown(viewer: string, { author, moderation }: Comment): boolean {
    if (author === viewer) return true;
    return moderation === 'approved' && this.community.reaches(author, viewer);
  }
}
