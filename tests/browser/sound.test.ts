import { expect, it } from 'vitest';
import { createNotes } from '../../tools/sound/createNotes';
import { effectScores } from '../../tools/sound/effectScores';
import { encodeFlac } from '../../tools/sound/encodeFlac';
import { mixNotes } from '../../tools/sound/mixNotes';
import { musicScores } from '../../tools/sound/musicScores';
import { connectToBrowser } from './visit';

const RATE = 16_000;

it('decodes generated sound files to their original samples', async () => {
  const browser = await connectToBrowser();
  const page = await browser.newPage();
  for (const score of [effectScores['1dianjianniu']!, musicScores.denglu!]) {
    const samples = mixNotes(createNotes(score).notes, { rate: RATE, level: -20 });
    const files = [encodeFlac(samples, RATE), new Uint8Array(samples.buffer, 0, samples.byteLength)];
    const farthest = await page.evaluate(
      async ([file = '', mixed = '']) => {
        const bytes = (text: string): ArrayBuffer => Uint8Array.from(atob(text), (sign) => sign.charCodeAt(0)).buffer;
        const heard = await new OfflineAudioContext(1, 1, 16_000).decodeAudioData(bytes(file));
        const played = heard.getChannelData(0);
        const meant = new Float32Array(bytes(mixed));
        return meant.length === played.length
          ? meant.reduce((most, value, i) => Math.max(most, Math.abs(value - played[i]!)), 0)
          : Number.POSITIVE_INFINITY;
      },
      files.map((file) => Buffer.from(file).toString('base64')),
    );
    expect(farthest).toBeLessThan(0.002);
  }
  await browser.close();
});
