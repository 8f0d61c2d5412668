/** The goals of who has come far. */
export const interactTarget = {
  targetStage: '第{0}程 {1}/{2}',
} as const;
