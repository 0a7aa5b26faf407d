/*
 * Prepares the partner tab in the order in which its reads depend on each other: permission and
 * eligibility first, then the settings that form the deck's key, then one page of the deck, and
 * last the profile, relationship and photo of the first candidate on it. A failed precondition
 * throws through `skip` and ends the recipe, while a missing page is noted as a gap.
 */
import { warmRemaining } from '../../../core/query/preloadLeases';
import { queryByKey } from '../../../core/query/queryByKey';
import type { DiscoveryPage } from '../../../social/api/discoveryRecords';
import { primaryPhoto } from '../../../social/api/items';
import { socialApi } from '../../../social/api/socialApi';
import { discoveryRequest } from '../../../social/queries/discoveryRequests';
import { nextSocialCursor, socialKey } from '../../../social/queries/socialKeys';
import type { PreloadTask } from '../task/PreloadTask';
import type { PagedList } from '../task/queryReads';
import type { PreloadContext } from './PreloadContext';
import { readFeature, requireFeature, requireLocation, SOCIAL_WARM_MS, socialSteps } from './steps';

/** The card on top of the deck or, with `secondary`, the one that its second page begins with. */
export async function preparePartner(
  task: PreloadTask,
  context: PreloadContext,
  secondary = false,
): Promise<void> {
  const social = socialSteps(task, context);
  requireLocation(task, context);
  await requireFeature(task, 'discoverySingle');
  // A missing profile or eligibility counts as ineligible too, since only an explicit `true`
  // passes.
  if ((await social.ownProfile())?.eligibility?.discover !== true) {
    if (!task.inspectOnly) task.record('ineligible');
    task.skip('profile-ineligible');
  }
  const settings = await social.read(['partner-settings'], socialApi.partnerSettings);
  // The permission can change during any of the awaits above, so it is asked again before the deck
  // is read, and once more after it.
  requireLocation(task, context);

  // The settings are part of the key: changed settings lead to another deck and never reuse this
  // one.
  const key = socialKey(context.account, 'discovery', 'single', settings);
  const deck: PagedList<DiscoveryPage> = {
    key,
    read: (cursor, signal) =>
      discoveryRequest(task.client, key, 'single', undefined, cursor, signal),
    next: nextSocialCursor,
    warmMs: SOCIAL_WARM_MS,
  };
  // The second page continues from the first one's cursor, so it is of use only while the first is
  // still warm.
  if (secondary) {
    const query = queryByKey(task.client, key);
    if (!query || warmRemaining(query) === 0) task.skip('first-candidate-expired');
  }
  const page = await task.page(deck, secondary, secondary ? 1 : 0);
  requireLocation(task, context);
  if (!page) return task.partial('missing-candidate-page');
  // An empty page is a valid answer: the recipe ends here without noting a gap.
  const id = page.items[0]?.id;
  if (!id) return;

  const profile = await social.read(['profile', id], (signal) => socialApi.profile(id, signal));
  await social.relationship(profile.id);
  // The card's greeting button asks for it.
  await readFeature(task, 'chat');
  await social.image(primaryPhoto(profile), 'feed', profile.version);
}
