import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { addContestPage } from '#features/contests/rankContest/contestPages';
import { MainCityRollingProxy } from '#features/town/mainCity/MainCityRollingProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { showAnswerRewardTips } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { BanquetProxy } from './BanquetProxy';

const HELP = 48;
const { dyRankActivity } = eOpenRefId;

/** Badge of the banquet. Lit while the player can ask a contest winner for advice. */
export const banquetBadges = badges({
  fnId: dyRankActivity,
  below: () => RPPathMgr.p2(RPPathMgr.prePath(dyRankActivity), 'viewBanquetTab'),
  on: [CmdCode.DynamicBanquetInfo, CmdCode.DynamicBanquetTakeReward],
  // No message announces the end of the banquet, so the time has to be checked.
  everySecond: true,
  lights: { '': () => !BanquetProxy.re.isBanquetDisappear() && BanquetProxy.re.index === 0 },
});

/** Banquet of the contest winners. The player can ask one of them for advice, which brings diamonds. */
export const banquetFeature: Feature = {
  proxies: [BanquetProxy],
  badges: [banquetBadges],
  login: { [CmdCode.DynamicBanquetInfo]: { send: () => BanquetProxy.re.sendBanquetInfo() } },
  after: {
    [CmdCode.DynamicBanquetTakeReward]: showAnswerRewardTips,
  },
  refused: {
    // The request is refused if the banquet ended while the view was open: reload the data.
    [CmdCode.DynamicBanquetTakeReward]: () => BanquetProxy.re.sendBanquetInfo(),
  },
  plug() {
    addContestPage({
      order: 2,
      title: () => Language.p178,
      isOpen: () => !BanquetProxy.re.isBanquetDisappear() && MainCityRollingProxy.re.rollingList.length > 0,
      view: 'BanquetView',
      badge: banquetBadges,
      help: HELP,
    });
  },
};
