/*
 * Checks that ProtectedMedia replaces a failed picture with its failure text and shows the picture
 * again once the network returns.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { networkState } from '../../core/network/networkState';
import { renderSocial } from '../../social/testing';
import { ProtectedMedia } from './ProtectedMedia';

test('a picture that was cut off comes back with the network', async () => {
  renderSocial(() => (
    <ProtectedMedia path="/api/v1/social/public-images/face-noy.feed" label="照片" />
  ));
  const picture = await screen.findByLabelText('照片');
  // Going offline first leaves the return of the connection as the only change after the failure.
  act(() => networkState.update({ connectivity: 'offline' }));
  fireEvent(picture, 'error', { nativeEvent: {} });
  await screen.findByText('图片暂不可见');
  act(() => networkState.update({ connectivity: 'online' }));
  await screen.findByLabelText('照片');
});
