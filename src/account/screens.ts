import type { Screens } from '../navigation/routes/screenLoader';
import { AccountCredentialScreen } from './credentials/AccountCredentialScreen';
import { AccountDevicesScreen } from './devices/AccountDevicesScreen';
import { LanguageSelectScreen } from './direction/LanguageSelectScreen';
import { LoginScreen } from './login/LoginScreen';
import { AccountNumberScreen } from './number/AccountNumberScreen';
import { AccountNumberVerificationScreen } from './number/AccountNumberVerificationScreen';
import { PasswordResetScreen } from './passwordReset/PasswordResetScreen';
import { RegisterScreen } from './registration/RegisterScreen';
import { AccountSecurityScreen } from './security/AccountSecurityScreen';
import { LoginMethodsScreen } from './security/LoginMethodsScreen';
import { LanguageSettingScreen } from './settings/LanguageSettingScreen';
import { LearningSettingsScreen } from './settings/LearningSettingsScreen';
import { ThemeScreen } from './settings/ThemeScreen';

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
  Login: () => LoginScreen,
  Auth: () => LoginScreen,
  Register: () => RegisterScreen,
  PasswordReset: () => PasswordResetScreen,
  AccountSecurity: () => AccountSecurityScreen,
  LoginMethods: () => LoginMethodsScreen,
  AccountNumber: () => AccountNumberScreen,
  AccountNumberVerification: () => AccountNumberVerificationScreen,
  AccountCredential: () => AccountCredentialScreen,
  AccountDevices: () => AccountDevicesScreen,
  Settings: () => LearningSettingsScreen,
  Theme: () => ThemeScreen,
  LanguageSetting: () => LanguageSettingScreen,
  LanguageSelect: () => LanguageSelectScreen,
};
