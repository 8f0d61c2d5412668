import { ItemUtils } from '#data/item/ItemUtils';
import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { markTabDone } from '#kit/tab/markTabDone';
import { bindPager } from '#kit/view/bindPager';
import { bindTabs } from '#kit/view/bindTabs';
import { bindPurchaseButton } from '#kit/view/pack';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { VipChargeGiftUI } from '#ui/vip/VipChargeGift';
import { VipProxy } from '../VipProxy';
import { VipLevelRefMgr, type VipLimitGiftRef } from '../VipRefs';

const { format } = StringUtil;

/** Shop for packs that are sold for real money. Each pack requires a VIP level and can be bought once. */
export class VipChargeGift extends view(VipChargeGiftUI, eOpenRefId.VipChargeGift)<number | undefined> {
  private row!: VipLimitGiftRef;
  private readonly rows = VipLevelRefMgr.it.getVipLimitGiftRefs();
  private packs!: { go(row: VipLimitGiftRef): void };

  protected override listens(): EventHandlers {
    return onAny([CmdCode.VipChargeGiftBc, CmdCode.ProductInfo, CmdCode.PlayerBc], this.showRow);
  }

  protected override onInitUI(): void {
    const { ui, rows } = this;
    this.packs = bindPager(
      ui,
      () => rows,
      (row) => {
        ui.tab.selectedIndex = rows.indexOf(row);
      },
    );
    CommonProxy.re.markDay(CommonName.VipChargeGiftRP);
  }

  protected override updateUI(): void {
    const { rows, args } = this;
    const level = args || GlobalData.player.vipLevel;
    const first = rows.findIndex(({ vipLevel }) => vipLevel === level);
    bindTabs(this.ui.tab, rows, {
      label: ({ vipLevel }) => format(Language.m83, vipLevel),
      first: Math.max(0, first),
      select: (row) => {
        this.row = row;
        this.packs.go(row);
        this.ui.show.setData(row.vipLevel);
        this.showRow();
      },
    });
  }

  private showRow(): void {
    const { ui, row } = this;
    const { local_money_signal: sign, m82, m84, p118, y194 } = Language;
    const isBought = VipProxy.re.isBuyChargeGift(row.vipLevel);
    ui.lblDesc.text = format(m82, row.vipLevel);
    ui.list.array = ItemUtils.design2itemList(row.reward);
    ui.boxBuy.visible = !isBought;
    ui.imgSoldOut.visible = isBought;
    ui.lblOld.text = `${y194}${sign}${row.oldPrice}`;
    const { productId: product, vipLevel: refId } = row;
    bindPurchaseButton(
      ui.btnBuy,
      { product, payType: CmdPayType.vipChargeGift, refId },
      { vip: ui.lblVipExp, label: (price) => `${price}${p118}` },
    );
    if (GlobalData.player.vipLevel < refId) {
      ui.btnBuy.clickHandler = () => gameHooks.showTips(format(m84, refId));
    }
    for (const [index, item] of ui.tab.items.entries()) {
      markTabDone(item, VipProxy.re.isBuyChargeGift(this.rows[index]!.vipLevel));
    }
  }
}
