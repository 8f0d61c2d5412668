import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumber } from '#data/ref/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eInvestmentType } from '#framework/enums/investment';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { flashCounter } from '#kit/counter/TitleResInfoItem';
import { UIHelper } from '#kit/UIHelper';
import type { CmdInvestmentQuickConfig } from '#protocol/net';
import { InvestmentProxy } from './InvestmentProxy';
import { InvestmentRefMgr, InvestmentRewardRefMgr } from './InvestmentRefs';
import { findMissingMeans, type MissingMeans } from './InvestmentRules';

const { DOLLAR, INJECTION_NUM, INJECTION_CARD, PROJECT_CARD } = eCURRENCY_INITIAL_TYPE;

/** Maximum number of finished projects that aren't listed on the market yet or have an unclaimed reward. */
export const projectCapacity = (): number => getConstantRefNumber('investmentCapacity');

/** Opens a dialog in which the player can get more investment attempts. */
export const buyInvestmentAttempts = (): void => UIHelper.commonBuySelectAdDialog(INJECTION_NUM, INJECTION_CARD);

/** Functions that show a hint about a missing resource for investments. Most also open a dialog to get more. */
export const missingMeansHints: Readonly<Record<MissingMeans, () => void>> = {
  counts() {
    gameHooks.showTips(Language.w90);
    buyInvestmentAttempts();
  },
  capacity: () => gameHooks.showTips(Language.Lang.lb31),
  money() {
    gameHooks.showTips(Language.m240);
    ItemUtils.moneyNotEnough();
    flashCounter(DOLLAR);
  },
  cards() {
    ItemUtils.showItemGetWay(PROJECT_CARD);
    gameHooks.showTips(Language.m241);
  },
};

/** Returns whether the player has enough resources for automatic investment. If not, shows a hint. */
export function checkAutoInvestment(config: CmdInvestmentQuickConfig): boolean {
  const rewards = InvestmentRewardRefMgr.it.getInvestmentRewardRefById(GlobalData.player.identityRefId);
  const [once] = ItemUtils.design2itemList(rewards?.onceCost);
  const { times = 1 } = InvestmentRefMgr.it.getInvestmentRefById(eInvestmentType.Soap) ?? {};
  const lack = findMissingMeans(
    {
      counts: ItemUtils.getResItemNum(INJECTION_NUM),
      waiting: InvestmentProxy.re.waiting.length,
      capacity: projectCapacity(),
      money: once?.getBagCount() ?? 0,
      cost: (once?.count ?? 0) * times,
      cards: ItemUtils.getResItemNum(PROJECT_CARD),
    },
    config,
  );
  if (lack) missingMeansHints[lack]();
  return lack === undefined;
}
