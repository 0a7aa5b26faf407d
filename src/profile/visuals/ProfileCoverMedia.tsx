import type { ReactNode } from 'react';
import { socialImageUrl } from '../../core/images/socialImages';
import { ProtectedMedia } from '../../discovery/posts/ProtectedMedia';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { useSocialText } from '../../social/kit/useSocialText';
import { ProfileHomeGradient } from './ProfileHomeGradient';

interface ProfileCoverMediaProps {
  readonly cover: SocialProfileRecord['cover'];
  readonly fallback?: ReactNode;
}

/** The cover of a profile, filling its parent. */
export function ProfileCoverMedia({ cover, fallback }: ProfileCoverMediaProps) {
  const t = useSocialText();
  const path = socialImageUrl(cover, 'feed');
  if (!path) return fallback ?? <ProfileHomeGradient kind="cover" />;
  return <ProtectedMedia path={path} priority="critical" label={t('主页封面', 'ຮູບໜ້າປົກໂປຣໄຟລ໌')} />;
}
