import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import type { ItemBox } from '#kit/item/ItemBox';
import { bindPurchaseButton } from '#kit/view/pack';
import { pushView } from '#kit/view/tap';
import { CmdPayType } from '#protocol/net';
import { SelectShopViewItemUI } from '#ui/selectShop/item/SelectShopViewItem';
import { SelectShopProxy } from '../../SelectShopProxy';
import type { CustomPack, PackCandidate } from '../../SelectShopRules';

/** Converts an item that the player can select for a pack to an `ItemVO`. Returns null for an empty slot. */
export const candidateItem = (candidate: PackCandidate | null): ItemVO | null =>
  ItemUtils.design2itemList(candidate?.item)[0] ?? null;

/** Cell of `SelectShopView`: a pack with its fixed reward, and with slots for the items that the player selects. */
export class SelectViewItem extends SelectShopViewItemUI {
  override $varName = 'SelectViewItem';

  set dataSource(pack: CustomPack) {
    this.setData(pack);
  }

  setData(pack: CustomPack): void {
    const { btnBuy, imgFinish, lbName, lbVip, listReward, vReward } = this;
    const { re } = SelectShopProxy;
    const left = re.leftOf(pack);
    const slots = re.slotsOf(pack);
    vReward.setData(ItemUtils.design2itemList(pack.reward)[0]);
    lbName.text = `${pack.name} (${left}/${pack.count})`;
    btnBuy.visible = left > 0;
    const { productId: product, refId, name } = pack;
    bindPurchaseButton(btnBuy, { product, payType: CmdPayType.SelectShop, refId }, { vip: lbVip, name });
    // Open the selection dialog instead of the payment: all slots must be filled before the purchase.
    if (slots.includes(null)) btnBuy.clickHandler = () => pushView(btnBuy, 'SelectShopDialog', [pack, slots]);
    lbVip.visible = left > 0;
    imgFinish.visible = left === 0;
    listReward.renderHandler = (box: ItemBox) => {
      box.showTipsEnable = false;
      if (!box.vo) box.setLabNum(Language.selectOne);
    };
    listReward.array = slots.map(candidateItem);
    listReward.tapHandler = () => {
      if (left > 0) pushView(listReward, 'SelectShopDialog', [pack, slots]);
      else gameHooks.showTips(Language.p960);
    };
  }
}
