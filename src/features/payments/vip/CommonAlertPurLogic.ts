import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import type { PointerEvent } from '#engine/Stage';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { pushView, submit } from '#kit/view/tap';
import { VipProxy } from './VipProxy';
import { vipItemLimits } from './VipRefs';

/** Sells more of an item that is restored over time, such as postcards, after the player has confirmed the price. */
export class CommonAlertPurLogic {
  onClickAdd(itemId: number, { currentTarget: control }: PointerEvent): void {
    const { count: left, cost } = VipProxy.re.getModuleLeftBuyCount(itemId);
    const [price] = cost;
    const [reward] = ItemUtils.design2itemList(vipItemLimits(GlobalData.player.vipLevel, itemId)?.reward);
    if (left <= 0 || !price || !reward) {
      gameHooks.showTips(Language.p121);
      return;
    }
    const { p117, p118, p119, p120 } = Language;
    pushView(control, 'CommonAlertDialog', {
      price: {
        label: p117,
        icon: price.getItemIcon(),
        amount: `${price.count}${p118}${reward.count}${p119}${reward.itemName}`,
        note: `(${p120}${left}${p119})`,
      },
      confirm: () => {
        if (!ItemUtils.checkAndShowConsumeEnough(cost)) return;
        void submit(control, () => VipProxy.re.requestVipBuyModuleChallengeCount(itemId));
      },
    });
  }
}
