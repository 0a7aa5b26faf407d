import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { ToastHost } from '../../design/feedback/ToastHost';
import { Phone, pass } from '../../design/testing';

/** Shows a page on a phone that speaks Chinese. Time stands still until it is passed. */
export async function showPage(page: ReactElement): Promise<void> {
  jest.useFakeTimers();
  feedbackStore.setForeground(true);
  render(
    <Phone>
      {page}
      <ToastHost />
    </Phone>,
  );
  await pass(0);
}

/** Something of the page, also while an overlay lies over it. */
export const shown = (id: string) => screen.getByTestId(id, { includeHiddenElements: true });

export const press = (id: string) => fireEvent.press(shown(id));
