import { expect, it } from 'vitest';
import { isDrawn } from '#assets/art/catalogue';
import { pathsBelow, readText } from '../lib/files';

/** Layouts hold the values of their frames, so a name that a scene put together stands there in full. */
const FOLDERS = ['.ui', 'src'];
const PICTURE = /["']((?:[\w-]+\/)+[\w-]+\.(?:png|jpg))\\?["']/g;
/** Skeletons and atlases have pictures that are made with them. */
const PACKED = /^res\/atlas\/|^effect\/(\w+)\/\1\.png$/;

// Nobody would notice otherwise: a path without a drawing gets some token that suits its name.
it('has a drawing for every picture that scenes and code name', () => {
  const files = FOLDERS.flatMap((folder) => pathsBelow(folder, /(?<!\.test)\.ts$/));
  const named = files.flatMap((file) =>
    [...readText(file).matchAll(PICTURE)].map(([, picture = '']) => ({ file, picture })),
  );
  expect(named.length).toBeGreaterThan(1000);
  const lost = named.filter(({ picture }) => !PACKED.test(picture) && !isDrawn(picture));
  expect(lost.map(({ file, picture }) => `${file}: ${picture}`)).toEqual([]);
});
