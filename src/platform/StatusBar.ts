/** Chooses dark or light content for the system's bar at the top. */
export { StatusBar } from 'expo-status-bar';
