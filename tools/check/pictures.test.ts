import { expect, it } from 'vitest';
import { hasPictureRule } from '#assets/art/catalogue';
import { pathsBelow, readText } from '../lib/files';

/** Generated layouts contain the values of their frames, so picture paths that a scene assembles are complete there. */
const FOLDERS = ['.ui', 'src'];
const PICTURE = /["']((?:[\w-]+\/)+[\w-]+\.(?:png|jpg))\\?["']/g;
/** Pictures that are generated together with their skeleton or atlas. */
const PACKED = /^res\/atlas\/|^effect\/(\w+)\/\1\.png$/;

// A missing drawing goes unnoticed without this test, because its path gets a generic icon.
it('has a drawing for every picture that scenes and code name', () => {
  const files = FOLDERS.flatMap((folder) => pathsBelow(folder, /(?<!\.test)\.ts$/));
  const named = files.flatMap((file) =>
    [...readText(file).matchAll(PICTURE)].map(([, picture = '']) => ({ file, picture })),
  );
  expect(named.length).toBeGreaterThan(1000);
  const lost = named.filter(({ picture }) => !PACKED.test(picture) && !hasPictureRule(picture));
  expect(lost.map(({ file, picture }) => `${file}: ${picture}`)).toEqual([]);
});
