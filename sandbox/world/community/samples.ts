/*
 * Turns the sample texts into posts and comments of a community, and makes numbered filler posts
 * on request. A sample's turn in its list decides its age and likes, and times are counted back
 * from the moment the clock started. Each post is planted before its comments, and each comment
 * before its replies, because the later ones refer to the earlier and take their times from them.
 */
import { idOf } from '../content/ids';
import { inTurn } from '../morePeople';
import type { Person } from '../people';
import type { Community } from './Community';
import type { Comment, Post, PostPicture } from './post';
import { OTHERS_POSTS, OWN_POSTS, type SampleComment, type SamplePost } from './sampleTexts';

const MINUTE = 60_000;
const YEAR = 365 * 24 * 60 * MINUTE;
const FILLER_SCENES = ['mekong', '', 'temple tea', '', 'karst coffee noodles'];

/** The id of the sample post of that name. */
export const samplePostId = (name: string): string => idOf(`post:${name}`);

/** From seconds over minutes, hours and days to a few months. */
const ageOf = (turn: number) => 20_000 + turn ** 3 * 1.5 * MINUTE;

/**
 * Splitting an empty string yields one empty word, so the filter is what gives a post without
 * scenes an empty list.
 */
function picturesOf(id: string, scenes = '', captions: string[] = [], altTexts: string[] = []) {
  return scenes
    .split(' ')
    .filter(Boolean)
    .map(
      (scene, index): PostPicture => ({
        assetId: idOf(`${id}:${index}`),
        picture: `scene-${scene}`,
        caption: captions[index] ?? null,
        altText: altTexts[index] ?? null,
      }),
    );
}

export function plantSamples(community: Community, people: readonly Person[]): void {
  const { startedAt } = community.clock;
  const accountOf = (key: string) => people.find((person) => person.key === key)?.id ?? key;
  const admirers = people.filter(({ password }) => !password);

  function plantComments(post: Post, samples: SampleComment[], top: Comment | null): void {
    // Comments are spread evenly between their parent and the start of the clock: two of them fall
    // at one third and two thirds of that span, so none precedes what it answers.
    const since = top?.at ?? post.at;
    for (const [turn, [who, content, replies = []]] of samples.entries()) {
      const comment = community.comments.plant({
        id: idOf(`${top?.id ?? post.id}:comment:${turn}`),
        post,
        top,
        author: accountOf(who),
        at: Math.round(since + ((startedAt - since) * (turn + 1)) / (samples.length + 1)),
        content,
        deleted: content === null,
      });
      plantComments(post, replies, comment);
    }
  }

  function plant([who, content, details = {}]: SamplePost, turn: number): void {
    const {
      name = `${who}:${turn}`,
      scenes,
      captions,
      altTexts,
      comments = [],
      ...state
    } = details;
    const id = samplePostId(name);
    // The turn is rounded because own posts have fractional ones. Turn 3 gives 33 % 31 = 2 likes,
    // turn 4.5 counts as 5 and gives 16.
    const likes = state.moderation ? 0 : (Math.round(turn) * 7 + 12) % 31;
    const post = community.plant({
      ...state,
      id,
      author: accountOf(who),
      at: Math.round(startedAt - ageOf(turn)),
      content,
      layout: captions ? 'list' : 'grid',
      pictures: picturesOf(id, scenes, captions, altTexts),
      likes: new Set(admirers.slice(0, likes).map((person) => person.id)),
    });
    plantComments(post, comments, null);
  }

  OTHERS_POSTS.forEach(plant);
  // Turns 4.5, 6.2, 7.9 and so on scatter these among the posts of the others.
  for (const [turn, sample] of OWN_POSTS.entries()) plant(sample, 4.5 + turn * 1.7);
}

/** Posts older than every sample. */
export function plantFiller(
  community: Community,
  people: readonly Person[],
  count: number,
  author?: string,
): void {
  const writers = people.slice(2, 30);
  // Id, time, text and writer follow from this number; two calls starting from the same one would
  // ask for the same ids.
  const first = community.all.length;
  for (let turn = first; turn < first + count; turn += 1) {
    const writer = inTurn(writers, turn);
    const id = samplePostId(`filler:${turn}`);
    community.plant({
      id,
      author: author ?? writer.id,
      at: community.clock.startedAt - YEAR - turn * 60 * MINUTE,
      content: `${turn + 1}. ${writer.about}`,
      pictures: picturesOf(id, inTurn(FILLER_SCENES, turn)),
    });
  }
}
