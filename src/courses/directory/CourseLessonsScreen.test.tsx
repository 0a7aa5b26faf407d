import { render, screen } from '@testing-library/react-native';
import { Phone, pass } from '../../design/testing';
import { CourseLessonsScreen } from './CourseLessonsScreen';

const NO_ROWS = {
  coverImage: undefined,
  categoryName: '在饭馆',
  refreshing: false,
  fetching: false,
  list: [],
  completedCount: 1,
  progressPercent: 33.3,
  pagesLoading: false,
  feedback: null,
};

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['without lessons says so', null, 2],
  ['that could not be read claims nothing about its lessons', new Error('Refused.'), 0],
])('a course %s', async (_, readError, claims) => {
  render(
    <Phone>
      <CourseLessonsScreen view={{ ...NO_ROWS, readError }} onAction={jest.fn()} />
    </Phone>,
  );
  await pass(0);
  expect(screen.queryAllByText(/^(共 0 个课时|本课程课时正在准备中)$/)).toHaveLength(claims);
});
