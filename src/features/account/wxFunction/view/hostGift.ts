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

export type HostGift = HostGiftUI & Node;

export function showReward({ listReward }: HostGiftUI, kind: WxRewardType): void {
  listReward.array = ItemUtils.design2itemList(WxRewardRefMgr.it.getWxRewardRefById(kind)?.reward ?? '');
}

export const claim = ({ btnGet }: HostGiftUI, kind: WxRewardType): void =>
  void submit(btnGet, () => WxFunctionProxy.re.sendWxReward(kind));

/**
 * A page for a step that the client can't see: whoever looked at how it is done is believed. Gives what runs whenever
 * the page is shown.
 */
export function addingPage(page: HostGift, kind: WxRewardType, key: string): () => void {
  let knowsHow = false;
  showReward(page, kind);
  // One look at the guide is enough for all such pages.
  AppFacade.it.listen(page, {
    [NotifyName.WX_ADD_GUIDE_VIEW_CLOSE]() {
      knowsHow = true;
      RPMgr.setIcon(true, page.btnGet);
    },
  });
  page.btnGet.clickHandler = () => {
    if (knowsHow) claim(page, kind);
    else {
      gameHooks.showTips(Language.zz21);
      pushView(page.btnGet, 'WxAddGuideView');
    }
  };
  return () => CommonProxy.re.markDay(key);
}
