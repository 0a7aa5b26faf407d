interface StatusBarProps {
  style?: 'auto' | 'dark' | 'light';
  hidden?: boolean;
}

/** A browser tab has no status bar. */
export const StatusBar = (_props: StatusBarProps) => null;
