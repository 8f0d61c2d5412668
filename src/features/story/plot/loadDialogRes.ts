import { PathUtil } from '#framework/util/PathUtil';
import { fetchAhead } from '#kit/assets/fetchAhead';
import { readMove } from './moves';
import { PlotUtil } from './PlotUtil';
import type { DialogueRow } from './tables';

/** How she met 阿梨. */
export const OPENING_STORY = 1;
/** Her lids. */
export const EYES = 'effect/plot/openEye/zy.sk';
/** How a picture comes in: between them. */
export const WAKING = 1;

const PAINTED = 1;

/** Fetches the people and places of a scene before it begins, and then the pictures of what follows it. */
export function loadDialogRes(group: number, next: readonly string[] = []): void {
  fetchAhead([...PlotUtil.getGroudIdDialogueRef(group).flatMap(filesOf), ...next]);
}

/** What a scene can't begin without. The rest comes while she reads. */
export const filesOfFirstLine = (group: number): string[] =>
  PlotUtil.getGroudIdDialogueRef(group).slice(0, 1).flatMap(filesOf);

const filesOf = ({ iconType, icon, bg, bgInMove }: DialogueRow): string[] => [
  ...(bg && readMove(bgInMove)[0] === WAKING ? [EYES] : []),
  ...(iconType === PAINTED && icon ? [PathUtil.getPaintingLargeBase(icon)] : []),
  ...(bg ? [PathUtil.getBgJpg(bg)] : []),
];
