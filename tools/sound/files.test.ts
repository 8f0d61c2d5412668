import { expect, it } from 'vitest';
import { namedFiles } from '../resources/pictures';
import { soundFiles } from './files';

it('has a sound for every name that code plays', async () => {
  const effects = await namedFiles(/playSound\(\s*'(\w+)'/g);
  const music = await namedFiles(/playMusic\(\s*'(\w+)'/g);
  const wanted = [...[...effects].map((name) => `sound/${name}.ogg`), ...[...music].map((name) => `sound/${name}.mp3`)];
  const files = await soundFiles();
  expect(wanted).not.toEqual([]);
  expect(wanted.filter((path) => !files.has(path))).toEqual([]);
});
