/** Resource files by path. Each is made when somebody asks for it. */
export type Files = Map<string, () => Promise<Uint8Array>>;

export const asJson = (value: unknown): Buffer => Buffer.from(JSON.stringify(value));
/** Names and values in turn, a line each. */
export const asLines = (values: Readonly<Record<string, string>>): Buffer =>
  Buffer.from(Object.entries(values).flat().join('\n'));
