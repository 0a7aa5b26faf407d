import { AppText, type AppTextProps } from '../../design/typography/AppText';

/** Tells about the samples around it, in the quieter colour. */
export function Note(props: AppTextProps) {
  return <AppText m3Role="bodyMedium" colorVariant="secondary" {...props} />;
}
