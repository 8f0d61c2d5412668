/** Resource files by path. Each is created when its function is called. */
export type ResourceFiles = Map<string, () => Promise<Uint8Array>>;

export const asJson = (value: unknown): Buffer => Buffer.from(JSON.stringify(value));
/** Lists keys and values alternately, one on each line. */
export const asLines = (values: Readonly<Record<string, string>>): Buffer =>
  Buffer.from(Object.entries(values).flat().join('\n'));
