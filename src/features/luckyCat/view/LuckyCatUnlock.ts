import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import type { List } from '#engine/ui/List';
import { type Listens, on } from '#framework/facade/Bodies';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { setListItemMiddle } from '#kit/list/fitList';
import { moneyOffer } from '#kit/view/pack';
import { ask } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { LuckyCatUnlockUI } from '#ui/luckyCat/LuckyCatUnlock';
import { BuildingRefMgr } from '../../building/BuildingRefs';
import { LuckyCatRefMgr } from '../LuckyCatRefMgr';
import { levelsInReach } from '../LuckyCatRules';

/** Offers a cat for a shop, with all that she would bring at once. */
export class LuckyCatUnlock extends view(LuckyCatUnlockUI)<number> {
  protected override listens(): Listens {
    return { ...on([CmdCode.BuildingCatActiveBc], this.destroy), ...on([CmdCode.ProductInfo], this.updateUI) };
  }

  protected override updateUI(): void {
    const { ui, args: building } = this;
    const { levelItemId, productId, accReward } = LuckyCatRefMgr.it.getBuildingCatRef(building)!;
    const levels = LuckyCatRefMgr.it.getCatLevelRefs();
    const reached = levels.slice(0, levelsInReach(levels, ItemProxy.re.getCount(levelItemId)));
    const { level, makeMoneySpeed } = reached.at(-1)!;
    const rewards: ItemVO[] = [];
    for (const { reward } of reached) ItemUtils.addItem(rewards, ItemUtils.design2itemList(reward));
    ui.imgCat.skin = `ui/luckyCat/cat${building}.png`;
    ui.lblName.text = Language.catNames[building - 1]!;
    ui.lblDesc.text = StringUtil.format(Language.m88, BuildingRefMgr.it.getBuildingRefById(building)!.name);
    ui.lblEffect.text = StringUtil.format(Language.m90, makeMoneySpeed);
    ui.lblReach.text = StringUtil.format(Language.m77, level);
    showItems(ui.listGift, ItemUtils.design2itemList(accReward));
    showItems(ui.listReward, rewards);
    const offer = moneyOffer(productId);
    ui.btnBuy.label = offer?.price ?? Language.notBuiltYet;
    ui.btnBuy.disabled = offer === null;
    ui.lblVip.text = offer ? StringUtil.format(Language.m76, offer.vip) : '';
    ui.btnBuy.clickHandler = () => offer && ask(ui.btnBuy, () => offer.order(CmdPayType.buildingCat, `${building}`));
  }
}

function showItems(list: List, items: readonly ItemVO[]): void {
  setListItemMiddle(list, items.length, items.length);
  list.array = items;
}
