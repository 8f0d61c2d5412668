import { basename, join } from 'node:path';
import { filesBelow, readText } from '../lib/files';

/** Class in `src/`, found by its file name. */
export interface FoundClass {
  name: string;
  /** Import path, such as "#engine/ui/List". */
  from: string;
  generic: boolean;
}

/** Finds the classes that scenes name, so that they need no registration. */
export class ClassFinder {
  private readonly found = new Map<string, Promise<FoundClass | null>>();

  private constructor(private readonly files: ReadonlyMap<string, string[]>) {}

  static read(): ClassFinder {
    return ClassFinder.among(filesBelow('src'));
  }

  /** Creates a finder for the given files. Paths are relative to `src/`. */
  static among(paths: readonly string[]): ClassFinder {
    const files = new Map<string, string[]>();
    for (const file of paths) {
      if (!/^[^.]+\.ts$/.test(basename(file))) continue;
      const name = basename(file, '.ts');
      files.set(name, [...(files.get(name) ?? []), file]);
    }
    return new ClassFinder(files);
  }

  /**
   * Finds a class by its name, such as "List", or by a run-time path such as "game/view/item/item/ItemBox", of which
   * only the last part counts.
   */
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
    if (files.length > 1 && path.includes('/'))
      throw new Error(`"${path}" is ambiguous: rename one of these files: ${files}`);
    const text = readText(join('src', file));
    const found = new RegExp(`export (?:abstract )?class ${name}\\b(<)?`).exec(text);
    return found ? { name, from: `#${file.slice(0, -3)}`, generic: found[1] !== undefined } : null;
  }
}
