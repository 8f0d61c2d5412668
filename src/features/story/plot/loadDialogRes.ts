import { PathUtil } from '#framework/util/PathUtil';
import { fetchAhead } from '#kit/assets/fetchAhead';
import { PlotUtil } from './PlotUtil';
import type { DialogueRow } from './tables';

const PAINTED = 1;

/** Fetches the people and places of a scene before it begins. */
export function loadDialogRes(group: number): void {
  fetchAhead(PlotUtil.getGroudIdDialogueRef(group).flatMap(picturesOf));
}

const picturesOf = ({ iconType, icon, bg }: DialogueRow): string[] => [
  ...(iconType === PAINTED && icon ? [PathUtil.getPaintingLargeBase(icon)] : []),
  ...(bg ? [PathUtil.getBgJpg(bg)] : []),
];
