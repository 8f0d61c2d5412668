import { expect, it } from 'vitest';
import { texts } from '#ui/texts';
import { modulesLoadedWith, readAllImports } from '../check/imports';
import { readText } from '../lib/files';

it('includes every text of the first screens in the list that loads at the start', async () => {
  const paths = modulesLoadedWith('src/boot/main.ts', await readAllImports());
  const reads = paths.flatMap((path) =>
    [...readText(path).matchAll(/\bLanguage\.(\w+)/g)].map(([, key = '']) => ({ path, key })),
  );
  expect(reads).toContainEqual({ path: 'src/platform/login/view/LoginView.ts', key: 'b35' });
  expect(reads.filter(({ key }) => !(key in texts))).toEqual([]);
});
