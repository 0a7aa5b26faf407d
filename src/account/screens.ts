import type { Screens } from '../navigation/routes/screenLoader';

const login = () =>
  (require('./login/LoginScreen') as typeof import('./login/LoginScreen')).LoginScreen;

export const accountScreens: Screens<
  | 'Login'
  | 'Auth'
  | 'Register'
  | 'PasswordReset'
  | 'AccountSecurity'
  | 'LoginMethods'
  | 'AccountNumber'
  | 'AccountNumberVerification'
  | 'AccountCredential'
  | 'AccountDevices'
  | 'Settings'
  | 'Theme'
  | 'LanguageSetting'
  | 'LanguageSelect'
> = {
  Login: login,
  Auth: login,
  Register: () =>
    (require('./registration/RegisterScreen') as typeof import('./registration/RegisterScreen'))
      .RegisterScreen,
  PasswordReset: () =>
    (
      require('./passwordReset/PasswordResetScreen') as typeof import('./passwordReset/PasswordResetScreen')
    ).PasswordResetScreen,
  AccountSecurity: () =>
    (
      require('./security/AccountSecurityScreen') as typeof import('./security/AccountSecurityScreen')
    ).AccountSecurityScreen,
  LoginMethods: () =>
    (require('./security/LoginMethodsScreen') as typeof import('./security/LoginMethodsScreen'))
      .LoginMethodsScreen,
  AccountNumber: () =>
    (require('./number/AccountNumberScreen') as typeof import('./number/AccountNumberScreen'))
      .AccountNumberScreen,
  AccountNumberVerification: () =>
    (
      require('./number/AccountNumberVerificationScreen') as typeof import('./number/AccountNumberVerificationScreen')
    ).AccountNumberVerificationScreen,
  AccountCredential: () =>
    (
      require('./credentials/AccountCredentialScreen') as typeof import('./credentials/AccountCredentialScreen')
    ).AccountCredentialScreen,
  AccountDevices: () =>
    (require('./devices/AccountDevicesScreen') as typeof import('./devices/AccountDevicesScreen'))
      .AccountDevicesScreen,
  Settings: () =>
    (
      require('./settings/LearningSettingsScreen') as typeof import('./settings/LearningSettingsScreen')
    ).LearningSettingsScreen,
  Theme: () =>
    (require('./settings/ThemeScreen') as typeof import('./settings/ThemeScreen')).ThemeScreen,
  LanguageSetting: () =>
    (
      require('./settings/LanguageSettingScreen') as typeof import('./settings/LanguageSettingScreen')
    ).LanguageSettingScreen,
  LanguageSelect: () =>
    (
      require('./direction/LanguageSelectScreen') as typeof import('./direction/LanguageSelectScreen')
    ).LanguageSelectScreen,
};
