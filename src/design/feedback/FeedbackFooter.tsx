import { View, type ViewProps } from 'react-native';
import { useFeedbackObstruction } from './useFeedbackInsets';

/** A plain view at the bottom of a screen that passing messages keep clear of. */
export function FeedbackFooter({ onLayout, ...props }: ViewProps) {
  const obstruction = useFeedbackObstruction();
  return (
    <View
      {...props}
      ref={obstruction.ref}
      onLayout={(event) => {
        obstruction.onLayout();
        onLayout?.(event);
      }}
    />
  );
}
