import { type NavigationAction, useFocusEffect, usePreventRemove } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { useQuestionInFront } from '../../navigation/back/useQuestionInFront';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { Button } from '../../social/kit/Button';
import { Dialog } from '../../social/kit/Dialog';
import { useSocialText } from '../../social/kit/useSocialText';

interface DiscardDialogProps {
  readonly changed: boolean;
  readonly saving: boolean;
}

/** A page may hold several forms: one question does for all. */
const asked = new WeakSet<NavigationAction>();

/** Holds the screen while a save runs, and asks before unsaved changes go with it. */
export function DiscardDialog({ changed, saving }: DiscardDialogProps) {
  const t = useSocialText();
  const navigation = useSocialNavigation();
  const [held, setHeld] = useState<NavigationAction | null>(null);
  const ask = useQuestionInFront(setHeld);
  const [isConfirmed, setConfirmed] = useState(false);
  // Saved since: who then discards it would still find it on the profile.
  if (held && !changed && !isConfirmed) setHeld(null);

  usePreventRemove(!isConfirmed && (saving || changed), ({ data }) => {
    if (saving || asked.has(data.action)) return;
    asked.add(data.action);
    void ask(data.action);
  });
  // A message may have opened its conversation over the question.
  useFocusEffect(useCallback(() => () => setHeld(null), []));
  useEffect(() => {
    if (isConfirmed && held) navigation.dispatch(held);
  }, [isConfirmed, held, navigation]);

  const stay = () => setHeld(null);
  return (
    <Dialog
      open={held !== null && !isConfirmed}
      title={t('放弃未保存的修改？', 'ປະຖິ້ມການແກ້ໄຂ?')}
      close={stay}
    >
      <Button title={t('继续编辑', 'ແກ້ໄຂຕໍ່')} onPress={stay} />
      <Button
        variant="secondary"
        title={t('放弃修改', 'ປະຖິ້ມ')}
        onPress={() => setConfirmed(true)}
      />
    </Dialog>
  );
}
