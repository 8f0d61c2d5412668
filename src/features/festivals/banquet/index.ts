import { addContestPage } from '#features/contests/rankContest/contestPages';
import { MainCityRollingProxy } from '#features/town/mainCity/MainCityRollingProxy';
import { Language } from '#framework/Language';
import { showAnswerRewardTips } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { BanquetProxy } from './BanquetProxy';
import { banquetBadges } from './badges';

const HELP = 48;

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
