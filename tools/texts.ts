import { pathsBelow, readText } from './lib/files';

/** Prints the definition and all uses of a text, to check before changing its wording: `npm run texts -- p30`. */
export function run([key]: readonly [key: string]): void {
  const name = key.split('.').at(-1)!;
  const found = linesWith(name, 'src', /\bLanguage\b|^export const \w+ = \{/m);
  console.log(found.join('\n') || `There is no text "${key}".`);
}

function linesWith(name: string, folder: string, among: RegExp): string[] {
  const word = new RegExp(`(?<![\\w$])${name}(?![\\w$])`);
  return pathsBelow(folder, /(?<!\.test)\.ts$/).flatMap((path) => {
    const text = readText(path);
    if (!among.test(text)) return [];
    return text.split('\n').flatMap((line, i) => (word.test(line) ? `${path}:${i + 1} ${line.trim()}` : []));
  });
}
