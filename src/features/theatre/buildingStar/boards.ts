import { Language } from '#framework/Language';
import { CmdRankType } from '#protocol/net';

/** Label for the scores of a season ranking, and image of the trophy for its winner. */
export const rankingStyle = (type: number) =>
  type === CmdRankType.buildingStarFinishCount
    ? { label: Language.x79, trophy: 'ui/buildingStar/zxl_76_01.png' }
    : { label: Language.x80, trophy: 'ui/buildingStar/zxl_76_02.png' };
