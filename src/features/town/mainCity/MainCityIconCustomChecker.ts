import type { FunctionOpenRef } from '#data/ref/tables/CommonRefs';

type Checks = Readonly<Record<number, () => boolean>>;

const checks = new Map<number, () => boolean>();

/** Hides icons of open functions that can't be used now, for example because the host doesn't support them. */
export const MainCityIconCustomChecker = {
  /** Registers checks by function id. The icon is shown while its check returns true. */
  add(own: Checks): void {
    for (const [id, check] of Object.entries(own)) checks.set(Number(id), check);
  },

  isShowIcon: ({ refId }: Pick<FunctionOpenRef, 'refId'>): boolean => checks.get(refId)?.() ?? true,
};
