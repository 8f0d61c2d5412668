import type { Node } from '#engine/Node';

type UpTo<N extends number, All extends unknown[] = []> = All['length'] extends N
  ? All[number]
  : UpTo<N, [...All, All['length']]>;

/** Names a control that the guide may point at, whichever view it is in. */
export type GuideUid = Exclude<UpTo<203>, 0 | 183 | 184 | 185>;

const isFree = (id: number): boolean => id === 0 || (id > 182 && id < 186);

/** `uid17` is 17: the numbers that the guide's steps are written with. */
export const CGuideUid = Object.fromEntries(
  Array.from({ length: 203 }, (_, id) => id)
    .filter((id) => !isFree(id))
    .map((id) => [`uid${id}`, id]),
) as { readonly [N in GuideUid as `uid${N}`]: N };

/** The control, or who finds it when the guide gets there: cells of lists come and go. */
export type GuideEntry = Node | ((info: any, step: any) => Node | null | undefined);
