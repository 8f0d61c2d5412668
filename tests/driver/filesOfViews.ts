import { readdir, readFile } from 'node:fs/promises';

/** Where the code of each view is, as the generated lists say. */
export async function filesOfViews(): Promise<Map<string, string>> {
  const lists = (await readdir('.ui')).filter((file) => /views\.ts$/i.test(file));
  const texts = await Promise.all(lists.map((file) => readFile(`.ui/${file}`, 'utf8')));
  const rows = texts.join('').matchAll(/(\w+): \(\) => import\('#(.+?)'\)/g);
  return new Map([...rows].map(([, view = '', path]) => [view, `src/${path}.ts`]));
}
