type Key = string | number;

/**
 * A map with text keys; a number stands for its decimal text. Walks whole-number keys first, rising, then the others
 * in the order of their first insertion.
 */
export class Dictionary<T> {
  private entries: Record<Key, T | undefined> = Object.create(null);

  static create<T>(): Dictionary<T> {
    return new Dictionary<T>();
  }

  get count(): number {
    return Object.keys(this.entries).length;
  }

  isEmpty(): boolean {
    for (const _ in this.entries) return false;
    return true;
  }

  has(key: Key): boolean {
    return key in this.entries;
  }

  get(key: Key): T | null {
    return this.entries[key] ?? null;
  }

  set(key: Key, value: T): void {
    this.entries[key] = value;
  }

  remove(key: Key): boolean {
    return key in this.entries && delete this.entries[key];
  }

  clear(): void {
    this.entries = Object.create(null);
  }

  keys(sort?: (a: string, b: string) => number): string[] {
    const keys = Object.keys(this.entries);
    return sort ? keys.sort(sort) : keys;
  }

  /** A new list. */
  values(): T[] {
    return Object.values(this.entries) as T[];
  }

  /** Stops at the first call that returns false, and then returns false. */
  each(visit: (value: T, key: string, index: number, count: number) => unknown): boolean {
    const keys = this.keys();
    return keys.every((key, i) => visit(this.entries[key] as T, key, i, keys.length) !== false);
  }

  some(test: (value: T, key: string, index: number, count: number) => unknown): boolean {
    return !this.each((value, key, i, count) => test(value, key, i, count) !== true);
  }
}

/** The list under a key, made at first use, with the value appended or put at its index. */
export function set2Arr<T>(lists: Dictionary<T[]>, key: Key, value?: T, index?: number): T[] {
  let list = lists.get(key);
  if (!list) {
    list = [];
    lists.set(key, list);
  }
  if (value !== undefined) {
    if (index === undefined) list.push(value);
    else list[index] = value;
  }
  return list;
}
