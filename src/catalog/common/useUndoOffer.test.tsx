/*
 * Tries the undo offer through a small page: a record can be removed and restored repeatedly, and
 * closing the page takes the open offer with it.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { pass } from '../../design/testing';
import { showPage } from './testing';
import { useUndoOffer } from './useUndoOffer';

/**
 * Stays mounted after the removal and merely renders nothing. Were it unmounted instead, the
 * hook's cleanup would close the offer at once.
 */
function Removable() {
  const [removed, setRemoved] = useState(false);
  const { offer } = useUndoOffer();
  const remove = () => {
    setRemoved(true);
    offer('已删除', () => setRemoved(false));
  };
  return removed ? null : <Text onPress={remove}>记录</Text>;
}

function Page() {
  const [open, setOpen] = useState(true);
  return (
    <>
      {open && <Removable />}
      <Text onPress={() => setOpen(false)}>离开</Text>
    </>
  );
}

afterEach(() => jest.useRealTimers());

test('a removal can be taken back as often as it is made, until the page closes', async () => {
  await showPage(<Page />);
  // Repeats the same message, which must show anew after each undo.
  for (const _time of [1, 2, 3]) {
    fireEvent.press(screen.getByText('记录'));
    await pass(100);
    fireEvent.press(screen.getByText('撤销'));
    await pass(400);
  }
  fireEvent.press(screen.getByText('记录'));
  await pass(100);
  expect(screen.getByText('撤销')).toBeOnTheScreen();
  // Unmounts the component that made the offer, which is what must close it.
  fireEvent.press(screen.getByText('离开'));
  await pass(400);
  expect(screen.queryByText('撤销')).toBeNull();
});
