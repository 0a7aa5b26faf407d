/*
 * Opens the target of an advertisement, either as an https link or as a push to a known route, and
 * turns anything else into a rejected promise.
 */
import type { RootNavigation } from '../../../navigation/entries/useSocialNavigation';
import type { AdvertisingTarget } from '../advertisingApi';

type AdvertisingNavigator = Pick<RootNavigation, 'push'> & {
  getState(): { readonly routeNames: readonly string[] };
};

const LOWER_CASE_UUID = /^[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}$/;

/** Resolves once the target is open; rejects whatever a campaign has no business opening. */
export async function openAdvertisingTarget(
  target: AdvertisingTarget,
  navigator: AdvertisingNavigator,
  openHttps: (url: string) => Promise<void>,
): Promise<void> {
  if (target.type === 'external') {
    // An address that can't be parsed throws here, which rejects the promise as well.
    const { protocol, username, password } = new URL(target.url);
    if (protocol !== 'https:' || username || password) throw new Error('Invalid advertising URL');
    return openHttps(target.url);
  }
  if (!LOWER_CASE_UUID.test(target.id)) throw new Error('Invalid advertising target');
  // React Navigation does not throw on a push to an unknown route, so the names are checked first;
  // otherwise a failed opening would pass for a success.
  const { routeNames } = navigator.getState();
  if (target.type === 'course' && routeNames.includes('CourseStructure')) {
    navigator.push('CourseStructure', { courseId: target.id, origin: 'advertising' });
  } else if (target.type === 'announcement' && routeNames.includes('AnnouncementDetail')) {
    navigator.push('AnnouncementDetail', { announcementId: target.id, origin: 'advertising' });
  } else {
    throw new Error('Advertising destination unavailable');
  }
}
