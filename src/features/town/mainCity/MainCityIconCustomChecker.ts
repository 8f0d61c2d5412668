import type { FunctionOpenRef } from '#data/ref/tables/CommonRefs';

type Checks = Readonly<Record<number, () => boolean>>;

const checks = new Map<number, () => boolean>();

/** Open functions that have no icon nevertheless, such as those of a host in which this client doesn't run. */
export const MainCityIconCustomChecker = {
  /** A feature says when its functions show, by their ids. */
  add(own: Checks): void {
    for (const [id, check] of Object.entries(own)) checks.set(Number(id), check);
  },

  isShowIcon: ({ refId }: Pick<FunctionOpenRef, 'refId'>): boolean => checks.get(refId)?.() ?? true,
};
