import type { Node } from '#engine/Node';

type UpTo<N extends number, All extends unknown[] = []> = All['length'] extends N
  ? All[number]
  : UpTo<N, [...All, All['length']]>;

/** Id of a control that the guide can point at, unique across all views. */
export type GuideUid = Exclude<UpTo<203>, 0 | 183 | 184 | 185>;

const isFree = (id: number): boolean => id === 0 || (id > 182 && id < 186);

/** Control ids by name: `uid17` is 17. The steps of the guide use the same numbers. */
export const CGuideUid = Object.fromEntries(
  Array.from({ length: 203 }, (_, id) => id)
    .filter((id) => !isFree(id))
    .map((id) => [`uid${id}`, id]),
) as { readonly [N in GuideUid as `uid${N}`]: N };

/**
 * Control that the guide points at, or a function that finds it when the step begins: list cells are replaced while
 * scrolling.
 */
export type GuideTarget = Node | ((info: any, step: any) => Node | null | undefined);
