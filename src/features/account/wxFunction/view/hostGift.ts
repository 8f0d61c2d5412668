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

export type HostGiftPage = HostGiftUI & Node;

export function showReward({ listReward }: HostGiftUI, kind: WxRewardType): void {
  listReward.array = ItemUtils.design2itemList(WxRewardRefMgr.it.getWxRewardRefById(kind)?.reward ?? '');
}

export const claimHostReward = ({ btnGet }: HostGiftUI, kind: WxRewardType): void =>
  void submit(btnGet, () => WxFunctionProxy.re.sendWxReward(kind));

/**
 * Sets up a page that rewards the player for adding the game to the mini programs or the home screen. The client can't
 * check whether this was done, so the reward can be claimed once the player has seen the guide. Returns a callback to
 * run each time the page is shown.
 */
export function bindAddGamePage(page: HostGiftPage, kind: WxRewardType, key: string): () => void {
  let knowsHow = false;
  showReward(page, kind);
  // Each page listens, so viewing the guide once unlocks the rewards of all pages.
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
