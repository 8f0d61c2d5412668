type KeyOf<T> = (value: T) => number | boolean;

/** Builds a comparison function for `sort` from several keys: `Compare.start(order).reverse().then(id).end()`. */
export class Compare<T> {
  private readonly keys: { of: KeyOf<T>; sign: 1 | -1 }[] = [];

  static start<T>(key: KeyOf<T>): Compare<T> {
    return new Compare<T>().then(key);
  }

  // biome-ignore lint/suspicious/noThenProperty: comparators are never awaited
  then(key: KeyOf<T>): this {
    this.keys.push({ of: key, sign: 1 });
    return this;
  }

  /** Reverses the sort order of the key that was added last. */
  reverse(): this {
    const last = this.keys.at(-1);
    if (last) last.sign = last.sign === 1 ? -1 : 1;
    return this;
  }

  end(): (a: T, b: T) => number {
    const keys = this.keys.map((key) => ({ ...key }));
    return (a, b) => {
      for (const { of, sign } of keys) {
        const difference = Number(of(a)) - Number(of(b));
        if (difference !== 0) return difference * sign;
      }
      return 0;
    };
  }
}
