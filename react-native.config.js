// Facebook's SDK throws at start without an app id, so a build without one leaves it out.
const hasFacebook = Boolean(process.env.EXPO_PUBLIC_FACEBOOK_APP_ID?.trim());

module.exports = {
  dependencies: hasFacebook ? {} : { 'react-native-fbsdk-next': { platforms: { android: null } } },
};
