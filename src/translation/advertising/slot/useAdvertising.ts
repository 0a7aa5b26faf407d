/*
 * Binds a slot to React: it collects the language, the visit scope, the account and the navigator,
 * and builds the slot from them. The slot's focus follows that of the screen, and its state
 * becomes the model of the banner and one line of feedback. Visibility flows back the other way,
 * through onVisibilityChanged.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useI18n } from '../../../core/i18n/context';
import { useController } from '../../../core/state/useController';
import {
  type RootNavigation,
  useSocialNavigation,
} from '../../../navigation/entries/useSocialNavigation';
import { openUrl } from '../../../platform/links';
import { useAccountScope, useCanSend } from '../../../startup/auth/useAccountScope';
import { useAdvertisingVisitScope } from '../AdvertisingVisitProvider';
import { advertisingApi } from '../advertisingApi';
import { readAnnouncementContext } from '../announcementContext';
import { monotonicTiming } from '../timing';
import { watchConditions } from '../watchConditions';
import type { AdvertisingBannerModel } from './AdvertisingBanner';
import { createAdvertisingSlot } from './advertisingSlot';
import { openAdvertisingTarget } from './openAdvertisingTarget';

/**
 * Keyed by 'opening' and by the refusals a click can end with, so that the hook can look a message
 * up directly.
 */
const advertisingCopy = {
  zh: {
    opening: '正在打开推广…',
    unavailable: '暂时无法打开，请稍后重试',
    changed: '该推广已结束或更新，请重试',
  },
  lo: {
    opening: 'ກຳລັງເປີດໂຄສະນາ…',
    unavailable: 'ຍັງເປີດບໍ່ໄດ້ ກະລຸນາລອງໃໝ່',
    changed: 'ໂຄສະນານີ້ໝົດເວລາ ຫຼື ປ່ຽນແປງແລ້ວ',
  },
} as const;

/** The one advertising slot of the calling screen. */
export function useAdvertising() {
  const { lang: locale } = useI18n();
  const scope = useAdvertisingVisitScope();
  const account = useAccountScope();
  const signedIn = useCanSend();
  const navigation = useSocialNavigation();
  // The parent navigator comes first, since the target routes are looked up by name in the state
  // of the one chosen here; without a parent, the screen's own is used.
  const navigator = navigation.getParent<RootNavigation | undefined>() ?? navigation;

  const [{ snapshot, busy, message }, slot] = useController(
    () =>
      createAdvertisingSlot({
        locale,
        scope,
        api: advertisingApi,
        timing: monotonicTiming,
        open: (target) => openAdvertisingTarget(target, navigator, openUrl),
        isSignedIn: account.canSend,
        readContext: readAnnouncementContext,
        watchConditions,
      }),
    [locale, navigator, scope, account],
  );
  // Ends with the blur event itself: a tab that has lost the focus is not drawn again.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of the session starts it anew.
  useFocusEffect(useCallback(() => slot.focus(), [slot, signedIn]));

  const { onPress, onImageLoaded, onImageFailed } = slot;
  const banner: AdvertisingBannerModel = { snapshot, busy, onPress, onImageLoaded, onImageFailed };
  // Busy wins, so an opening shows its own line even while a message stands; with neither,
  // feedback is null.
  const said = busy ? 'opening' : message;
  return {
    banner,
    feedback: said && advertisingCopy[locale][said],
    onVisibilityChanged: slot.visibility,
  };
}
