/** List of records with lookup by key. `fill` replaces all records; `patch` adds or updates some. */
export class KeyedList<T, K = number> {
  private records = new Map<K, T>();

  constructor(private readonly idOf: (record: T) => K) {}

  /** Replaces all records. */
  fill(records: Iterable<T>): void {
    this.records = new Map();
    this.patch(records);
  }

  patch(records: Iterable<T>): void {
    for (const record of records) this.records.set(this.idOf(record), record);
  }

  drop(ids: Iterable<K>): void {
    for (const id of ids) this.records.delete(id);
  }

  get(id: K): T | undefined {
    return this.records.get(id);
  }

  has(id: K): boolean {
    return this.records.has(id);
  }

  get all(): T[] {
    return [...this.records.values()];
  }

  get size(): number {
    return this.records.size;
  }
}
