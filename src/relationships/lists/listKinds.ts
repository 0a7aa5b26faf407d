/*
 * Keeps the texts and palette roles of each relationship kind in one table and derives the rest
 * from it: the order of the kinds, the check of a kind named by a link, and the title. Tabs, rows
 * and placeholders thereby describe a kind in the same way.
 */
import type { TextChooser, TextPair } from '../../core/i18n/useText';
import type { RelationshipKind, SocialProfileRecord } from '../../social/api/profileRecords';

/**
 * Each text is a pair with Chinese first and Lao second, ready to be spread into a text chooser or
 * handed to pick.
 */
interface KindFacts {
  readonly title: TextPair;
  readonly summary: TextPair;
  readonly empty: TextPair;
  /** Roles of the main tabs' palette. */
  readonly accent: 'greenInk' | 'coral' | 'body';
  /**
   * The background that goes with accent. Both are used as keys into the palette, so a new role
   * has to exist there too.
   */
  readonly soft: 'greenSoft' | 'coralSoft' | 'fill';
}

/** What a list reads of a person. */
export type RelationshipListEntry = Pick<
  SocialProfileRecord,
  | 'id'
  | 'display_name'
  | 'gender'
  | 'age'
  | 'country_code'
  | 'city'
  | 'bio'
  | 'photos'
  | 'peer_online'
  | 'relationship'
>;

/**
 * The Record type demands an entry for each kind. The order of the entries matters as well,
 * because KIND_ORDER is read from it.
 */
export const KINDS: Readonly<Record<RelationshipKind, KindFacts>> = {
  following: {
    title: ['我关注的', 'ຂ້ອຍຕິດຕາມ'],
    summary: ['你主动关注的语伴与创作者', 'ຄູ່ພາສາ ແລະ ຜູ້ສ້າງທີ່ເຈົ້າຕິດຕາມ'],
    empty: [
      '你还没有关注任何语伴，去发现页结识志同道合的朋友吧。',
      'ເຈົ້າຍັງບໍ່ໄດ້ຕິດຕາມຄູ່ພາສາເທື່ອ, ໄປໜ້າຄົ້ນພົບເພື່ອຮູ້ຈັກໝູ່ໃໝ່.',
    ],
    accent: 'greenInk',
    soft: 'greenSoft',
  },
  followers: {
    title: ['关注我的', 'ຜູ້ຕິດຕາມຂ້ອຍ'],
    summary: ['关注你的语伴，回关即可建立匹配', 'ຄູ່ພາສາທີ່ຕິດຕາມເຈົ້າ, ຕິດຕາມກັບເພື່ອຈັບຄູ່'],
    empty: [
      '完善个人资料或发布友集动态，让更多语伴认识并关注你。',
      'ຕື່ມໂປຣໄຟລ໌ ຫຼື ໂພສໃນຊຸມຊົນ ເພື່ອໃຫ້ໝູ່ໃໝ່ຮູ້ຈັກ ແລະ ຕິດຕາມເຈົ້າ.',
    ],
    accent: 'greenInk',
    soft: 'greenSoft',
  },
  matches: {
    title: ['已匹配', 'ຈັບຄູ່ແລ້ວ'],
    summary: ['双方互相关注的语伴，可直接发起对话', 'ຄູ່ພາສາທີ່ຕິດຕາມກັນທັງສອງຝ່າຍ'],
    empty: [
      '双方互相关注即可达成匹配，去发现页遇见同频语伴吧。',
      'ຕິດຕາມກັນທັງສອງຝ່າຍເພື່ອຈັບຄູ່, ໄປຄົ້ນພົບຄູ່ພາສາໃໝ່ກັນເທາະ.',
    ],
    accent: 'coral',
    soft: 'coralSoft',
  },
  blocks: {
    title: ['已拉黑', 'ບລັອກແລ້ວ'],
    summary: [
      '已拉黑的用户无法与你互动，解除后不会自动恢复关注或匹配',
      'ຜູ້ໃຊ້ທີ່ຖືກບລັອກບໍ່ສາມາດໂຕ້ຕອບກັບເຈົ້າໄດ້',
    ],
    empty: ['当前没有已拉黑的用户，你的社交环境很清爽。', 'ປັດຈຸບັນບໍ່ມີຜູ້ໃຊ້ທີ່ຖືກບລັອກ.'],
    accent: 'body',
    soft: 'fill',
  },
};

/**
 * Object.keys keeps the order of insertion: following, followers, matches, blocks. It returns
 * plain strings, hence the cast.
 */
export const KIND_ORDER = Object.keys(KINDS) as readonly RelationshipKind[];

/** A link may name anything. */
export const knownKind = (kind: unknown): RelationshipKind =>
  KIND_ORDER.find((known) => known === kind) ?? 'following';

export const relationshipTitle = (kind: RelationshipKind, t: TextChooser): string =>
  t(...KINDS[kind].title);
