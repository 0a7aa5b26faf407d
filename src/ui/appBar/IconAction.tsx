import { AppPressable, type AppPressableProps } from '../pressable/AppPressable';
import { TOP_APP_BAR_ACTION_STYLE } from './appBarLayout';

interface IconActionProps extends Omit<AppPressableProps, 'style'> {
  /** What a screen reader says. */
  label: string;
}

/** The round target of an icon, in a top bar or at the head of a panel. */
export function IconAction({ label, ...press }: IconActionProps) {
  return (
    <AppPressable
      role="button"
      aria-label={label}
      {...press}
      style={[TOP_APP_BAR_ACTION_STYLE, press.disabled && { opacity: 0.38 }]}
    />
  );
}
