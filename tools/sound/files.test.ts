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
