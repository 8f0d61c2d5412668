import { spawnSync } from 'node:child_process';
import { describe, expect, it } from 'vitest';
import { readText } from './lib/files';

/** Runs `tools/run.mjs` as npm does, and returns its exit code with its whole output. */
function run(...args: string[]): string {
  const { status, stdout, stderr } = spawnSync(process.execPath, ['tools/run.mjs', ...args], { encoding: 'utf8' });
  return `${status} ${stdout}${stderr}`;
}

const names = Object.keys(JSON.parse(readText('package.json')).scripts).filter((name) => name !== 'postinstall');

describe.each(names)('npm run %s', (name) => {
  it('answers --help without starting', () => {
    expect(run(name, '--help')).toMatch(new RegExp(`^0 npm (?:run )?${name}\\b`));
  });

  it('refuses an unknown option, and explains all valid ones', () => {
    const output = run(name, '--nonsense');
    expect(output).toContain("1 Unknown option '--nonsense'. Valid options: ");
    const [reason, ...help] = output.split('\n');
    const valid = reason!.match(/--\w+/g)!.filter((option) => !['--nonsense', '--help'].includes(option));
    for (const option of valid) expect(help.join('\n')).toContain(option);
  });
});

it.each([
  ['too many arguments', ['bench', 'BagView'], 'Unexpected argument "BagView"'],
  ['too few arguments', ['proto'], 'An argument is missing'],
  ['an option without its value', ['soak', '--seeds'], '--seeds <value>'],
])('refuses %s', (_, args, reason) => {
  expect(run(...args)).toMatch(new RegExp(`^1 .*${reason}`));
});
