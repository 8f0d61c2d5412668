import { ItemUtils } from '#data/item/ItemUtils';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { onAny } from '#framework/facade/EventMap';
import { kitHooks } from '#kit/hooks';
import { showReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import type { CmdItemVO } from '#protocol/net';
import { dyOneYuanBuyCtrl } from './badges';
import { DyOneYuanBuyProxy } from './DyOneYuanBuyProxy';

const { dyOneYuanBuy } = eOpenRefId;

/** Shows the received items. Items that are the bonus for buying all packs at once get a tag. */
function showPackReward({
  activityId,
  reward,
}: {
  readonly activityId: string;
  readonly reward: readonly CmdItemVO[];
}): void {
  const give = DyOneYuanBuyProxy.re.getDyOneYuanBuyVO(activityId)?.give ?? [];
  if (reward.length > 0) showReward(ItemUtils.server2itemList(reward), { origin: { give } });
}

/** Cheap packs, from one yuan on, with a bonus for buying all of them at once. */
export const oneYuanBuyFeature: Feature = {
  proxies: [DyOneYuanBuyProxy],
  ways: { [dyOneYuanBuy]: () => kitHooks.showRecharge(dyOneYuanBuy) },
  badges: [dyOneYuanBuyCtrl],
  after: onAny([CmdCode.DynamicOneYuanBuyReward, CmdCode.DynamicOneYuanBuyRewardBc], showPackReward),
  plug() {
    MainCityIconCustomChecker.add({ [dyOneYuanBuy]: () => !!DyOneYuanBuyProxy.re.findFirstOpenActivity() });
  },
};
