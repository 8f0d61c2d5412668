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

/** The people of the street: each stands and walks, to both sides. */
const people = Array.from({ length: 15 }, (_, i) => `zc_${`${i + 1}`.padStart(2, '0')}`).flatMap((skin) => {
  const idle = ['zc_03', 'zc_04', 'zc_15'].includes(skin) ? 5 : 2;
  return Object.entries({ idle, idle_b: idle, move: 4, move_b: 4 }).flatMap(([action, frames]) =>
    Array.from({ length: frames }, (_, i) => `effect/mainLittlePeople/${skin}/${skin}-${action}_${i}.png`),
  );
});

/** What code puts together from parts, so that no file names it in full. */
const ALWAYS = [
  'effect/light/sun.png',
  ...Object.keys(skins).map((name) => `ui/kit/${name}.png`),
  ...iconNames.map((name) => `ui/kit/icon/${name}.png`),
  ...people,
  ...['1', '2', '3', '4', '5', '6', 'empty'].map((name) => `ui/common/pj/wupin/djk_${name}.png`),
];

/** Every picture that scenes, tables and code name. */
export async function namedPictures(): Promise<string[]> {
  return [...new Set([...ALWAYS, ...(await namedFiles(PICTURE))])].sort();
}

const EFFECT = /(?:EffectParams\.create|putAtlasEffect)\(\s*['"`]([\w/]+)['"`]/g;

/** Effects that code plays by a short name. The name doesn't tell whether they are skeletons or frames. */
export const namedEffects = async (): Promise<string[]> => [...(await namedFiles(EFFECT))];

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
