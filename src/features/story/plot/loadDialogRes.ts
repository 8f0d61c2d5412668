import { PathUtil } from '#framework/util/PathUtil';
import { preloadPictures } from '#kit/assets/preloadPictures';
import { parseMove } from './moves';
import { PlotUtil } from './PlotUtil';
import type { DialogueRow } from './tables';

/** Id of the first scene of the story. */
export const OPENING_SCENE_ID = 1;
/** Animation file of eyelids that open, as if the player woke up. */
export const EYELID_ANIMATION = 'effect/plot/openEye/zy.sk';
/** Kind of background transition (`bgInMove`) in which eyelids open and reveal the picture. */
export const EYELID_TRANSITION = 1;

const PAINTED = 1;

/** Preloads the pictures of a story scene, then the pictures in `next`. Releases the pictures of the previous call. */
export function loadDialogRes(group: number, next: readonly string[] = []): void {
  preloadPictures([...PlotUtil.getGroudIdDialogueRef(group).flatMap(filesOf), ...next]);
}

/** Returns the files that the first dialogue line of a scene needs. All other files load while the player reads. */
export const sceneStartFiles = (group: number): string[] =>
  PlotUtil.getGroudIdDialogueRef(group).slice(0, 1).flatMap(filesOf);

const filesOf = ({ iconType, icon, bg, bgInMove }: DialogueRow): string[] => [
  ...(bg && parseMove(bgInMove)[0] === EYELID_TRANSITION ? [EYELID_ANIMATION] : []),
  ...(iconType === PAINTED && icon ? [PathUtil.getPaintingLargeBase(icon)] : []),
  ...(bg ? [PathUtil.getBgJpg(bg)] : []),
];
