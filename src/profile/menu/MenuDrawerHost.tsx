import type { ReactNode } from 'react';

interface MenuDrawerHostProps {
  readonly children?: ReactNode;
  /** Drawn above the page: the place of a menu. */
  readonly overlay?: ReactNode;
  /** The side that the menu comes from. */
  readonly side?: 'left' | 'right';
}

/** A page together with the side menu that belongs to it. */
export function MenuDrawerHost({ children, overlay }: MenuDrawerHostProps) {
  return (
    <>
      {children}
      {overlay}
    </>
  );
}
