/*
 * Compares the session status with the one kept from the previous effect run, so the toast appears
 * only on a direct step from anonymous to authenticated.
 */
import { useEffect, useRef } from 'react';
import { directionCopy } from '../../account/direction/directionCopy';
import { useI18n } from '../../core/i18n/context';
import { toast } from '../../design/feedback/toast';
import type { SessionState } from '../../startup/session/sessionState';

const SWITCHED = {
  zh: '已切换为此账号的学习方向：',
  lo: 'ປ່ຽນເປັນພາສາຮຽນຂອງບັນຊີນີ້: ',
};

/** Says so when the account just signed in learns another language than this phone was set to. */
export function useLearningDirectionNotice({ status, learningDirection }: SessionState): void {
  const { lang, learningLanguage } = useI18n();
  const previousStatus = useRef(status);
  const learnt = learningDirection?.learning_language;

  useEffect(() => {
    const signedIn = previousStatus.current === 'anonymous' && status === 'authenticated';
    // Stored before the languages are compared, so a later run caused by a language change cannot
    // announce the same sign-in again.
    previousStatus.current = status;
    if (signedIn && learnt && learnt !== learningLanguage) {
      toast.info(`${SWITCHED[lang]}${directionCopy[lang][learnt]}`);
    }
  }, [status, learnt, lang, learningLanguage]);
}
