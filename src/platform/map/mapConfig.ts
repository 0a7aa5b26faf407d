/** Without its key the provider's map ends the app, so none may be made. */
export const googleMapsConfigured: { readonly android: boolean } = {
  android: Boolean(process.env.EXPO_PUBLIC_GOOGLE_MAPS_API_KEY?.trim()),
};
