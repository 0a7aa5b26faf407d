import { render, screen } from '@testing-library/react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { Phone } from '../../design/testing';
import type { DateLifecycleView } from '../journals/lifecycleRecords';
import { ScheduleCard } from './dateCards';

const asked = {
  id: 'p',
  status: 'pending',
  old_start_at: '2026-04-14T16:00:00+07:00',
  new_start_at: '2026-04-14T16:20:00+07:00',
  deadline_at: '2026-04-14T10:00:00+07:00',
  requester_user_id: 'other',
  version: 1,
};

const show = (language: LanguageCode, account: string, status: string) => {
  const view: DateLifecycleView = {
    status,
    start_at: asked.old_start_at,
    end_at: '2026-04-14T18:00:00+07:00',
    postponements: [asked],
  };
  render(
    <Phone speaks={language}>
      <ScheduleCard
        account={account}
        dateId="d"
        view={view}
        locked={false}
        send={jest.fn()}
        minutes=""
        onMinutes={jest.fn()}
      />
    </Phone>,
  );
};

test.each([
  ['zh', 'other', 'confirmed', '等待对方回应'],
  ['zh', 'me', 'confirmed', '等待你的回应'],
  ['lo', 'me', 'confirmed', 'ລໍເຈົ້າຕອບ'],
  ['zh', 'me', 'cancelled', '约会已取消'],
  ['lo', 'me', 'cancelled', 'ນັດຖືກຍົກເລີກແລ້ວ'],
] as const)('in %s, %s reads of a %s date: %s', (language, account, status, told) => {
  show(language, account, status);
  expect(screen.getByText(told)).toBeOnTheScreen();
  expect(screen.queryByText(/当前约定|ເວລານັດ:/) !== null).toBe(status === 'confirmed');
});
