import { type OneOrMany, toArray } from './mergeMessage';

type Id = number | string;
type Info<I extends string, C extends string> = Readonly<Record<I, Id> & Record<C, number>>;

/** Counts by id, such as the purchases of each pack, read from the message fields that the constructor names. */
export class CountsById<I extends string, C extends string> {
  private readonly counts = new Map<Id, number>();

  constructor(
    private readonly id: I,
    private readonly count: C,
  ) {}

  fill = (news: OneOrMany<Info<I, C>>): void => {
    this.counts.clear();
    this.patch(news);
  };

  patch = (news: OneOrMany<Info<I, C>>): void => {
    for (const info of toArray(news)) this.counts.set(info[this.id], info[this.count]);
  };

  of = (id: Id): number => this.counts.get(id) ?? 0;

  add = (id: Id): unknown => this.counts.set(id, this.of(id) + 1);
}
