import { ENGINE_SOURCE } from './generated/engineSource';

const POLICY = "default-src 'none'; script-src 'unsafe-inline'; style-src 'unsafe-inline'";

export const paceOf = (slow: boolean) => ({
  strokeAnimationSpeed: slow ? 0.5 : 1,
  delayBetweenStrokes: slow ? 450 : 250,
});

function engine(): string {
  return ENGINE_SOURCE.replace(/<\/(script)/gi, '<\\/$1');
}

/**
 * A page that can load nothing. `logic` finds the engine as `HanziWriter`, the given `options` and
 * the element `host`. It is a text, because the phone's script engine keeps no function's source.
 */
export function strokeDocument(size: number, options: object, logic: string): string {
  return `<!doctype html>
<html><head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width,initial-scale=1,maximum-scale=1">
<meta http-equiv="Content-Security-Policy" content="${POLICY}">
<style>
html, body { margin: 0; background: transparent; overflow: hidden }
#host { width: ${size}px; height: ${size}px; margin: 0 auto }
svg { display: block }
</style>
</head><body><div id="host"></div><script>
${engine()}
const options = ${JSON.stringify(options).replace(/</g, '\\u003c')};
const host = document.getElementById('host');
${logic}
</script></body></html>`;
}
