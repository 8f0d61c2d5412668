import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';

/** Paths of the badges (red dots) on the four cities, their friends and reward boxes. */
export const RPGlobalTalentPath = {
  basePath: (): string => RPPathMgr.prePath(eOpenRefId.globalTalent),
  cityPath: (city: number): string => RPPathMgr.p2(RPGlobalTalentPath.basePath(), city),
  talentPath: (city: number, talent: number): string => RPPathMgr.p2(RPGlobalTalentPath.cityPath(city), talent),
  boxPath: (city: number, talent: number, level: number): string =>
    RPPathMgr.p2(RPGlobalTalentPath.talentPath(city, talent), `boxPath${level}`),
};
