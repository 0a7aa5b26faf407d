import { useState } from 'react';
import { ValidationError } from '../../core/errors/appError';
import { type TextPair, useText } from '../../core/i18n/useText';
import { usePause } from '../common/usePause';
import { type SampleValues, startValues } from './sampleValues';

const SAVE_MS = 800;

const SAVED: SaveTexts = {
  success: ['已保存', 'ບັນທຶກແລ້ວ'],
  failure: ['保存失败，内容已保留，请再次提交。', 'ບັນທຶກບໍ່ສຳເລັດ.'],
};

export interface SaveTexts {
  success: TextPair;
  failure: TextPair;
}

/** Settles when the change is saved; fails with a text for the user. */
export type Save = (change: Partial<SampleValues>, texts?: SaveTexts) => Promise<void>;

/** The page's sample values, behind a server that takes its time and can be made to fail once. */
export function useSimulatedSave(today: Date) {
  const { text, pick } = useText();
  const pause = usePause();
  const [saved, setSaved] = useState(() =>
    startValues(text('一起学习，一起交流。', 'ຮຽນ ແລະ ສົນທະນານຳກັນ.'), today),
  );
  const [status, setStatus] = useState(() => text('点击组件体验交互', 'ແຕະເພື່ອລອງ'));
  const [failsNext, setFailsNext] = useState(false);

  const change = (values: Partial<SampleValues>) =>
    setSaved((before) => ({ ...before, ...values }));
  const save: Save = async (values, { success, failure } = SAVED) => {
    setFailsNext(false);
    if (!(await pause(SAVE_MS))) return;
    // As the box stood at the press.
    if (failsNext) throw new ValidationError(pick(failure));
    change(values);
    setStatus(pick(success));
  };
  return { saved, change, save, status, setStatus, failsNext, setFailsNext };
}
