import { ItemUtils } from '#data/item/ItemUtils';
import { CommonProxy } from '#data/player/CommonProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { pushView, submit } from '#kit/view/tap';
import type { HostGiftUI } from '#ui/frame/hostGift';
import { WxFunctionProxy, type WxRewardType } from '../WxFunctionProxy';
import { WxRewardRefMgr } from '../WxRewardRefs';

/** Page with a reward for an action in the mini-game host, such as adding the game to the home screen. */
export type HostGiftPage = HostGiftUI & Node;

export function showReward({ listReward }: HostGiftUI, kind: WxRewardType): void {
  listReward.array = ItemUtils.design2itemList(WxRewardRefMgr.it.getWxRewardRefById(kind)?.reward ?? '');
}

/** Claims the reward for an action in the mini-game host, such as subscribing to its messages. */
export const claimHostReward = ({ btnGet }: HostGiftUI, kind: WxRewardType): void =>
  void submit(btnGet, () => WxFunctionProxy.re.sendWxReward(kind));

/**
 * Sets up a page that rewards adding the game to the home screen or to the mini-game host's list of programs. Returns
 * the page's `onInit` callback.
 */
export function bindAddGamePage(page: HostGiftPage, kind: WxRewardType, key: string): () => void {
  let knowsHow = false;
  showReward(page, kind);
  // Unlock the reward when `WxAddGuideView` closes: the client can't check whether the player has added the game.
  AppFacade.it.listen(page, {
    [NotifyName.WX_ADD_GUIDE_VIEW_CLOSE]() {
      knowsHow = true;
      RPMgr.setIcon(true, page.btnGet);
    },
  });
  page.btnGet.clickHandler = () => {
    if (knowsHow) claimHostReward(page, kind);
    else {
      gameHooks.showTips(Language.zz21);
      pushView(page.btnGet, 'WxAddGuideView');
    }
  };
  return () => CommonProxy.re.markDay(key);
}
