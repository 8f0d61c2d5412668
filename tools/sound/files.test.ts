import { expect, it } from 'vitest';
import { readText } from '../lib/files';
import { sourcePaths } from '../resources/named';
import { soundFiles } from './files';

const ENDINGS: Readonly<Record<string, string>> = { Sound: 'ogg', Music: 'mp3' };

it('creates a file for every sound effect and music track that the code plays', async () => {
  const code = sourcePaths().map(readText).join('\n');
  const wanted = [...code.matchAll(/play(Sound|Music)\(\s*'(\w+)'/g)].map(
    ([, kind = '', name]) => `sound/${name}.${ENDINGS[kind]}`,
  );
  const files = await soundFiles();
  expect(wanted).not.toEqual([]);
  expect(wanted.filter((path) => !files.has(path))).toEqual([]);
});

it('keeps the pause at the end of the background sounds of shops', async () => {
  const flac = await (await soundFiles()).get('sound/shop1.ogg')!();
  const format = Buffer.from(flac).readBigUInt64BE(18);
  const [rate, samples] = [Number(format >> 44n), Number(format & 0xf_ffff_ffffn)];
  expect(samples / rate).toBe(9);
});
