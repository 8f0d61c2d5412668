import { readFile } from 'node:fs/promises';
import { iconNames } from '#assets/art/icons';
import { skins } from '#assets/art/tokens';
import { filesBelow } from '../lib/files';

const SOURCES: readonly (readonly [folder: string, ending: string])[] = [
  ['assets/ui', '.json'],
  ['assets/tables', '.json'],
  ['src', '.ts'],
];
const PICTURE = /["'`]((?:[\w$-]+\/)+[\w$-]+\.(?:png|jpg))["'`]/g;

/** What code puts together from parts, so that no file names it in full. */
const ALWAYS = [
  ...Object.keys(skins).map((name) => `ui/kit/${name}.png`),
  ...iconNames.map((name) => `ui/kit/icon/${name}.png`),
  ...['1', '2', '3', '4', '5', '6', 'empty'].map((name) => `ui/common/pj/wupin/djk_${name}.png`),
];

/** Every picture that scenes, tables and code name. */
export async function namedPictures(): Promise<string[]> {
  return [...new Set([...ALWAYS, ...(await namedFiles(PICTURE))])].sort();
}

/** What scenes, tables and code name in full: the first group of the pattern. */
export async function namedFiles(pattern: RegExp): Promise<Set<string>> {
  const found = new Set<string>();
  for (const [folder, ending] of SOURCES) {
    for (const file of await filesBelow(folder)) {
      if (!file.endsWith(ending) || file.endsWith('.test.ts')) continue;
      const text = await readFile(`${folder}/${file}`, 'utf8');
      for (const [, path = ''] of text.matchAll(pattern)) found.add(path);
    }
  }
  return found;
}
