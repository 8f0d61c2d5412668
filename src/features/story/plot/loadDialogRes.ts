import { PathUtil } from '#framework/util/PathUtil';
import { preloadPictures } from '#kit/assets/preloadPictures';
import { parseMove } from './moves';
import { PlotUtil } from './PlotUtil';
import type { DialogueRow } from './tables';

/** Id of the first scene of the story, in which the player meets 阿梨. */
export const OPENING_STORY = 1;
/** Animation of opening eyelids. */
export const EYES_ANIMATION = 'effect/plot/openEye/zy.sk';
/** Kind of background transition in which the picture appears between opening eyelids. */
export const WAKE_TRANSITION = 1;

const PAINTED = 1;

/** Preloads the pictures of a scene, then those in `next`. Releases the pictures of the previous call. */
export function loadDialogRes(group: number, next: readonly string[] = []): void {
  preloadPictures([...PlotUtil.getGroudIdDialogueRef(group).flatMap(filesOf), ...next]);
}

/** Pictures that a scene needs to begin. The others load while the player reads. */
export const filesOfFirstLine = (group: number): string[] =>
  PlotUtil.getGroudIdDialogueRef(group).slice(0, 1).flatMap(filesOf);

const filesOf = ({ iconType, icon, bg, bgInMove }: DialogueRow): string[] => [
  ...(bg && parseMove(bgInMove)[0] === WAKE_TRANSITION ? [EYES_ANIMATION] : []),
  ...(iconType === PAINTED && icon ? [PathUtil.getPaintingLargeBase(icon)] : []),
  ...(bg ? [PathUtil.getBgJpg(bg)] : []),
];
