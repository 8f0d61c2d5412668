/**
 * Base class of client records that are copied from server messages: `TalentInfoVO.from(message)`. `from` copies after
 * construction, because field initialisers of the subclass would overwrite values set by this class's constructor.
 */
export abstract class BaseVO {
  static from<T extends BaseVO>(this: new () => T, source?: object | null): T {
    return new this().copySrc(source);
  }

  /**
   * Copies the source's own fields, using the record's setters. Fields that exist only on the message's prototype were
   * not sent: they are reset to the record's defaults.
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
