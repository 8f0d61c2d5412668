import { Language } from '#framework/Language';
import { CmdRankType } from '#protocol/net';

/** What a board of the season counts, and the trophy of its winner. */
export const boardOf = (type: number) =>
  type === CmdRankType.buildingStarFinishCount
    ? { label: Language.x79, trophy: 'ui/buildingStar/zxl_76_01.png' }
    : { label: Language.x80, trophy: 'ui/buildingStar/zxl_76_02.png' };
