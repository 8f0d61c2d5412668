import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

/** Test that opens every view of the game. */
export const VIEWS_TEST = 'tests/views.test.ts';

const testsIn = (folder: string, recursive: boolean): string[] =>
  readdirSync(folder, { recursive, encoding: 'utf8' })
    .filter((file) => file.endsWith('.test.ts'))
    .map((file) => join(folder, file).replaceAll('\\', '/'));

const importsDriver = (driver: string) => (file: string) => readFileSync(file, 'utf8').includes(`driver/${driver}'`);
const TOP_LEVEL_TESTS = testsIn('tests', false).filter((file) => file !== VIEWS_TEST);

/** Tests that play the game with `driver/play`. They share one running client: each test registers a new player. */
export const playingTests = (): string[] => [...TOP_LEVEL_TESTS, ...testsIn('src', true)].filter(importsDriver('play'));

/** Tests that can't share a running client, because they start the game themselves or more than once. */
export const selfStartingTests = (): string[] => [
  ...TOP_LEVEL_TESTS.filter((file) => !importsDriver('play')(file)),
  ...testsIn('src', true).filter(importsDriver('game')),
];

/** Tests that mock modules or load them again. They can't use the faster runner in tests/runner/. */
export const mockingTests = (): string[] =>
  ['src', 'world', 'tools', 'assets']
    .flatMap((folder) => testsIn(folder, true))
    .filter((file) => readFileSync(file, 'utf8').match(/\bvi\.(?:mock|resetModules)\(/));
