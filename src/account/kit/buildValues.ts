// Each variable is written out in full, since only literal accesses are compiled into the app.
const text = (value: string | undefined): string => value?.trim() ?? '';

/** Where people write when the app can't help them. */
export const supportEmail =
  text(process.env.EXPO_PUBLIC_SUPPORT_EMAIL) || 'support@quorvelin.example';

export const googleClientId = text(process.env.EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID);

export const facebookApp = {
  id: text(process.env.EXPO_PUBLIC_FACEBOOK_APP_ID),
  clientToken: text(process.env.EXPO_PUBLIC_FACEBOOK_CLIENT_TOKEN),
  name: text(process.env.EXPO_PUBLIC_FACEBOOK_DISPLAY_NAME),
};
