import { filesBelow, readText } from './lib/files';
import { UserError } from './lib/UserError';

/** Tells how a text is worded and where it is shown, so that whoever words it anew thinks of all its places. */
export async function run([key = '']: readonly string[]): Promise<void> {
  const name = key.split('.').at(-1);
  if (!name) throw new UserError('Usage: npm run texts -- p30');
  const found = [...(await linesWith(name, 'assets/texts', /./)), ...(await linesWith(name, 'src', /\bLanguage\b/))];
  console.log(found.join('\n') || `There is no text "${key}".`);
}

async function linesWith(name: string, folder: string, among: RegExp): Promise<string[]> {
  const files = (await filesBelow(folder)).filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'));
  const word = new RegExp(`(?<![\\w$])${name}(?![\\w$])`);
  return files.flatMap((file) => {
    const path = `${folder}/${file}`;
    const text = readText(path);
    if (!among.test(text)) return [];
    return text.split('\n').flatMap((line, i) => (word.test(line) ? `${path}:${i + 1} ${line.trim()}` : []));
  });
}
