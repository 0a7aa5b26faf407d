/*
 * Supplies the lists from which the button page builds its chips and samples, with the helpers
 * that say which sizes a shape has and caption them. Array order is display order, and label pairs
 * hold the Chinese text first. Ids, shapes, sizes and variants also end up in test ids, so
 * renaming one changes those too.
 */
import type { TextPair } from '../../core/i18n/useText';
import { BUTTON_GEOMETRY } from '../../design/tokens';
import type { ButtonShape, ButtonSize, ButtonVariant } from '../../ui/button/buttonLook';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';

/**
 * `normal` switches nothing on; each other name sets one matching button prop in the sample.
 */
export type InteractionState = 'normal' | 'focused' | 'selected' | 'disabled' | 'loading';

export const STATES: readonly (readonly [InteractionState, TextPair])[] = [
  ['normal', ['正常', 'ປົກກະຕິ']],
  ['focused', ['聚焦', 'ໂຟກັສ']],
  ['selected', ['选中', 'ເລືອກ']],
  ['disabled', ['不可操作', 'ໃຊ້ບໍ່ໄດ້']],
  ['loading', ['加载中', 'ກຳລັງໂຫຼດ']],
];

export const SHAPES: readonly (readonly [ButtonShape, TextPair])[] = [
  ['rounded', ['Rounded · 标准圆角', 'Rounded · ມຸມມົນ']],
  ['pill', ['Pill · 胶囊', 'Pill · ແຄັບຊູນ']],
  ['circle', ['Circle · 圆形图标', 'Circle · ວົງມົນ']],
  ['compact', ['Compact · 密集工具', 'Compact · ເຄື່ອງມື']],
  ['text', ['Text · 辅助文字', 'Text · ຂໍ້ຄວາມ']],
];

/**
 * Also read aloud as part of a circle sample's accessibility label, since its icon tells nothing
 * of the size.
 */
export const SIZE_LABELS: Readonly<Record<ButtonSize, string>> = {
  large: 'Large',
  medium: 'Medium',
  small: 'Small',
};

/** A compact button has no large size of its own. */
export const sizesOf = (shape: ButtonShape): ButtonSize[] =>
  shape === 'compact' ? ['medium', 'small'] : ['large', 'medium', 'small'];

/**
 * A new entry adds 14 samples to the page, one for each shape and size pair.
 */
export const VARIANTS: readonly (readonly [ButtonVariant, TextPair])[] = [
  ['primary', ['主要', 'ຫຼັກ']],
  ['secondary', ['次要', 'ຮອງ']],
  ['outlined', ['描边', 'ຂອບ']],
  ['text', ['文字', 'ຂໍ້ຄວາມ']],
  ['destructive', ['危险', 'ລຶບ']],
];

export function sizeCaption(shape: ButtonShape, size: ButtonSize): string {
  // Takes the numbers from the shared geometry, so captions follow a change there by themselves.
  const { height, radius } = BUTTON_GEOMETRY[shape][size];
  // A text button's caption leaves the radius out. With height 52 and radius 26, a large pill
  // reads `Large · 52dp · R26`, a large text button of that height just `Large · 52dp`.
  const corners = shape === 'text' ? '' : ` · R${radius}`;
  return `${SIZE_LABELS[size]} · ${height}dp${corners}`;
}

/** The same in both languages: they show how a label of each script stands and wraps. */
export const ALIGNMENT_TITLES = {
  'text-zh': '确认并继续',
  'text-lo': 'ຢືນຢັນ',
  'text-latin': 'Continue',
  'text-mixed': '确认 · ຢືນຢັນ · Continue',
  'text-wrap': '确认后继续下一步，保留当前选择 / ຢືນຢັນແລ້ວສືບຕໍ່',
} as const;

export const USES: readonly {
  /**
   * Gets the prefix `usage-`, which ICON_USES and the samples `view-all` and `clear` share, so it
   * must differ from all of those. The id `filter` also selects the secondary variant.
   */
  id: string;
  title: TextPair;
  /**
   * `rounded` samples are drawn at full width, the others as wide as their content.
   */
  shape: ButtonShape;
  size: ButtonSize;
}[] = [
  { id: 'login', title: ['登录 / 注册', 'ເຂົ້າລະບົບ'], shape: 'rounded', size: 'large' },
  { id: 'payment', title: ['确认支付', 'ຈ່າຍເງິນ'], shape: 'rounded', size: 'large' },
  { id: 'learning', title: ['学习下一步', 'ຮຽນຕໍ່'], shape: 'rounded', size: 'large' },
  { id: 'date-submit', title: ['约会详情提交申请', 'ສົ່ງຄຳຂໍ'], shape: 'rounded', size: 'large' },
  { id: 'save', title: ['保存表单', 'ບັນທຶກ'], shape: 'rounded', size: 'medium' },
  { id: 'pinyin', title: ['拼音答案', 'ຄຳຕອບ'], shape: 'rounded', size: 'medium' },
  { id: 'follow', title: ['关注', 'ຕິດຕາມ'], shape: 'pill', size: 'medium' },
  { id: 'invite', title: ['邀请', 'ເຊີນ'], shape: 'pill', size: 'medium' },
  { id: 'date-quick', title: ['快捷申请', 'ສະໝັກ'], shape: 'pill', size: 'medium' },
  { id: 'filter', title: ['筛选 Chip', 'ກັ່ນຕອງ'], shape: 'pill', size: 'small' },
  { id: 'toolbar', title: ['密集工具', 'ເຄື່ອງມື'], shape: 'compact', size: 'small' },
];

/**
 * Drawn as secondary circles; no size is given, so the button's own default applies.
 */
export const ICON_USES: readonly { id: string; title: TextPair; icon: MaterialSymbolName }[] = [
  { id: 'play', title: ['播放', 'ຫຼິ້ນ'], icon: 'play_arrow' },
  { id: 'favorite', title: ['收藏', 'ບັນທຶກ'], icon: 'favorite' },
  { id: 'close', title: ['关闭', 'ປິດ'], icon: 'close' },
  { id: 'back', title: ['返回', 'ກັບ'], icon: 'arrow_back' },
  { id: 'add', title: ['新增', 'ເພີ່ມ'], icon: 'add' },
];
