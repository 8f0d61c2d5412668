/** Adds those methods that the browser lacks, as on phones from about 2021. Import this module before all others. */
function polyfill(owner: object, methods: object): void {
  for (const [name, value] of Object.entries(methods)) {
    if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true });
  }
}

function at<T>(this: ArrayLike<T>, index: number): T | undefined {
  return this[index < 0 ? this.length + index : index];
}

polyfill(String.prototype, { at });
polyfill(Object.getPrototypeOf(Uint8Array.prototype), { at });
polyfill(Array.prototype, {
  at,
  findLast<T>(this: T[], test: (one: T, index: number, all: T[]) => unknown): T | undefined {
    return this[this.findLastIndex(test)];
  },
  findLastIndex<T>(this: T[], test: (one: T, index: number, all: T[]) => unknown): number {
    let index = this.length - 1;
    while (index >= 0 && !test(this[index]!, index, this)) index--;
    return index;
  },
  toReversed<T>(this: T[]): T[] {
    return [...this].reverse();
  },
  toSorted<T>(this: T[], compare?: (a: T, b: T) => number): T[] {
    return [...this].sort(compare);
  },
  toSpliced<T>(this: T[], ...change: [start: number, count: number, ...T[]]): T[] {
    const copy = [...this];
    copy.splice(...change);
    return copy;
  },
});
polyfill(Object, { hasOwn: (owner: object, name: PropertyKey) => !!Object.getOwnPropertyDescriptor(owner, name) });
polyfill(AbortSignal, {
  timeout(ms: number): AbortSignal {
    const control = new AbortController();
    setTimeout(() => control.abort(), ms);
    return control.signal;
  },
});
