/*
 * Checks that a press that lands on a thumb becomes a value by its place along the track.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { Phone } from '../../design/testing';
import { AppRangeSlider } from './AppRangeSlider';

test('a thumb is within reach of a finger that explores, and a tap on it is one on the track', () => {
  const onChange = jest.fn();
  // The track starts at x 100 and is 200 wide, so a press at 210 lies at (210 - 100) / 200 = 0.55,
  // which is 55 here.
  jest
    .spyOn(View.prototype, 'measureInWindow')
    .mockImplementation((answer) => answer(100, 0, 200, 48));
  render(<AppRangeSlider value={50} onChange={onChange} minimum={0} maximum={100} label="age" />, {
    wrapper: Phone,
  });
  const thumb = screen.getByRole('adjustable', { name: 'age' });
  fireEvent.press(thumb, { nativeEvent: { pageX: 210 } });
  expect(onChange).toHaveBeenCalledWith(55);
});
