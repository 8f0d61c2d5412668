/** Collection that server messages can replace (`fill`) or partly update (`patch`), such as the player's tasks. */
export interface Patchable<N> {
  readonly fill: (news: N) => void;
  readonly patch: (news: N) => void;
}
/** Type of a message field that contains a single element, a list of elements, or null. */
export type OneOrMany<P> = P | null | readonly (P | null)[];

/** Converts a message field with one element, several elements or null to a list without null. */
export const toArray = <P>(pieces: OneOrMany<P>): P[] => [pieces].flat().filter((piece) => piece !== null) as P[];

/** Names of message fields whose type doesn't match the field of the same name in the record. */
export type MismatchedFields<T, M> = {
  [N in keyof T & keyof M]: T[N] extends Patchable<M[N]> ? never : M[N] extends T[N] ? never : N;
}[keyof T & keyof M];

type Loose = Record<string, unknown>;
const isPatchable = (value: unknown): value is Patchable<unknown> =>
  typeof value === 'object' && value !== null && 'fill' in value && 'patch' in value;

/** Copies message fields to a record's fields of the same name. `isWhole` replaces collections completely. */
export function mergeMessage(record: unknown, message: unknown, isWhole = false): void {
  const [known, news] = [record as Loose, message as Loose];
  for (const name of Object.keys(known).filter((one) => one in news)) {
    const value = known[name];
    if (!isPatchable(value)) known[name] = news[name];
    else if (isWhole) value.fill(news[name]);
    else value.patch(news[name]);
  }
}
