import { expect, it } from 'vitest';
import { filesBelow, readText } from '../lib/files';

const guide = readText('CONTRIBUTING.md');
const rowsOf = (heading: string): string[][] => {
  const [table = ''] = /^\|(?:.|\n(?=\|))+/m.exec(guide.slice(guide.indexOf(heading))) ?? [];
  return table
    .split('\n')
    .slice(2)
    .map((row) => row.split(' | ').map((cell) => cell.replace(/^\|| *\|$/g, '')));
};
const quoted = (cell = ''): string[] => [...cell.matchAll(/`([^`]+)`/g)].map(([, code = '']) => code);

/** With the frames that it fills. */
function sourceOf(frame: string): string {
  const source = readText(`assets/ui/frame/${frame}.json`);
  const shell = /"shell": "(\w+)"/.exec(source)?.[1];
  return shell ? source + sourceOf(shell) : source;
}

it('tells newcomers of frames and slots that there are', () => {
  const rows = rowsOf('| Frame |');
  expect(rows.length).toBeGreaterThan(10);
  const missing = rows.flatMap(([frames, , slots]) =>
    quoted(frames).flatMap((frame) => quoted(slots).filter((slot) => !sourceOf(frame).includes(`"slot": "${slot}"`))),
  );
  expect(missing).toEqual([]);
});

it('tells newcomers of names that there are', async () => {
  const folders = ['src', 'world', 'assets/art'];
  const files = await Promise.all(folders.map(async (dir) => (await filesBelow(dir)).map((file) => `${dir}/${file}`)));
  const code = new Set(
    files.flat().flatMap((file) => (file.endsWith('.ts') ? (readText(file).match(/\w+/g) ?? []) : [])),
  );
  const rows = rowsOf('| To |');
  expect(rows.length).toBeGreaterThan(30);
  // Before a bracket, a dot or the end stands a name; paths and what is handed over are examples.
  const names = rows.flatMap(([, use]) =>
    quoted(use).flatMap((text) => /^(?:interface |new )?(\w+)/.exec(text)?.[1] ?? []),
  );
  expect(names.filter((name) => !code.has(name) && !['npm', 'tools', 'assets'].includes(name))).toEqual([]);
});
