type Joined<T> = (T extends object ? (part: T) => void : never) extends (whole: infer W) => void ? W : never;
type Texts = { readonly [key: string]: string | readonly unknown[] | Texts };

/** Merges text tables, including nested groups. Throws if two tables have different texts for the same key. */
export function joinTexts<T extends readonly object[]>(...parts: T): Joined<T[number]> {
  const whole = {};
  for (const part of parts) join(whole, part as Texts, '');
  return whole as Joined<T[number]>;
}

function join(whole: Record<string, unknown>, part: Texts, group: string): void {
  for (const [key, text] of Object.entries(part)) {
    const known = whole[key];
    const isGroup = typeof text === 'object' && !Array.isArray(text);
    if (isGroup) join((whole[key] ??= {}) as Record<string, unknown>, text as Texts, `${group}${key}.`);
    else if (known === undefined) whole[key] = text;
    else if (known !== text)
      throw new Error(`The text ${group}${key} is worded in two ways: "${known}" and "${text}".`);
  }
}
