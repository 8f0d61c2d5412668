import { basename, join } from 'node:path';
import { filesBelow, readText } from '../lib/files';

/** A class of the source tree, found by its file name. */
export interface FoundClass {
  name: string;
  /** As it is imported: "#engine/ui/List". */
  from: string;
  generic: boolean;
}

/** Finds the classes that scenes name, so that nobody has to register them by hand. */
export class ClassFinder {
  private readonly found = new Map<string, Promise<FoundClass | null>>();

  private constructor(private readonly files: ReadonlyMap<string, string[]>) {}

  static read(): ClassFinder {
    return ClassFinder.among(filesBelow('src'));
  }

  /** Paths below src/. */
  static among(paths: readonly string[]): ClassFinder {
    const files = new Map<string, string[]>();
    for (const file of paths) {
      if (!/^[^.]+\.ts$/.test(basename(file))) continue;
      const name = basename(file, '.ts');
      files.set(name, [...(files.get(name) ?? []), file]);
    }
    return new ClassFinder(files);
  }

  /** "List", or a fixed run-time path such as "game/view/item/item/ItemBox", of which only the end counts. */
  find(path: string): Promise<FoundClass | null> {
    let found = this.found.get(path);
    if (!found) {
      found = this.read(path);
      this.found.set(path, found);
    }
    return found;
  }

  private async read(path: string): Promise<FoundClass | null> {
    const name = path.slice(path.lastIndexOf('/') + 1);
    const files = this.files.get(name) ?? [];
    const [file] = path.includes('/') ? files : files.filter((f) => f.startsWith('engine/'));
    if (!file) return null;
    if (files.length > 1 && path.includes('/')) throw new Error(`"${path}": several files have this name: ${files}`);
    const text = readText(join('src', file));
    const found = new RegExp(`export (?:abstract )?class ${name}\\b(<)?`).exec(text);
    return found ? { name, from: `#${file.slice(0, -3)}`, generic: found[1] !== undefined } : null;
  }
}
