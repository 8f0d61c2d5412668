import { expect, it } from 'vitest';
import { hasPictureRule } from '#assets/art/catalogue';
import { pathsBelow, readText } from '../lib/files';

/**
 * Folders with the code that refers to pictures. Includes the layouts that are generated from scenes, because only they
 * contain complete picture paths.
 */
const FOLDERS = ['.ui', 'src'];
const PICTURE = /["']((?:[\w-]+\/)+[\w-]+\.(?:png|jpg))\\?["']/g;
/** Matches atlases and skeleton textures: other tools generate them, so they need no drawing rule. */
const PACKED = /^res\/atlas\/|^effect\/(\w+)\/\1\.png$/;

// The game shows a generic icon for a missing drawing, so only this test notices the mistake.
it('has a drawing for every picture path in scenes and code', () => {
  const files = FOLDERS.flatMap((folder) => pathsBelow(folder, /(?<!\.test)\.ts$/));
  const named = files.flatMap((file) =>
    [...readText(file).matchAll(PICTURE)].map(([, picture = '']) => ({ file, picture })),
  );
  expect(named.length).toBeGreaterThan(1000);
  const lost = named.filter(({ picture }) => !PACKED.test(picture) && !hasPictureRule(picture));
  expect(lost.map(({ file, picture }) => `${file}: ${picture}`)).toEqual([]);
});
