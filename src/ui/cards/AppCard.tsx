import { CardFrame, type CardFrameProps } from './CardFrame';

type AppCardProps = Omit<CardFrameProps, 'interactive'>;

/** Content on a surface of its own; one touch target when it has a press handler. */
export function AppCard(props: AppCardProps) {
  return <CardFrame {...props} interactive={props.onPress !== undefined} />;
}

export function AppPressableCard(props: AppCardProps) {
  return <CardFrame {...props} interactive />;
}

interface AppSelectableCardProps extends Omit<AppCardProps, 'onPress' | 'selected'> {
  selected: boolean;
  onSelect: () => void;
}

export function AppSelectableCard({ onSelect, ...props }: AppSelectableCardProps) {
  return <CardFrame {...props} interactive onPress={onSelect} />;
}
