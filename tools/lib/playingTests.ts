import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

/** Test that opens every view of the game. */
export const VIEWS = 'tests/views.test.ts';

const testsIn = (folder: string, recursive: boolean): string[] =>
  readdirSync(folder, { recursive, encoding: 'utf8' })
    .filter((file) => file.endsWith('.test.ts'))
    .map((file) => join(folder, file).replaceAll('\\', '/'));

const takes = (driver: string) => (file: string) => readFileSync(file, 'utf8').includes(`driver/${driver}'`);
const OWN = testsIn('tests', false).filter((file) => file !== VIEWS);

/** Tests that play the whole game with `driver/play`. Each uses a new player, so all can run in one client. */
export const playingTests = (): string[] => [...OWN, ...testsIn('src', true)].filter(takes('play'));

/** Tests that start the game in their own way, or more than once. */
export const startingTests = (): string[] => [
  ...OWN.filter((file) => !takes('play')(file)),
  ...testsIn('src', true).filter(takes('game')),
];

/** Tests that mock modules or load them again, which only Vitest's own runner supports. */
export const mockingTests = (): string[] =>
  ['src', 'world', 'tools', 'assets']
    .flatMap((folder) => testsIn(folder, true))
    .filter((file) => readFileSync(file, 'utf8').match(/\bvi\.(?:mock|resetModules)\(/));
