/**
 * Base class of client records that copy the fields of a server message: `TalentInfoVO.from(message)`. The constructor
 * doesn't copy them, because the initial values of the subclass would then overwrite them.
 */
export abstract class BaseVO {
  static from<T extends BaseVO>(this: new () => T, source?: object | null): T {
    return new this().copySrc(source);
  }

  /**
   * Copies the fields that the server has sent, using the record's setters. Fields that exist only on the message's
   * prototype were not sent: they are reset to the record's default values.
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
