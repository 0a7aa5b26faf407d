import { notBuilt, type Screens } from '../navigation/routes/screenLoader';

export const noticesScreens: Screens<
  | 'AnnouncementList'
  | 'AnnouncementDetail'
  | 'AppealHelp'
  | 'AppealCenter'
  | 'AppealDecision'
  | 'AppealSubmit'
  | 'AppealDetail'
  | 'AppealSupplement'
  | 'AppealEvidence'
> = {
  AnnouncementList: notBuilt('AnnouncementList'),
  AnnouncementDetail: notBuilt('AnnouncementDetail'),
  AppealHelp: notBuilt('AppealHelp'),
  AppealCenter: notBuilt('AppealCenter'),
  AppealDecision: notBuilt('AppealDecision'),
  AppealSubmit: notBuilt('AppealSubmit'),
  AppealDetail: notBuilt('AppealDetail'),
  AppealSupplement: notBuilt('AppealSupplement'),
  AppealEvidence: notBuilt('AppealEvidence'),
};
