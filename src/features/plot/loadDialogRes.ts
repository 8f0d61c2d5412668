import { loader } from '#engine/load/Loader';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { PathUtil } from '#framework/util/PathUtil';
import { PlotUtil } from './PlotUtil';
import type { DialogueRow } from './tables';

/** After whatever is needed now. */
const LAST = 4;
const PAINTED = 1;

/** Of the scene that is expected: they stay until another one is. */
let files: readonly string[] = [];

/** Fetches the people and places of a scene before it begins. */
export function loadDialogRes(group: number): void {
  const { holds } = AutoAssetMgr.it;
  const pictures = PlotUtil.getGroudIdDialogueRef(group).flatMap(picturesOf);
  for (const file of files) holds.unclaim(file);
  files = [...new Set(pictures.map((picture) => loader.atlasOf(picture) ?? picture))];
  for (const file of files) {
    holds.claim(file);
    loader.load(file, { priority: LAST });
  }
}

const picturesOf = ({ iconType, icon, bg }: DialogueRow): string[] => [
  ...(iconType === PAINTED && icon ? [PathUtil.getPaintingLargeBase(icon)] : []),
  ...(bg ? [PathUtil.getBgJpg(bg)] : []),
];
