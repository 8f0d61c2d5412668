/** A record made from a message: `TalentInfoVO.from(message)`. The copy comes after construction, over its defaults. */
export abstract class BaseVO {
  static from<T extends BaseVO>(this: new () => T, source?: object | null): T {
    return new this().copySrc(source);
  }

  /**
   * Takes over every field that the source itself holds, through the record's setters. Those that its message knows but
   * leaves out go back to the record's defaults.
   */
  copySrc(source?: object | null): this {
    const values = (source ?? {}) as Record<string, unknown>;
    const fresh = new (this.constructor as new () => Record<string, unknown>)();
    for (const name in values) {
      if (name === '__proto__') continue;
      if (Object.hasOwn(values, name)) (this as Record<string, unknown>)[name] = values[name];
      else if (name in fresh) Reflect.set(this, name, fresh[name]);
    }
    return this;
  }
}
