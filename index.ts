import './src/platform/scriptEngine';
import { registerRootComponent } from 'expo';
import { loadBrowserFonts } from './src/platform/fonts';
import { drawListsOnTime } from './src/platform/listDrawing';
import { reportScrollPhases } from './src/platform/scrollPhases';
import { App } from './src/shell/root/App';

loadBrowserFonts();
reportScrollPhases();
drawListsOnTime();
registerRootComponent(App);
