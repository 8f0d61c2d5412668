import type { Node } from '#engine/Node';

type UpTo<N extends number, All extends unknown[] = []> = All['length'] extends N
  ? All[number]
  : UpTo<N, [...All, All['length']]>;

/** Id of a button or other control that the tutorial guide can point at. Each id is unique across all views. */
export type GuideUid = Exclude<UpTo<203>, 0 | 183 | 184 | 185>;

const isUnused = (id: number): boolean => id === 0 || (id > 182 && id < 186);

/** Ids of controls that the tutorial guide can point at, as constants: `CGuideUid.uid17` is 17. */
export const CGuideUid = Object.fromEntries(
  Array.from({ length: 203 }, (_, id) => id)
    .filter((id) => !isUnused(id))
    .map((id) => [`uid${id}`, id]),
) as { readonly [N in GuideUid as `uid${N}`]: N };

/** Control that the tutorial guide points at. For cells of a list, pass a function that finds the control. */
export type GuideTarget = Node | ((info: any, step: any) => Node | null | undefined);
