import { inTurn } from '../morePeople';
import type { Person } from '../people';
import type { Community } from './Community';
import type { Comment, Post } from './post';

const LIKE_AFTER = 5000;
const COMMENT_AFTER = 15_000;
const REPLY_AFTER = 10_000;

const PRAISE = {
  zh: ['写得真好，继续加油！', '看得我也想去了。', '今天又跟你学了一句。'],
  lo: ['ຂຽນໄດ້ດີຫຼາຍ ສູ້ໆເດີ!', 'ເຫັນແລ້ວຢາກໄປນຳ.', 'ມື້ນີ້ໄດ້ຮຽນນຳເຈົ້າອີກປະໂຫຍກໜຶ່ງ.'],
};
/** By the language that the post's author learns: they answer in their own. */
const THANKS = {
  zh: ['ຂອບໃຈຫຼາຍໆເດີ!', 'ຂອບໃຈທີ່ແວະມາອ່ານ 😊'],
  lo: ['谢谢你的留言！', '有空一起练习吧 😊'],
};

/** What the sample people do by themselves when somebody writes. */
export class Audience {
  active = true;
  /** The two sign-in accounts act for themselves. */
  private readonly people: ReadonlyMap<string, Person>;

  constructor(
    private readonly community: Community,
    people: readonly Person[],
  ) {
    this.people = new Map(people.flatMap((one) => (one.password ? [] : [[one.id, one]])));
  }

  /** A follower likes a new post, and then comments in the language that it is not written in. */
  notice(post: Post): void {
    const { clock, comments, social } = this.community;
    const followers = social.relationships.list(post.author, 'followers');
    const author = followers.find(({ accountId }) => this.people.has(accountId))?.accountId;
    if (!author) return;
    const praise = PRAISE[/\p{Script=Lao}/u.test(post.content ?? '') ? 'zh' : 'lo'];
    clock.after(LIKE_AFTER, () => {
      if (this.reads(author, post)) post.likes.add(author);
    });
    clock.after(COMMENT_AFTER, (at) => {
      if (!this.reads(author, post)) return;
      comments.plant({ post, author, at, content: inTurn(praise, post.serial) });
    });
  }

  /** A sample person replies to a comment on their post. */
  answer(comment: Comment): void {
    const { post } = comment;
    const person = this.people.get(post.author);
    if (!person) return;
    this.community.clock.after(REPLY_AFTER, (at) => {
      const { comments } = this.community;
      if (!this.reads(person.id, post) || !comments.live(person.id, post).includes(comment)) return;
      const content = inTurn(THANKS[person.learns], comment.serial);
      comments.plant({ post, author: person.id, at, content, top: comment.top ?? comment });
    });
  }

  private reads(reader: string, post: Post): boolean {
    return this.active && !post.deleted && this.community.isOpenTo(reader, post);
  }
}
