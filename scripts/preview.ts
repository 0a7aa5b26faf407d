// Bundles one component for the browser in a few seconds and takes a picture of it.
import { parseArgs } from 'node:util';
import { chromium } from '@playwright/test';
import { chromiumPath } from './chromium';
import { serveComponent } from './componentPage';

const HELP = `preview <component.tsx> --out <picture.png>
  --width 360 --height 740   size of the window
  --full                     the whole page instead of the window
  --click <text>             press what has this text; may be repeated, in order
  --press <key>              press a key after the clicks
  --wait 300                 milliseconds before the picture
  --define NAME=value        a build value, read as process.env.NAME; may be repeated
  --serve                    no picture: the page stays up for a browser until Ctrl+C
The file exports a React component as default. Examples: scripts/previews, all in Index.tsx.`;

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    out: { type: 'string', default: 'preview.png' },
    width: { type: 'string', default: '360' },
    height: { type: 'string', default: '740' },
    full: { type: 'boolean', default: false },
    click: { type: 'string', multiple: true, default: [] },
    press: { type: 'string' },
    wait: { type: 'string', default: '300' },
    define: { type: 'string', multiple: true, default: [] },
    serve: { type: 'boolean', default: false },
    help: { type: 'boolean', default: false },
  },
});
const [file] = positionals;
// Asking for help ends with 0, while a missing component prints the same text and ends with 2.
// Past this point file is a string.
if (values.help || !file) {
  console.log(HELP);
  process.exit(values.help ? 0 : 2);
}

async function main(component: string) {
  // Splits at the first '=' only: 'A=b=c' gives ['A', 'b=c', ''], and the slice drops the empty
  // rest.
  const buildValues = values.define.map((pair) => pair.split(/=(.*)/s).slice(0, 2));
  const page = await serveComponent(component, Object.fromEntries(buildValues));
  // The page is left open on purpose here: the listening server keeps the process running after
  // main returns. No browser is looked for or installed on this path.
  if (values.serve) {
    console.log(page.url);
    return;
  }
  const browser = await chromium.launch({ executablePath: chromiumPath() });
  try {
    const tab = await browser.newPage({
      viewport: { width: Number(values.width), height: Number(values.height) },
      deviceScaleFactor: 2,
      hasTouch: true,
    });
    // Both listeners are attached before goto, so that messages from the first render are caught
    // as well.
    tab.on('console', (message) => {
      // The development client asks for its live-reload sockets, which nobody serves here.
      if (/WebSocket|Failed to load resource/.test(message.text())) return;
      if (message.type() === 'error' || message.type() === 'warning')
        console.log(`${message.type()}: ${message.text()}`);
    });
    tab.on('pageerror', (error) => console.log(`page error: ${error.stack ?? error.message}`));
    await tab.goto(page.url);
    // The clicks run one after another, as each may reveal what the next one needs. A text counts
    // if it is either the visible text or the label, exactly and in full; the first match is
    // pressed. If nothing can be clicked within five seconds, the error leaves through finally and
    // no picture is taken.
    for (const text of values.click) {
      await tab
        .getByText(text, { exact: true })
        .or(tab.getByLabel(text, { exact: true }))
        .first()
        .click({ timeout: 5000 });
      // Gives the page time to react to this click before the next one.
      await tab.waitForTimeout(350);
    }
    if (values.press) await tab.keyboard.press(values.press);
    // Applies without any click too, and comes after the key press so that its effect can settle
    // before the picture.
    await tab.waitForTimeout(Number(values.wait));
    await tab.screenshot({ path: values.out, fullPage: values.full });
    console.log(values.out);
  } finally {
    // Runs after a failed click too; an open browser or server would otherwise keep the process
    // from ending.
    await browser.close();
    page.close();
  }
}

void main(file);
