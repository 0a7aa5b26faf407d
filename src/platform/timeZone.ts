/** The name of the device's time zone, such as "Asia/Vientiane"; "UTC" when it tells none. */
export const timeZoneName = (): string => Intl.DateTimeFormat().resolvedOptions().timeZone || 'UTC';
