import { ItemUtils } from '#data/item/ItemUtils';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { whenOnStreet } from '#platform/notice/whenOnStreet';
import { CmdCode } from '#protocol/codes';
import { NewHandGiftMgr } from './NewHandGiftMgr';
import { NewHandGiftProxy } from './NewHandGiftProxy';

/** Shows the newly available pack once the player is back in the main city, to avoid covering other views. */
function showNewPack(): void {
  if (!NewHandGiftProxy.re.takeNew() || gameHooks.hideRecharge()) return;
  const show = (): void => {
    if (!NewHandGiftMgr.it.isBuy()) ViewMgr.it.push('NewHandGiftView');
  };
  whenOnStreet(show, 'NewHandGiftView');
}

/** Pack for new players, on sale once and for a limited time. */
export const newHandGiftFeature: Feature = {
  proxies: [NewHandGiftProxy],
  login: { [CmdCode.NewHandGiftInfo]: { send: () => NewHandGiftProxy.re.sendNewHandGiftInfo() } },
  after: {
    [CmdCode.NewHandGiftActiveBc]: showNewPack,
    [NotifyName.OFFLINE_VIEW_CLOSE]: showNewPack,
    [CmdCode.NewHandGiftBuyBc]: ({ reward }) =>
      showReward(ItemUtils.server2itemList(reward), {
        queued: true,
        sort: false,
        origin: { name: 'CmdCode.NewHandGiftBuyBc' },
      }),
  },
};
