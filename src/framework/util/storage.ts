/** What the browser refused to keep, as long as the page lives. */
const unkept = new Map<string, string>();

/**
 * Values that outlive the page. A host without storage forgets them, and so does a browser whose storage is full or
 * forbidden.
 */
export const storage = {
  read(key: string): string | null {
    try {
      return unkept.get(key) ?? globalThis.localStorage?.getItem(key) ?? null;
    } catch {
      return null;
    }
  },

  write(key: string, value: string): void {
    try {
      globalThis.localStorage?.setItem(key, value);
      unkept.delete(key);
    } catch {
      unkept.set(key, value);
    }
  },

  /** The value of a key, made and kept when it is first asked for. */
  readOrMake(key: string, make: () => string): string {
    const known = storage.read(key);
    if (known) return known;
    const value = make();
    storage.write(key, value);
    return value;
  },
};
