import type { Screens } from '../navigation/routes/screenLoader';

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
  AnnouncementList: () =>
    (
      require('./announcements/AnnouncementListScreen') as typeof import('./announcements/AnnouncementListScreen')
    ).AnnouncementListScreen,
  AnnouncementDetail: () =>
    (
      require('./announcements/AnnouncementDetailScreen') as typeof import('./announcements/AnnouncementDetailScreen')
    ).AnnouncementDetailScreen,
  AppealHelp: () =>
    (
      require('./appeals/center/AppealHelpScreen') as typeof import('./appeals/center/AppealHelpScreen')
    ).AppealHelpScreen,
  AppealCenter: () =>
    (
      require('./appeals/center/AppealCenterScreen') as typeof import('./appeals/center/AppealCenterScreen')
    ).AppealCenterScreen,
  AppealDecision: () =>
    (
      require('./appeals/center/AppealDecisionScreen') as typeof import('./appeals/center/AppealDecisionScreen')
    ).AppealDecisionScreen,
  AppealSubmit: () =>
    (
      require('./appeals/forms/AppealSubmitScreen') as typeof import('./appeals/forms/AppealSubmitScreen')
    ).AppealSubmitScreen,
  AppealDetail: () =>
    (
      require('./appeals/case/AppealDetailScreen') as typeof import('./appeals/case/AppealDetailScreen')
    ).AppealDetailScreen,
  AppealSupplement: () =>
    (
      require('./appeals/forms/AppealSupplementScreen') as typeof import('./appeals/forms/AppealSupplementScreen')
    ).AppealSupplementScreen,
  AppealEvidence: () =>
    (
      require('./appeals/case/AppealEvidenceScreen') as typeof import('./appeals/case/AppealEvidenceScreen')
    ).AppealEvidenceScreen,
};
