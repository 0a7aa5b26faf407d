// What the gate says and offers for each state of the shared location.
import type { TextPair } from '../../core/i18n/useText';
import type { LocationIssue, LocationSnapshot } from '../../social/location/locationSnapshot';

export type GateTarget = 'partner' | 'dates';

const INVITATIONS: Readonly<Record<GateTarget, { title: TextPair; description: TextPair }>> = {
  partner: {
    title: ['开启定位，认识语伴', 'ເປີດຕຳແໜ່ງເພື່ອຮູ້ຈັກເພື່ອນພາສາ'],
    description: ['用于地区筛选和大致距离。', 'ໃຊ້ກັ່ນຕອງພື້ນທີ່ ແລະ ໄລຍະທາງ.'],
  },
  dates: {
    title: ['开启定位，浏览邀约', 'ເປີດຕຳແໜ່ງເພື່ອເບິ່ງນັດພົບ'],
    description: ['用于距离筛选和最近排序。', 'ໃຊ້ກັ່ນຕອງໄລຍະທາງ ແລະ ລຽງຕາມໃກ້ສຸດ.'],
  },
};

const OUTDATED: TextPair = ['位置需要更新', 'ຕ້ອງອັບເດດຕຳແໜ່ງ'];

export interface GateView {
  /** False while nothing is known yet: the preview shows without a question then. */
  readonly asks: boolean;
  readonly title: TextPair;
  readonly description: TextPair;
  /** Null while nothing that the person can do would help. */
  readonly primary: TextPair | null;
  /** The system no longer asks for the permission. */
  readonly inSettings: boolean;
  readonly disabled: boolean;
}

/** Access may still come without the person's doing. */
export const isLocating = ({ busy, ready, issue }: LocationSnapshot): boolean =>
  busy || (!ready && issue === null);

export function gateView(snapshot: LocationSnapshot, target: GateTarget): GateView {
  const { issue, issueFromUser, ready, state } = snapshot;
  const hasIssueBut = (...others: LocationIssue[]) => issue !== null && !others.includes(issue);
  const inSettings = issue === 'permission' && !snapshot.canAskAgain;
  const working = isLocating(snapshot);
  const needsUpdate = snapshot.permissionGranted && state?.enabled && issue !== 'authorization';
  const recoversAlone =
    !issueFromUser && hasIssueBut('permission', 'pending-disable', 'eligibility');

  function primary(): TextPair | null {
    if ((recoversAlone && !needsUpdate) || issue === 'eligibility') return null;
    if (working) return ['正在获取定位…', 'ກຳລັງຮັບຕຳແໜ່ງ…'];
    if (inSettings) return ['前往系统设置', 'ໄປການຕັ້ງຄ່າລະບົບ'];
    if (issueFromUser && hasIssueBut('permission', 'authorization')) {
      return ['再次获取定位', 'ຮັບຕຳແໜ່ງອີກຄັ້ງ'];
    }
    if (needsUpdate) return ['获取当前位置', 'ຮັບຕຳແໜ່ງປັດຈຸບັນ'];
    return ['允许定位并继续', 'ອະນຸຍາດຕຳແໜ່ງແລະດຳເນີນຕໍ່'];
  }

  return {
    asks: !snapshot.permissionChecking && !(working && state === null),
    title: needsUpdate ? OUTDATED : INVITATIONS[target].title,
    description: INVITATIONS[target].description,
    primary: primary(),
    inSettings,
    disabled: working || !ready || issue === 'pending-disable',
  };
}
