import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

/** Opens every view of the game. */
export const VIEWS = 'tests/views.test.ts';

const testsIn = (folder: string, recursive: boolean): string[] =>
  readdirSync(folder, { recursive, encoding: 'utf8' })
    .filter((file) => file.endsWith('.test.ts'))
    .map((file) => join(folder, file).replaceAll('\\', '/'));

/** Tests that start the whole game. */
export const playingTests = (): string[] => [
  ...testsIn('tests', false),
  ...testsIn('src', true).filter((file) => /driver\/(play|game)'/.test(readFileSync(file, 'utf8'))),
];
