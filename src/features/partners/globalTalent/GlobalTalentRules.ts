/** The first level has no box. */
export const FIRST_BOX = 2;

interface Level {
  readonly refId: number;
  readonly targetIntimacy: number;
}

/** How far a friendship has come. */
export const levelAt = (levels: readonly Level[], intimacy: number): number =>
  Math.max(1, ...levels.filter(({ targetIntimacy }) => targetIntimacy <= intimacy).map(({ refId }) => refId));

/** From 0 to 1: how far it is from each level to the next. */
export const progressOf = (targets: readonly number[], intimacy: number): number[] =>
  targets.map((target, i) => {
    const from = targets[i - 1] ?? 0;
    return Math.min(1, Math.max(0, (intimacy - from) / (target - from)));
  });

/** Boxes that are full and not taken yet. */
export const fullBoxes = (level: number, taken: readonly number[]): number[] =>
  Array.from({ length: Math.max(0, level - FIRST_BOX + 1) }, (_, i) => FIRST_BOX + i).filter(
    (box) => !taken.includes(box),
  );
