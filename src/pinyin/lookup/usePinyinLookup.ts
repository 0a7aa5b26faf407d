import { useState } from 'react';
import { useWatch } from 'react-hook-form';
import { useInfiniteQuery } from '../../core/query';
import { getPinyin, type PinyinGroup } from '../../learning/content/pinyinLookupApi';
import { scoped } from '../../learning/data/learningScope';
import { useLearningScope } from '../../learning/data/useLearningScope';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { useAppForm } from '../../ui/fields/useAppForm';

/** Group, text and pages outlive a closing of the look-up. */
export function usePinyinLookup(enabled: boolean) {
  const { account, generation } = useAccountScope();
  const scope = useLearningScope();
  const [group, setGroup] = useState<PinyinGroup>('initial');
  const { control } = useAppForm({ defaultValues: { q: '' } });
  const q = useWatch({ control, name: 'q' });
  const pages = useInfiniteQuery({
    queryKey: ['pinyin-lookup', account ?? 'guest', generation, group, q],
    queryFn: ({ pageParam }) => scoped(scope, () => getPinyin(group, q, pageParam)),
    initialPageParam: null as string | null,
    getNextPageParam: ({ nextCursor }) => nextCursor,
    enabled,
    retry: false,
  });
  const items = pages.data?.pages.flatMap((page) => page.items) ?? [];
  return { group, setGroup, control, pages, items };
}

export type PinyinLookup = ReturnType<typeof usePinyinLookup>;
