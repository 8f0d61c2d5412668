/** Map for small collections, whose entries can also be read by index. The keys 7 and "7" are the same. */
export class Vector<T, K = string | number> {
  readonly keys: K[] = [];
  readonly values: T[] = [];

  static create<T, K = string | number>(): Vector<T, K> {
    return new Vector<T, K>();
  }

  get count(): number {
    return this.values.length;
  }

  indexOf(key: K): number {
    const index = this.keys.indexOf(key);
    if (index >= 0) return index;
    if (typeof key === 'string') return this.keys.indexOf(Number(key) as K);
    if (typeof key === 'number') return this.keys.indexOf(String(key) as K);
    return -1;
  }

  has(key: K): boolean {
    return this.indexOf(key) >= 0;
  }

  get(key: K): T | null {
    return this.values[this.indexOf(key)] ?? null;
  }

  /** Sets the value of a key. An existing key keeps its position. */
  set(key: K, value: T): void {
    const index = this.indexOf(key);
    if (index >= 0) this.values[index] = value;
    else {
      this.keys.push(key);
      this.values.push(value);
    }
  }

  getKey(index: number): K | null {
    return this.keys[index] ?? null;
  }

  getValue(index: number): T | null {
    return this.values[index] ?? null;
  }

  remove(key: K): boolean {
    const index = this.indexOf(key);
    if (index < 0) return false;
    this.keys.splice(index, 1);
    this.values.splice(index, 1);
    return true;
  }

  forEach(visit: (value: T, index: number) => void): void {
    this.values.forEach((value, i) => {
      visit(value, i);
    });
  }

  some(test: (value: T) => unknown): boolean {
    return this.values.some(test);
  }

  filter(test: (value: T) => unknown): T[] {
    return this.values.filter(test);
  }

  clear(): void {
    this.keys.length = 0;
    this.values.length = 0;
  }
}
