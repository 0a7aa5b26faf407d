import type { TabTarget } from '../../../navigation/readiness/tabReadiness';
import type { PreloadTask } from '../task/PreloadTask';
import { prepareChats } from './chats';
import { prepareCommunity } from './community';
import { prepareDates } from './dates';
import { prepareLearning } from './learning';
import type { PreloadContext } from './PreloadContext';
import { preparePartner } from './partner';
import { prepareProfile } from './profile';

type Recipe = (task: PreloadTask, context: PreloadContext, secondary?: boolean) => Promise<void>;

const RECIPES: Readonly<Record<TabTarget, Recipe>> = {
  partner: preparePartner,
  dates: prepareDates,
  chats: prepareChats,
  community: prepareCommunity,
  learning: prepareLearning,
  profile: prepareProfile,
};

/** Reads what the first screen of the task's tab shows, under the keys that its page reads. */
export const preloadTarget: Recipe = (task, context, secondary) =>
  RECIPES[task.target](task, context, secondary);

/** Leaves in a read-only task what the caches hold for its tab, and what they lack. */
export async function inspectTarget(task: PreloadTask, context: PreloadContext): Promise<void> {
  if (!task.inspectOnly) throw new Error('Inspection requires a read-only task');
  try {
    await preloadTarget(task, context);
  } catch (failure) {
    task.partial(failure instanceof Error ? failure.message : 'manifest-unavailable');
  }
}
