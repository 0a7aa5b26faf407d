import './src/platform/scriptEngine';
import { registerRootComponent } from 'expo';
import { loadBrowserFonts } from './src/platform/fonts';
import { drawListsOnTime } from './src/platform/listDrawing';
import { reportScrollPhases } from './src/platform/scrollPhases';
import { compileStylesOnUse } from './src/platform/styleSheets';
import { App } from './src/shell/root/App';

compileStylesOnUse();
loadBrowserFonts();
reportScrollPhases();
drawListsOnTime();
registerRootComponent(App);
