import { LOADING_INDICATOR_DELAY_MS } from '../../design/playback/useLoadingDelay';

type FavoriteStatus =
  'idle' | 'selected' | 'reading' | 'adding' | 'removing' | 'retryAdd' | 'retryRemove' | 'checking';

/** What a press does, or what is happening. */
export const FAVORITE_COPY: Readonly<Record<FavoriteStatus, { zh: string; lo: string }>> = {
  idle: { zh: '加入收藏', lo: 'ບັນທຶກ' },
  selected: { zh: '取消收藏', lo: 'ຍົກເລີກບັນທຶກ' },
  reading: { zh: '读取状态', lo: 'ກຳລັງໂຫຼດ' },
  adding: { zh: '正在收藏', lo: 'ກຳລັງບັນທຶກ' },
  removing: { zh: '正在取消', lo: 'ກຳລັງຍົກເລີກ' },
  retryAdd: { zh: '重试收藏', lo: 'ລອງບັນທຶກໃໝ່' },
  retryRemove: { zh: '重试取消', lo: 'ລອງຍົກເລີກໃໝ່' },
  checking: { zh: '确认状态', lo: 'ກວດສອບສະຖານະ' },
};

/** What stands under the button when its label is not enough. */
export const FAVORITE_NOTES = {
  uncertain: { zh: '结果暂未确认，点击核实', lo: 'ຍັງຢືນຢັນຜົນບໍ່ໄດ້ · ແຕະເພື່ອກວດສອບ' },
  failed: { zh: '操作未完成，点击重试', lo: 'ດຳເນີນການບໍ່ສຳເລັດ · ແຕະເພື່ອລອງໃໝ່' },
  slow: { zh: '仍在处理中，请稍候', lo: 'ກຳລັງດຳເນີນການ · ກະລຸນາລໍຖ້າ' },
} as const;

/** Durations in milliseconds. */
export const FAVORITE_MOTION = {
  pressIn: 90,
  pressOut: 120,
  transition: 180,
  emphasis: 240,
  loadingDelay: LOADING_INDICATOR_DELAY_MS,
  slow: 8000,
} as const;

export interface FavoriteFacts {
  /** The saved state; none while it is being read. */
  selected: boolean | null | undefined;
  busy?: boolean | undefined;
  /** The last write failed. */
  error?: boolean | undefined;
  /** Nobody knows how the last write ended. */
  uncertain?: boolean | undefined;
  /** The saved state that the running or failed write aims at. */
  target?: boolean | undefined;
}

export function favoriteStatus(facts: FavoriteFacts): FavoriteStatus {
  const { selected, busy, error, uncertain, target } = facts;
  if (uncertain) return 'checking';
  const unread = typeof selected !== 'boolean';
  // A failed write can be tried again even before the saved state is known.
  if (unread ? busy || !error : busy && target === selected) return 'reading';
  const adds = target ?? !selected;
  if (busy) return adds ? 'adding' : 'removing';
  if (error) return adds ? 'retryAdd' : 'retryRemove';
  return selected ? 'selected' : 'idle';
}
