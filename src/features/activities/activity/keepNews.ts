/** What is known piece by piece, such as her tasks: messages tell one, some or all. */
export interface Book<N> {
  /** Forgets what is not among the news. */
  readonly fill: (news: N) => void;
  readonly patch: (news: N) => void;
}
/** One piece, several, or none. */
export type Pieces<P> = P | null | readonly (P | null)[];

export const listOf = <P>(pieces: Pieces<P>): P[] => [pieces].flat().filter((piece) => piece !== null) as P[];

/** The fields of a message that a record can't keep under the same name. */
export type Misfits<T, M> = {
  [N in keyof T & keyof M]: T[N] extends Book<M[N]> ? never : M[N] extends T[N] ? never : N;
}[keyof T & keyof M];

type Loose = Record<string, unknown>;
const isBook = (value: unknown): value is Book<unknown> =>
  typeof value === 'object' && value !== null && 'fill' in value && 'patch' in value;

/** A record keeps whatever a message says under a name that both have. */
export function keepNews(record: unknown, message: unknown, isWhole = false): void {
  const [known, news] = [record as Loose, message as Loose];
  for (const name of Object.keys(known).filter((one) => one in news)) {
    const value = known[name];
    if (!isBook(value)) known[name] = news[name];
    else if (isWhole) value.fill(news[name]);
    else value.patch(news[name]);
  }
}
