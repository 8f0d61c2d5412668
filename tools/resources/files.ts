/** Resource files: maps the path of each file to a function that creates its content. */
export type ResourceFiles = Map<string, () => Promise<Uint8Array>>;

export const asJson = (value: unknown): Buffer => Buffer.from(JSON.stringify(value));
/** Lists keys and values alternately, one on each line. */
export const asLines = (values: Readonly<Record<string, string>>): Buffer =>
  Buffer.from(Object.entries(values).flat().join('\n'));
