import { posix } from 'node:path';
import { parseSync } from 'vite';
import { describe, expect, it } from 'vitest';
import { filesBelow, readText } from '../lib/files';
import { SCENE_FILE } from '../lib/kinds';

const UI_PAGE = 'docs/ui.md';
/** Pages with examples about a garden, whose names don't exist in the code. */
const EXAMPLE_PAGES = ['CONTRIBUTING.md', 'docs/tutorial.md', 'docs/activities.md', UI_PAGE];
const PAGES = [
  'README.md',
  ...EXAMPLE_PAGES,
  'docs/look.md',
  'docs/operators.md',
  'docs/content.md',
  'docs/commands.md',
  'docs/integration.md',
];
const FOLDERS = ['src', 'assets', 'world', 'tools', 'tests', 'docs'];
/** Matches names that exist only in the examples, which are about a garden with flower beds. */
const EXAMPLE_NAME = /[Gg]arden|GARDEN|[Ww]ater|[Bb]eds?(?![a-z])/;

/** Matches a comment, a quoted text or a name, whichever begins first. */
const TOKEN = /\/\*[\s\S]*?\*\/|\/\/.*|'(?:[^'\\\n]|\\.)*'|"(?:[^"\\\n]|\\.)*"|[\w$]+/g;

/** Finds names in code, and quoted texts without spaces, such as ids and paths. Skips comments. */
const tokensOf = (code: string): string[] =>
  (code.match(TOKEN) ?? []).flatMap((token) => (/^\/[/*]|\s/.test(token) ? [] : token.replace(/^['"]|['"]$/g, '')));
const wordsOf = (token: string): string[] => token.match(/[\w$]+/g) ?? [];

const paths = new Set(PAGES);
const names = new Set<string>();
for (const folder of FOLDERS) {
  for (const file of filesBelow(folder)) {
    const path = `${folder}/${file}`;
    for (let end = path.length; end > 0; end = path.lastIndexOf('/', end - 1)) paths.add(path.slice(0, end));
    for (const part of path.split('/')) names.add(part).add(part.split('.')[0]!);
    if (!/(?<!\.test)\.ts$/.test(file) && !(folder === 'src' && SCENE_FILE.test(file))) continue;
    for (const token of tokensOf(readText(path))) for (const name of [token, ...wordsOf(token)]) names.add(name);
  }
}
for (const token of tokensOf(readText('vite.config.ts'))) for (const name of wordsOf(token)) names.add(name);
const { imports, scripts } = JSON.parse(readText('package.json'));
const { commands: npmCommands }: { commands: Record<string, { options?: object }> } = await import(
  new URL('../commands.mjs', import.meta.url).href
);

/** Replaces the short paths of imports, such as "#protocol/codes", by those of their files. */
const resolveImports = (code: string): string =>
  code.replace(
    /#(\w+)\/([\w/.-]+)/g,
    (all, folder, file) => imports[`#${folder}/*`]?.slice(2).replace('*', file) ?? all,
  );

interface Code {
  readonly text: string;
  /** Language of a code block, such as "ts". Missing for inline code. */
  readonly language?: string;
}

/** All code blocks and inline code of a page. */
const codeOf = (page: string): Code[] =>
  [...readText(page).matchAll(/^```(\w+)\n([\s\S]*?)^```|`+(.+?)`+/gm)].map(([, language, block, line]) =>
    language ? { language, text: block! } : { text: line! },
  );

/** Finds the names in a piece of code. In sample data, only the keys are names. Skips example domains. */
const namesIn = ({ text }: Code): string[] =>
  /^\[?\{"/.test(text)
    ? (text.match(/\w+(?=\\?":)/g) ?? [])
    : tokensOf(text.replace(/[\w.]+\.example\.com/g, '')).flatMap(wordsOf);

/** Anchors of a page's headings: "What's new?" becomes "whats-new". */
const anchorsOf = (page: string): string[] =>
  [...readText(page).matchAll(/^#+ (.+)/gm)].map(([, heading]) =>
    heading!
      .toLowerCase()
      .replace(/[^\p{L}\d _-]/gu, '')
      .replaceAll(' ', '-'),
  );

describe.each(PAGES)('documentation in %s', (page) => {
  const code = codeOf(page);
  const isExample = (name: string): boolean => EXAMPLE_PAGES.includes(page) && EXAMPLE_NAME.test(name);

  it('mentions only npm commands and options that exist', () => {
    const commands = code.flatMap(({ text }) => text.match(/npm .*/g) ?? []);
    const unknown = commands.filter((command) => {
      const [, script = ''] = /^npm (?:run )?([\w-]+)/.exec(command) ?? [];
      const options = { ...npmCommands[script]?.options, help: true };
      return !(script in scripts) || [...command.matchAll(/--(\w+)/g)].some(([, option]) => !(option! in options));
    });
    expect(unknown).toEqual([]);
  });

  it('mentions only files that exist', () => {
    const words = code.flatMap(({ text }) => resolveImports(text).match(/(?<![\w/.-])[\w-]+[\w/.-]*/g) ?? []);
    const missing = words.filter((word) => {
      if (FOLDERS.some((folder) => word.startsWith(`${folder}/`))) return !paths.has(word.replace(/\/$/, ''));
      return /^[^/]+\.(ts|json|md)$/.test(word) && !names.has(word);
    });
    expect(missing.filter((file) => !isExample(file))).toEqual([]);
  });

  it('shows only code examples whose names exist in the project', () => {
    const said = code.filter(({ language = 'ts' }) => ['ts', 'json'].includes(language)).flatMap(namesIn);
    expect(said.filter((name) => !names.has(name) && !/^\d/.test(name) && !isExample(name))).toEqual([]);
  });

  it('links only to pages and headings that exist', () => {
    const text = readText(page).replace(/^```[\s\S]*?^```|`[^`\n]+`/gm, '');
    const links = [...text.matchAll(/\]\((?!https?:)([^)#]*)(?:#([^)]*))?\)/g)];
    const broken = links.filter(([, path, anchor]) => {
      const target = path ? posix.join(posix.dirname(page), path) : page;
      return !paths.has(target) || (anchor !== undefined && !anchorsOf(target).includes(anchor));
    });
    expect(broken.map(([link]) => link)).toEqual([]);
  });
});

/** JSON of a frame (a reusable layout), followed by the JSON of the frames on which it is based. */
function frameSource(frame: string): string {
  const source = readText(`src/kit/frame/${frame}.json`);
  const shell = /"shell": "(\w+)"/.exec(source)?.[1];
  return shell ? source + frameSource(shell) : source;
}

it('lists only existing frames and slots in docs/ui.md', () => {
  const [table = ''] = /^\| Frame \|(?:.|\n(?=\|))+/m.exec(readText(UI_PAGE)) ?? [];
  const rows = table.split('\n').slice(2);
  expect(rows.length).toBeGreaterThan(10);
  const quoted = (cell = ''): string[] => cell.match(/(?<=`)\w+(?=`)/g) ?? [];
  const missing = rows.flatMap((row) => {
    const [, frames, , slots] = row.split('|');
    return quoted(frames).flatMap((frame) =>
      quoted(slots).filter((slot) => !frameSource(frame).includes(`"slot": "${slot}"`)),
    );
  });
  expect(missing).toEqual([]);
});

const exportsOf = (path: string): string[] =>
  parseSync(path, readText(path)).module.staticExports.flatMap(({ entries }) =>
    entries.flatMap(({ exportName }) => exportName.name ?? []),
  );

it('names an export of each module that docs/ui.md lists in the column "Import from"', () => {
  const rows = readText(UI_PAGE).match(/^\|.*`#\w+\/.*/gm) ?? [];
  expect(rows.length).toBeGreaterThan(50);
  const wrong = rows.flatMap((row) => {
    const [, , use = '', from = ''] = row.split('|');
    const used = (use.match(/`[^`]+`/g) ?? []).flatMap(wordsOf);
    const modules = from.match(/#[\w/]+/g) ?? [];
    return modules.filter((module) => !exportsOf(resolveImports(module)).some((name) => used.includes(name)));
  });
  expect(wrong).toEqual([]);
});
