/*
 * Runs on a worker thread and turns each message's text into 16-bit samples with eSpeak, posting
 * them back with their rate. One synthesiser, loaded before the first message is handled, serves
 * them all, so voice and rate are set again each time.
 */
import { parentPort } from 'node:worker_threads';
import loadSynthesiser from '@echogarden/espeak-ng-emscripten';
import { pinyin } from 'pinyin-pro';

const VOICES = ['cmn-latn-pinyin+f3', 'cmn-latn-pinyin'];
const WORDS_A_MINUTE = 150;

const speaker = new (await loadSynthesiser()).eSpeakNGWorker();

/** The synthesiser knows one reading of each character; it is told the right ones. */
const readingOf = (text) =>
  text.replace(/\p{Script=Han}+/gu, (characters) => {
    const syllables = pinyin(characters, { toneType: 'num', v: true });
    // The neutral tone comes as 0 and is passed on as 5: `ma0` becomes `ma5`.
    return ` ${syllables.replaceAll('0', '5')} `;
  });

parentPort.on('message', ({ text, voice }) => {
  speaker.set_voice(VOICES[voice]);
  speaker.set_rate(WORDS_A_MINUTE);
  const pieces = [];
  speaker.synthesize(readingOf(text), (piece) => {
    pieces.push(Buffer.from(piece.buffer));
  });
  // Copying the bytes gives a buffer that starts at 0 and holds nothing else; a Buffer may be a
  // view into a larger pool.
  const samples = new Int16Array(new Uint8Array(Buffer.concat(pieces)).buffer);
  parentPort.postMessage({ rate: speaker.get_samplerate(), samples });
});
