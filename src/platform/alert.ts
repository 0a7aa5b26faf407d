import { Alert } from 'react-native';

/** The system's own alert, for moments when the app's dialogs may not be there. */
export const showAlert = (title: string, message?: string): void => Alert.alert(title, message);
