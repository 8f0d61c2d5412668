import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { BlessLotteryProxy } from './BlessLotteryProxy';
import { blessLotteryCtrlFn } from './badges';

/** Opens today's fortune, or the choice of fortune sticks if none was drawn yet. */
const openFortune = (): void =>
  ViewMgr.it.push(BlessLotteryProxy.re.fortune ? 'BlessLotteryResultView' : 'BlessLotteryMainView');

/** Daily fortune: a fortune stick brings a reward, and extra income for some actions of that day. */
export const blessLotteryFeature: Feature = {
  proxies: [BlessLotteryProxy],
  ways: { [eOpenRefId.blessLottery]: openFortune },
  badges: [blessLotteryCtrlFn],
  login: { [CmdCode.BlessLotteryInfo]: { send: () => BlessLotteryProxy.re.sendBlessLotteryInfo() } },
  popups: {
    blessLottery: () => OpenMgr.checkOpenId(eOpenRefId.blessLottery) && BlessLotteryProxy.re.isDue && openFortune(),
  },
  after: {
    [CmdCode.BlessLottery]() {
      for (const name of ['BlessLotteryMainView', 'BlessLotteryView']) ViewMgr.it.popByName(name);
      if (!BlessLotteryProxy.re.isRead) ViewMgr.it.push('BlessLotteryResultView');
    },
    [CmdCode.BlessLotteryActiveBc]() {
      const { buff } = BlessLotteryProxy.re;
      if (buff) UIHelper.showBlessLottery(buff.title);
    },
  },
};
