// Has a browser ready for the journeys while the other checks run.
import { chromiumPath } from './chromium';

chromiumPath();
