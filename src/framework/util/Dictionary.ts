type Key = string | number;

/** Map with string keys; numbers are converted to strings. Iterates integer keys first, in ascending order. */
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

  values(): T[] {
    return Object.values(this.entries) as T[];
  }

  /**
   * Calls `visit` for each entry, but stops when it returns exactly `false`. Returns false if it was stopped, otherwise
   * true.
   */
  each(visit: (value: T, key: string, index: number, count: number) => unknown): boolean {
    const keys = this.keys();
    return keys.every((key, i) => visit(this.entries[key] as T, key, i, keys.length) !== false);
  }

  some(test: (value: T, key: string, index: number, count: number) => unknown): boolean {
    return !this.each((value, key, i, count) => test(value, key, i, count) !== true);
  }
}

/** Appends a value to the list under a key, or sets the element at `index`. Creates the list if necessary. */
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
