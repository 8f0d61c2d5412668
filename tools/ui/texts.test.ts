import { expect, it } from 'vitest';
import { texts } from '#ui/texts';
import { loadedWith, readNeeds } from '../check/imports';
import { readText } from '../lib/files';

it('contains all texts that the first screens use', async () => {
  const paths = loadedWith('src/boot/main.ts', await readNeeds());
  const reads = paths.flatMap((path) =>
    [...readText(path).matchAll(/\bLanguage\.(\w+)/g)].map(([, key = '']) => ({ path, key })),
  );
  expect(reads).toContainEqual({ path: 'src/platform/login/view/LoginView.ts', key: 'b35' });
  expect(reads.filter(({ key }) => !(key in texts))).toEqual([]);
});
