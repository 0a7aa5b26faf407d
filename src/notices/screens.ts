/*
 * Maps the route names of the notices area to functions that return their screen components. The
 * components are imported at the top, so calling a function hands over a component that is already
 * loaded and fetches nothing.
 */
import type { Screens } from '../navigation/routes/screenLoader';
import { AnnouncementDetailScreen } from './announcements/AnnouncementDetailScreen';
import { AnnouncementListScreen } from './announcements/AnnouncementListScreen';
import { AppealDetailScreen } from './appeals/case/AppealDetailScreen';
import { AppealEvidenceScreen } from './appeals/case/AppealEvidenceScreen';
import { AppealCenterScreen } from './appeals/center/AppealCenterScreen';
import { AppealDecisionScreen } from './appeals/center/AppealDecisionScreen';
import { AppealHelpScreen } from './appeals/center/AppealHelpScreen';
import { AppealSubmitScreen } from './appeals/forms/AppealSubmitScreen';
import { AppealSupplementScreen } from './appeals/forms/AppealSupplementScreen';

/**
 * The route names stand in the type as well as in the object, so adding, renaming or removing a
 * screen means changing both, along with the import.
 */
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
  AnnouncementList: () => AnnouncementListScreen,
  AnnouncementDetail: () => AnnouncementDetailScreen,
  AppealHelp: () => AppealHelpScreen,
  AppealCenter: () => AppealCenterScreen,
  AppealDecision: () => AppealDecisionScreen,
  AppealSubmit: () => AppealSubmitScreen,
  AppealDetail: () => AppealDetailScreen,
  AppealSupplement: () => AppealSupplementScreen,
  AppealEvidence: () => AppealEvidenceScreen,
};
