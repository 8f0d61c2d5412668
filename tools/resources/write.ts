import { join } from 'node:path';
import { render } from '../art/render';
import { hashOf } from '../lib/cached';
import { writeChanged } from '../lib/writeChanged';
import { asJson } from './files';
import { INDEXES, operatorFile, operatorFiles, withOperators } from './operator';
import { namedPictures } from './pictures';
import { shelves } from './resource';

/** Shown where a picture is missing: nobody draws for a static client. */
const MISSING_PICTURE = 'ui/kit/missing.png';

/** The resource folder of a static client: our files under versioned names, and the manifest that tells them. */
export async function writeResources(folder: string): Promise<void> {
  const theirs = new Set((await operatorFiles()).filter((path) => !INDEXES.includes(path)));
  const versions: Record<string, string> = {};
  const write = async (path: string, make: () => Promise<Uint8Array>): Promise<void> => {
    if (theirs.has(path)) return;
    const data = await make();
    versions[path] = path.replace(/(\.\w+)$/, `.${hashOf(data).slice(0, 6)}$1`);
    await writeChanged(join(folder, versions[path]), data);
  };
  let packed: string[] = [];
  for (const { collect } of shelves) {
    const files = await collect();
    for (const [path, make] of files) await write(path, make);
    const index = await files.get('fileconfig.json')?.();
    if (index) packed = Object.values<string[]>(JSON.parse(Buffer.from(index).toString())).flat();
  }
  const single = (await namedPictures()).filter((path) => !packed.includes(path));
  for (const path of [MISSING_PICTURE, ...single]) await write(path, () => render(path));
  for (const path of theirs) await writeChanged(join(folder, path), (await operatorFile(path))!);
  await writeChanged(join(folder, 'version.json'), asJson(await withOperators('version.json', versions)));
}
