/** Values that outlive the page. A host without storage forgets them. */
export const storage = {
  read: (key: string): string | null => globalThis.localStorage?.getItem(key) ?? null,
  write: (key: string, value: string): void => globalThis.localStorage?.setItem(key, value),

  /** The value of a key, made and kept when it is first asked for. */
  readOrMake(key: string, make: () => string): string {
    const known = storage.read(key);
    if (known) return known;
    const value = make();
    storage.write(key, value);
    return value;
  },
};
