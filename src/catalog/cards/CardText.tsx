import type { ReactNode } from 'react';
import { AppText } from '../../ui';
import { Note } from '../common/Note';

interface CardTextProps {
  children: ReactNode;
}

/** The name of what a card is about. */
export function CardTitle({ children }: CardTextProps) {
  return <AppText medium>{children}</AppText>;
}

export function CardNote({ children }: CardTextProps) {
  return <Note m3Role="bodyLarge">{children}</Note>;
}
