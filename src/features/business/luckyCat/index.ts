import { ItemUtils } from '#data/item/ItemUtils';
import { fightSources } from '#features/partners/fight/fightSources';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import type { CmdItemVO } from '#protocol/net';
import { luckyCatBadges } from './badges';
import { LuckyCatProxy } from './LuckyCatProxy';

/** Shows the reward, if any. At midnight, `LuckyCatProxy` sends the same message without a reward to refresh views. */
function showGift({ reward }: { readonly reward: readonly CmdItemVO[] }): void {
  if (reward.length > 0) showReward(ItemUtils.server2itemList(reward));
}

/** Lucky cats: pets in the shops that raise the income, and bring bells and daily rewards. */
export const luckyCatFeature: Feature = {
  proxies: [LuckyCatProxy],
  badges: [luckyCatBadges],
  after: {
    [CmdCode.BuildingCatLevelUp]: showGift,
    [CmdCode.BuildingCatActiveBc]: showGift,
    [CmdCode.BuildingDailyReward]: showGift,
    [CmdCode.BuildingBellReward]({ buildingRefId, reward }) {
      const [item] = ItemUtils.server2itemList(reward);
      if (item) ViewMgr.it.push('LuckyCatGetBell', [buildingRefId, item]);
    },
    [NotifyName.IndustryLuckyCatOpen](building) {
      if (gameHooks.hideRecharge()) return;
      ViewMgr.it.push(LuckyCatProxy.re.isBuyLuckyCat(building) ? 'LuckyCatConsecrate' : 'LuckyCatUnlock', building);
    },
  },
  plug: () =>
    void fightSources.income.push({ label: 'luckyCat', money: (building) => LuckyCatProxy.re.getEffect(building) }),
};
