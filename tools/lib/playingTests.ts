import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

/** Opens every view of the game. */
export const VIEWS = 'tests/views.test.ts';

const testsIn = (folder: string, recursive: boolean): string[] =>
  readdirSync(folder, { recursive, encoding: 'utf8' })
    .filter((file) => file.endsWith('.test.ts'))
    .map((file) => join(folder, file).replaceAll('\\', '/'));

const takes = (driver: string) => (file: string) => readFileSync(file, 'utf8').includes(`driver/${driver}'`);
const OWN = testsIn('tests', false).filter((file) => file !== VIEWS);

/** Tests that play the whole game: a new player each, all of them in one client if need be. */
export const playingTests = (): string[] => [...OWN, ...testsIn('src', true)].filter(takes('play'));

/** Tests that start it in their own way, or more than once. */
export const startingTests = (): string[] => [
  ...OWN.filter((file) => !takes('play')(file)),
  ...testsIn('src', true).filter(takes('game')),
];

/** Tests that put something else in the place of a module, or load it anew, which only Vitest's own runner can. */
export const mockingTests = (): string[] =>
  ['src', 'world', 'tools', 'assets']
    .flatMap((folder) => testsIn(folder, true))
    .filter((file) => readFileSync(file, 'utf8').match(/\bvi\.(?:mock|resetModules)\(/));
