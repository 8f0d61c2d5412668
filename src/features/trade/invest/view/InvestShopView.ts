import { ItemUtils } from '#data/item/ItemUtils';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import type { Pack } from '#kit/view/pack';
import { CmdCode } from '#protocol/codes';
import { CmdPayType, InvestState } from '#protocol/net';
import { InvestShopViewUI } from '#ui/invest/InvestShopView';
import { isShipUnseen } from '../badges';
import { InvestProxy } from '../InvestProxy';
import { InvestRefMgr } from '../InvestRefMgr';

type Row = ReturnType<typeof InvestRefMgr.it.getShopRefs>[number];

/** Supply ship of the guild war: a shop with daily offers that are free, or cost diamonds or real money. */
export class InvestShopView extends view(InvestShopViewUI, eOpenRefId.Invest) {
  private type = 0;

  protected override listens(): EventHandlers {
    return onAny(
      [CmdCode.InvestShopBuy, CmdCode.InvestShopChargeBc, CmdCode.InvestInfo, CmdCode.InvestStateBc],
      this.show,
    );
  }

  protected override onInitUI(): void {
    const rows = InvestRefMgr.it.getShopRefs();
    const firsts = rows.filter(({ type }, i) => rows.findIndex((row) => row.type === type) === i);
    bindTabs(
      this.ui.tab,
      [...firsts].sort((a, b) => a.type - b.type),
      {
        label: ({ typename }) => typename,
        select: ({ type }) => {
          this.type = type;
          this.show();
        },
      },
    );
    if (isShipUnseen()) {
      void PlayerProxy.re.sendPlayerSaveTempData(TEMP_DATA_KEY.INVEST_GIFT, `${TimerUtils.serverTime}`);
    }
  }

  private show(): void {
    const rows = InvestRefMgr.it.getShopRefs().filter(({ type }) => type === this.type);
    this.ui.list.array = rows.map(packOf);
  }
}

function packOf({ refId, name, count, reward, cost, productId: product }: Row): Pack {
  const { getInvestInfoVO: info, sendInvestShopBuy, getShopItemCount } = InvestProxy.re;
  const left = Math.max(0, count - getShopItemCount(refId));
  const isAtPeace = !info || info.state === InvestState.show || info.state === InvestState.ready;
  const goods = {
    name: `${name}(${left}/${count})`,
    rewards: ItemUtils.design2itemList(reward),
    left,
    note: '',
    ...(isAtPeace && { locked: Language.m199 }),
  };
  if (product > 0) return { ...goods, price: { product, payType: CmdPayType.investType, refId } };
  const buy = (times: number) => sendInvestShopBuy(refId, times);
  return cost
    ? { ...goods, price: { items: ItemUtils.design2itemList(cost) }, asks: 'howMany', buy }
    : { ...goods, price: 'free', buy };
}
