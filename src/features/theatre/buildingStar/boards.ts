import { Language } from '#framework/Language';
import { CmdRankType } from '#protocol/net';

/** Score label of a season ranking, and the picture of its winner's trophy. */
export const rankingStyle = (type: number) =>
  type === CmdRankType.buildingStarFinishCount
    ? { label: Language.x79, trophy: 'ui/buildingStar/zxl_76_01.png' }
    : { label: Language.x80, trophy: 'ui/buildingStar/zxl_76_02.png' };
