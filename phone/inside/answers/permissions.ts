import type { PermissionName } from '../../device';
import { inFront } from '../events';
import { device } from '../outside';

/** Android stops asking after two refusals. */
const MOST_REFUSALS = 2;

export function permission(name: PermissionName, more: object = {}) {
  const { status, denials } = device.permissions[name];
  const canAskAgain = status !== 'denied' || denials < MOST_REFUSALS;
  return { expires: 'never', status, granted: status === 'granted', canAskAgain, ...more };
}

/** Puts the question before the person, unless it is settled. */
export async function askPermission(
  name: PermissionName,
  more: object = {},
  isSettled = device.permissions[name].status === 'granted',
) {
  const standing = device.permissions[name];
  if (isSettled || standing.denials >= MOST_REFUSALS) return permission(name, more);
  return inFront(() => {
    standing.status = standing.answer;
    if (standing.answer === 'denied') standing.denials += 1;
    return permission(name, more);
  });
}
