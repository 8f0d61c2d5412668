import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { SelectShopViewUI } from '#ui/selectShop/SelectShopView';
import { activityView } from '../../activity/view/activityView';
import { SelectShopProxy } from '../SelectShopProxy';
import { type ChosenPack, slotCount } from '../SelectShopRules';

const { selectShop } = CmdEnumActivityType;
const ROW = 214;
const LINE = 104;
const PER_LINE = 3;

/** Packs with things of her own choice. */
export class SelectShopView extends activityPage(SelectShopViewUI, selectShop, eOpenRefId.SelectShop) {
  protected override listens(): Listens {
    const { SelectShopInfo, SelectShopConfirm, SelectShopBuyBc, ProductInfo } = CmdCode;
    return on([SelectShopInfo, SelectShopConfirm, SelectShopBuyBc, ProductInfo], this.updateUI);
  }

  protected override onInitUI(): void {
    const activity = activityView(this, selectShop);
    if (!activity) return;
    const { list, titleName } = this.ui;
    titleName.text = activity.activityName;
    list.enableAutoCellSize((pack: ChosenPack) => ROW + LINE * Math.floor((slotCount(pack) - 1) / PER_LINE));
    SelectShopProxy.re.markSeen();
    void SelectShopProxy.re.sendSelectShopInfo(activity.activityId);
  }

  protected override updateUI(): void {
    this.ui.list.array = SelectShopProxy.re.packs;
  }
}
