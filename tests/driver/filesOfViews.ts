import { readdir, readFile } from 'node:fs/promises';

/** Source file of each view, by the view's name. Read from the generated lists in .ui. */
export async function filesOfViews(): Promise<Map<string, string>> {
  const lists = (await readdir('.ui')).filter((file) => /views\.ts$/i.test(file));
  const texts = await Promise.all(lists.map((file) => readFile(`.ui/${file}`, 'utf8')));
  const rows = texts.join('').matchAll(/(\w+): \(\) => import\('#(.+?)'\)/g);
  return new Map([...rows].map(([, view = '', path]) => [view, `src/${path}.ts`]));
}
