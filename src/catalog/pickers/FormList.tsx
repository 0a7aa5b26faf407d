import type { ReactNode } from 'react';
import { AppList } from '../../ui/lists/AppList';
import { EdgeToEdge } from '../common/EdgeToEdge';

/** Rows whose texts begin in line with the content around the list. */
export function FormList({ children }: { readonly children?: ReactNode }) {
  return (
    <EdgeToEdge>
      <AppList>{children}</AppList>
    </EdgeToEdge>
  );
}
