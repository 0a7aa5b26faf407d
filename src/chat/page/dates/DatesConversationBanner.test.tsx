import { act, render } from '@testing-library/react-native';
import { FeedbackRouteContext } from '../../../design/feedback/feedbackContexts';
import { feedbackStore } from '../../../design/feedback/feedbackStore';
import { Phone } from '../../../design/testing';
import { DatesConversationBanner } from './DatesConversationBanner';

const preview = { title: '咖啡', startAt: 0, timeZone: 'Asia/Vientiane', venue: '占芭咖啡馆' };
const accepted = expect.stringContaining('对方已接受');

const at = (route: string) => act(() => feedbackStore.setRoute(route));
const message = () => feedbackStore.getSnapshot().active?.message;

test('who is accepted while chatting is told so once, and not after the acceptance', () => {
  const banner = (applicationStatus?: string) => (
    <Phone>
      <FeedbackRouteContext.Provider value={{ key: 'chat', name: 'chat' }}>
        <DatesConversationBanner
          {...{ preview, applicationStatus }}
          viewerIsHost={false}
          readOnly={false}
        />
      </FeedbackRouteContext.Provider>
    </Phone>
  );
  at('chat');
  const { rerender, unmount } = render(banner());
  rerender(banner('applied'));
  at('detail');
  rerender(banner('accepted'));
  expect(message()).toBeUndefined();
  at('chat');
  expect(message()).toEqual(accepted);
  at('detail');
  at('chat');
  expect(message()).toBeUndefined();

  rerender(banner('applied'));
  rerender(banner('accepted'));
  expect(message()).toEqual(accepted);
  rerender(banner('confirm_expired'));
  expect(message()).toBeUndefined();

  unmount();
  render(banner('accepted'));
  expect(message()).toBeUndefined();
});
