/** Texts for the view with goals for players from level 30 on. */
export const interactTargetTexts = {
  targetStage: '第{0}程 {1}/{2}',
} as const;
