type Key = number | string | bigint;

/** Records of the server by their key. An answer fills it; broadcasts change the records in place. */
export class Keyed<T extends object> {
  private readonly records = new Map<string, T>();

  constructor(private readonly keyOf: (record: T) => Key) {}

  fill(all: Iterable<T>): void {
    this.records.clear();
    for (const record of all) this.records.set(String(this.keyOf(record)), record);
  }

  /** Adds those that are new. */
  patch(some: Iterable<T>): void {
    for (const record of some) {
      const key = String(this.keyOf(record));
      const known = this.records.get(key);
      if (known) Object.assign(known, record);
      else this.records.set(key, record);
    }
  }

  get(key: Key): T | undefined {
    return this.records.get(String(key));
  }

  all(): T[] {
    return [...this.records.values()];
  }
}
