import type { Node } from '#engine/Node';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import { ECommonState } from '#framework/enums/views';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { pushView, submit } from '#kit/view/tap';
import { FriendProxy } from './FriendProxy';

/** Opens another player's shop, where the player can give a flower. Shows a tip if that isn't possible. */
export async function openShopForFlower(
  control: Node,
  playerId: number,
  serverId: number,
  name: string,
): Promise<void> {
  const state = IndustryProxy.re.getFlowerInfoVO().isGiveState(playerId);
  if (state !== ECommonState.Can) {
    gameHooks.showTips(state === ECommonState.Already ? Language.w59 : Language.w60);
    return;
  }
  const shops = await submit(control, () => FriendProxy.re.sendOtherBuildInfo(playerId, serverId));
  if (!shops) return;
  const shop = IndustryProxy.re.getCanGiveflowerIndustry(shops.effectInfo, shops.industry);
  if (shop === 0) gameHooks.showTips(Language.w65);
  else pushView(control, 'IndustryViewOthers', [shops, shop, name]);
}
