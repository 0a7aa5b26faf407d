import './src/platform/scriptEngine';
import { registerRootComponent } from 'expo';
import { loadBrowserFonts } from './src/platform/fonts';
import { App } from './src/shell/root/App';

loadBrowserFonts();
registerRootComponent(App);
