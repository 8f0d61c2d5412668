import { purchaseChecks, ShopProxy } from '#features/goods/shop/ShopProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId, PurchaseAuthority } from '#framework/enums/shops';
import { NotifyName } from '#framework/facade/NotifyName';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import { UIHelper } from '#kit/UIHelper';
import { viewCloser } from '#kit/view/viewCloser';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { investCtrlFn } from './badges';
import { InvestFightUtils } from './InvestFightUtils';
import { InvestProxy } from './InvestProxy';
import { InvestRankMgr } from './InvestRankMgr';

function openWar(): void {
  const info = InvestProxy.re.getInvestInfoVO;
  if (info && !info.isActOpen()) UIHelper.showTips(Language.m195);
  else ViewMgr.it.push('InvestMain');
}

/** Guild war: a weekly fight for towns, where teams of partners occupy places that produce goods. */
export const investFeature: Feature = {
  proxies: [InvestProxy],
  ways: {
    [eOpenRefId.Invest]: openWar,
    [eGetWayType.InvestShop]: () => ShopProxy.re.openShopViewById(eShopId.InvestShop),
  },
  badges: [investCtrlFn],
  login: { [CmdCode.InvestLastWeekRank]: { send: () => InvestProxy.re.sendInvestLastWeekRank() } },
  after: {
    [CmdCode.InvestOccupy]: () => UIHelper.showTips(Language.m152),
    [CmdCode.InvestRepel]: (answer) => InvestFightUtils.repelFight(answer),
    [CmdCode.InvestShopBuy]: showAnswerReward,
    [CmdCode.InvestShopChargeBc]: showAnswerReward,
    [CmdCode.InvestRankReward]: showAnswerReward,
    [CmdCode.InvestGuildRankReward]: showAnswerReward,
    [NotifyName.InvestMyLogUpdate]: () => investCtrlFn.tellReport(),
    [CmdCode.GuildExit]: viewCloser('InvestCityMain'),
  },
  plug() {
    purchaseChecks[PurchaseAuthority.investRank] = (last) => {
      const place = InvestRankMgr.it.myLastInfo?.rank ?? 0;
      return place > 0 && place <= Number(last);
    };
  },
};
