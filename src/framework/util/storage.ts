/** Values that couldn't be saved, kept until the page reloads. */
const unsavedValues = new Map<string, string>();

/** Persistent values in `localStorage`. If that is full, forbidden or missing, values last until the page reloads. */
export const storage = {
  read(key: string): string | null {
    try {
      return unsavedValues.get(key) ?? globalThis.localStorage.getItem(key) ?? null;
    } catch {
      return null;
    }
  },

  write(key: string, value: string): void {
    try {
      globalThis.localStorage.setItem(key, value);
      unsavedValues.delete(key);
    } catch {
      unsavedValues.set(key, value);
    }
  },

  /** Returns the saved value of a key, or creates and saves one. */
  readOrMake(key: string, make: () => string): string {
    const known = storage.read(key);
    if (known) return known;
    const value = make();
    storage.write(key, value);
    return value;
  },
};
