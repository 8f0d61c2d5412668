import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';

/** Paths of the investment feature's badges: red dots ("red points", RP) on icons. */
export const RPInvestmentPath = {
  basePath: (): string => RPPathMgr.prePath(eOpenRefId.investor),
  countPath: (): string => RPPathMgr.p2(RPInvestmentPath.basePath(), `count${eCURRENCY_INITIAL_TYPE.INJECTION_NUM}`),
  rewardBasePath: (): string => RPPathMgr.p2(RPInvestmentPath.basePath(), 'reward'),
  rewardPath: (project: number): string => RPPathMgr.p2(RPInvestmentPath.rewardBasePath(), project),
  applyPath: (): string => RPPathMgr.p2(RPInvestmentPath.rewardBasePath(), 'apply'),
};
