/** First friendship level with a reward box. */
export const FIRST_BOX_LEVEL = 2;

interface Level {
  readonly refId: number;
  readonly targetIntimacy: number;
}

/** Friendship level at the given intimacy. */
export const friendshipLevelAt = (levels: readonly Level[], intimacy: number): number =>
  Math.max(1, ...levels.filter(({ targetIntimacy }) => targetIntimacy <= intimacy).map(({ refId }) => refId));

/** Progress towards each friendship level, from 0 to 1. `targets` contains the intimacy that each level requires. */
export const levelProgress = (targets: readonly number[], intimacy: number): number[] =>
  targets.map((target, i) => {
    const from = targets[i - 1] ?? 0;
    return Math.min(1, Math.max(0, (intimacy - from) / (target - from)));
  });

/** Friendship levels whose reward box the player can claim. `taken` lists the levels with a claimed box. */
export const claimableBoxes = (level: number, taken: readonly number[]): number[] =>
  Array.from({ length: Math.max(0, level - FIRST_BOX_LEVEL + 1) }, (_, i) => FIRST_BOX_LEVEL + i).filter(
    (box) => !taken.includes(box),
  );
