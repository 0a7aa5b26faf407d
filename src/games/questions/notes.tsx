import { AText, type ATextProps } from '../kit/AText';
import { useCoursePalette } from '../kit/look';

export function Hint(props: ATextProps) {
  return <AText size={13} weight="500" color={useCoursePalette().pathLabel} {...props} />;
}

export function Alert(props: ATextProps) {
  const { onError } = useCoursePalette();
  return <AText accessibilityRole="alert" size={14} weight="600" color={onError} {...props} />;
}

/** Draws nothing without a text. */
export function Pronunciation(props: ATextProps) {
  const { muted } = useCoursePalette();
  return props.children ? <AText center size={10} weight="600" color={muted} {...props} /> : null;
}
