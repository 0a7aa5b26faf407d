import type { TextChooser, TextPair } from '../../core/i18n/useText';
import type {
  SocialMeRecord,
  SocialProfileRecord,
  SocialPrompt,
  SocialPromptTemplate,
} from '../../social/api/profileRecords';
import { type SocialOption, serverText } from '../../social/kit/options';

const LABELS = {
  photos: ['头像与照片', 'ຮູບໂປຣໄຟລ໌'],
  display_name: ['昵称', 'ຊື່'],
  gender: ['性别', 'ເພດ'],
  birth_date: ['出生日期', 'ວັນເກີດ'],
  country_code: ['来自哪个国家', 'ປະເທດ'],
  relationship_goals: ['交友目标', 'ເປົ້າໝາຍ'],
  interest_codes: ['兴趣标签', 'ຄວາມສົນໃຈ'],
  bio: ['自我介绍', 'ແນະນຳຕົວ'],
  region: ['地区', 'ເຂດ'],
  city: ['城市', 'ເມືອງ'],
  occupation: ['职业', 'ອາຊີບ'],
  education_level: ['学历', 'ການສຶກສາ'],
  prompts: ['个人问答', 'ຖາມ-ຕອບ'],
} as const satisfies Record<string, TextPair>;

export type ProfileField = keyof typeof LABELS;

/** What the editor can open, in its order. */
export const profileFields = Object.keys(LABELS) as readonly ProfileField[];

export function profileFieldLabel(field: ProfileField, t: TextChooser): string {
  const [zh, lo] = LABELS[field];
  return t(zh, lo);
}

/** Fewer than the countries that a profile may carry. */
export const originCountries = (t: TextChooser): SocialOption[] => [
  { value: 'CN', label: t('中国', 'ຈີນ') },
  { value: 'LA', label: t('老挝', 'ລາວ') },
  { value: 'XX', label: t('其他', 'ອື່ນໆ') },
];

export function originCountryValue(code: string | null | undefined): string | null {
  if (code === null || code === undefined) return null;
  return code === 'CN' || code === 'LA' ? code : 'XX';
}

export const isOffered = (entry: { readonly is_active?: boolean }) => entry.is_active !== false;

export const questionOf = (
  { question_zh, question_lo }: SocialPrompt | SocialPromptTemplate,
  t: TextChooser,
) => serverText(t, question_zh, question_lo);

export const byPosition = <Item extends { readonly position: number }>(items: readonly Item[]) =>
  [...items].sort((a, b) => a.position - b.position);

/** The first code point, so that an emoji is never cut in half. */
export const initialOf = (name: string | null | undefined): string | undefined =>
  [...(name ?? '')][0];

/** Null for a guest and for who has none yet, undefined until it has been read. */
export type OwnProfile = SocialProfileRecord | null | undefined;

export const ownProfile = (account: string | null, me: SocialMeRecord | undefined): OwnProfile =>
  account === null ? null : me && (me.profile ?? null);

/** The own name or what stands for it; nothing while there may be one. */
export function shownOwnName(
  profile: OwnProfile,
  isAuthenticated: boolean,
  t: TextChooser,
): string | undefined {
  if (profile === undefined) return undefined;
  const none = isAuthenticated ? t('设置昵称', 'ຕັ້ງຊື່') : t('未登录', 'ຍັງບໍ່ເຂົ້າລະບົບ');
  return profile?.display_name || none;
}

export const ageText = (age: SocialProfileRecord['age'], t: TextChooser) =>
  typeof age === 'number' ? `${age} ${t('岁', 'ປີ')}` : undefined;

/** Joins the parts that there are. */
export const joined = (parts: readonly (string | null | undefined)[], separator = ' · ') =>
  parts.filter(Boolean).join(separator);
