/** A record made from a message: `TalentInfoVO.from(message)`. The copy comes after construction, over its defaults. */
export abstract class BaseVO {
  static from<T extends BaseVO>(this: new () => T, source?: object | null): T {
    return new this().copySrc(source);
  }

  /** Takes over every field that the source itself holds, through the record's setters. */
  copySrc(source?: object | null): this {
    for (const [name, value] of Object.entries(source ?? {})) {
      if (name !== '__proto__') (this as Record<string, unknown>)[name] = value;
    }
    return this;
  }
}
