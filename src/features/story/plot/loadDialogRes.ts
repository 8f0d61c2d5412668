import { PathUtil } from '#framework/util/PathUtil';
import { fetchAhead } from '#kit/assets/fetchAhead';
import { PlotUtil } from './PlotUtil';
import type { DialogueRow } from './tables';

const PAINTED = 1;

/** Fetches the people and places of a scene before it begins, and then the pictures of what follows it. */
export function loadDialogRes(group: number, next: readonly string[] = []): void {
  fetchAhead([...PlotUtil.getGroudIdDialogueRef(group).flatMap(picturesOf), ...next]);
}

const picturesOf = ({ iconType, icon, bg }: DialogueRow): string[] => [
  ...(iconType === PAINTED && icon ? [PathUtil.getPaintingLargeBase(icon)] : []),
  ...(bg ? [PathUtil.getBgJpg(bg)] : []),
];
