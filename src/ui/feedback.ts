// Everything that tells about state, progress and outcome, and the overlays.
export { Snackbar } from '../design/feedback/Snackbar';
export { ToastHost } from '../design/feedback/ToastHost';
export { toast } from '../design/feedback/toast';
export { useFeedback } from '../design/feedback/useFeedback';
export { useFeedbackObstruction } from '../design/feedback/useFeedbackInsets';
export { useModalFeedback } from '../design/feedback/useModalFeedback';
export { useOperationFeedback } from '../design/feedback/useOperationFeedback';
export { ActionSheet } from './overlays/ActionSheet';
export { BottomSheet } from './overlays/BottomSheet';
export { ConfirmDialog } from './overlays/ConfirmDialog';
export { FormSheet } from './overlays/FormSheet';
export { MultiChoiceSheet } from './overlays/MultiChoiceSheet';
export { SingleChoiceSheet } from './overlays/SingleChoiceSheet';
export { ConfigErrorScreen } from './states/ConfigErrorScreen';
export { ContentSkeleton } from './states/ContentSkeleton';
export { FeedbackBanner, InlineFeedback } from './states/InlineFeedback';
export { ProgressIndicator } from './states/ProgressIndicator';
