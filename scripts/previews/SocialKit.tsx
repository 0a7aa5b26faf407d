/*
 * Puts the building blocks of the social screens on one page, from fields and toggles to error
 * notices, dialogs and the gate for an incomplete profile. The buttons at the top choose which
 * overlay is open, and one state value holds that choice. The errors and the profile are
 * constants, so the failing cases look the same on each visit. Nothing is sent anywhere: handlers
 * change local state or reject at once.
 */
import { useState } from 'react';
import { ForbiddenError, NetworkError, ServerError } from '../../src/core/errors/appError';
import { CompletionFeedback } from '../../src/social/completion/CompletionFeedback';
import { ProfileInteractionGate } from '../../src/social/completion/ProfileInteractionGate';
import { Button } from '../../src/social/kit/Button';
import { ConfirmButton } from '../../src/social/kit/ConfirmButton';
import { Choice, Toggle } from '../../src/social/kit/choices';
import { Dialog } from '../../src/social/kit/Dialog';
import { ErrorNotice } from '../../src/social/kit/ErrorNotice';
import { Field } from '../../src/social/kit/Field';
import { Row } from '../../src/social/kit/layout';
import { Empty, More } from '../../src/social/kit/listStates';
import { goals, reportReasons } from '../../src/social/kit/options';
import { useSocialText } from '../../src/social/kit/useSocialText';
import { AppPage, AppStack } from '../../src/ui';
import { preview } from './preview';

/**
 * Shared by an error notice and by the confirm button, whose action rejects with it. The same
 * refusal can so be compared in both places. The reason travels in the details, and the message is
 * left undefined.
 */
const CLOSED = new ForbiddenError(undefined, { details: { reason: 'capability_disabled' } });
/**
 * A member whose eligibility denies both discovering and interacting, with an incomplete profile
 * as the reason. The const assertion keeps values such as 'closed' and 'like_this' style literals
 * from widening to string, and makes the object read-only.
 */
const UNMET = {
  id: 'newcomer',
  display_name: 'ນ້ອຍ',
  gender: 'female',
  age: 24,
  profile_status: 'closed',
  eligibility: { discover: false, interact: false, reasons: ['profile_incomplete'] },
} as const;

/** What the social screens are built from, and the way to a complete profile. */
export function SocialKit() {
  const t = useSocialText();
  // A single value instead of three flags, so at most one of the two dialogs and the gate can be
  // open. Undefined means that none is.
  const [open, setOpen] = useState<'center' | 'bottom' | 'gate'>();
  const [reason, setReason] = useState('spam');
  // Compared with the value of each goal, so one toggle at most is selected as long as those
  // values differ. The toggle at index 4, the fifth, is disabled whatever is chosen.
  const [goal, setGoal] = useState('friendship');
  // Mixes Lao and Chinese in one value, so both scripts meet in the multiline field with its limit
  // of 200.
  const [text, setText] = useState('ສະບາຍດີ! 想用老挝语点一碗米粉。');
  const close = () => setOpen(undefined);
  const bio = t('自我介绍', 'ແນະນຳຕົວ');
  const report = t('举报', 'ລາຍງານ');

  return (
    <AppPage title={t('社交组件', 'ສ່ວນຂອງໜ້າສັງຄົມ')}>
      <AppStack>
        <Row>
          {(['center', 'bottom', 'gate'] as const).map((name) => (
            <Button key={name} fullWidth={false} title={name} onPress={() => setOpen(name)} />
          ))}
        </Row>
        <Field label={t('昵称', 'ຊື່ຫຼິ້ນ')} placeholder={t('怎么称呼你', 'ເອີ້ນເຈົ້າວ່າແນວໃດ')} />
        <Field label={bio} limit={200} multiline value={text} onChangeText={setText} />
        <Row>
          {goals(t).map(({ value, label }, index) => (
            <Toggle
              key={value}
              label={label}
              selected={value === goal}
              disabled={index === 4}
              onPress={() => setGoal(value)}
            />
          ))}
        </Row>
        <Empty action={<More hasMore onPress={close} />} />
        <ErrorNotice error={new ServerError()} />
        <ErrorNotice error={new NetworkError()} operation retry={close} />
        <ErrorNotice error={CLOSED} operation retry={close} />
        <ConfirmButton title={t('关闭社交', 'ປິດສັງຄົມ')} onConfirm={() => Promise.reject(CLOSED)} />
        <CompletionFeedback
          {...{ checking: false, error: null, unmet: UNMET, source: 'like', catalog: undefined }}
          {...{ isWriting: false, writeError: null, onCheck: close, onRemedy: close }}
        />
      </AppStack>
      {(['center', 'bottom'] as const).map((placement) => (
        <Dialog key={placement} open={open === placement} title={report} {...{ close, placement }}>
          <Choice
            label={t('原因', 'ເຫດຜົນ')}
            value={reason}
            options={reportReasons(t)}
            onChange={setReason}
          />
          <Button title={report} onPress={close} />
        </Dialog>
      ))}
      <ProfileInteractionGate
        open={open === 'gate'}
        source="like"
        close={close}
        onComplete={close}
      />
    </AppPage>
  );
}

export default preview(SocialKit);
