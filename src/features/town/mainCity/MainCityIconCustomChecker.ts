import type { FunctionOpenRef } from '#data/ref/tables/CommonRefs';

type Checks = Readonly<Record<number, () => boolean>>;

const checks = new Map<number, () => boolean>();

/** Hides icons of unlocked game features that can't be used now, for example because the host doesn't support them. */
export const MainCityIconCustomChecker = {
  /** Registers checks by feature id. An icon is hidden while its check returns false. */
  add(own: Checks): void {
    for (const [id, check] of Object.entries(own)) checks.set(Number(id), check);
  },

  isShowIcon: ({ refId }: Pick<FunctionOpenRef, 'refId'>): boolean => checks.get(refId)?.() ?? true,
};
