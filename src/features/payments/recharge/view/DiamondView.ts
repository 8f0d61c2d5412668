import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { DyRechargeEggProxy } from '#features/payments/rechargeEgg/DyRechargeEggProxy';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { view } from '#framework/view/view';
import { orderProduct } from '#kit/view/pack';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { DiamondViewUI } from '#ui/recharge/DiamondView';
import { ORDER_PAUSE_MS, RechargeProxy } from '../RechargeProxy';
import type { RechargeVO } from '../RechargeVO';

/** Tab that sells diamonds. */
export class DiamondView extends view(DiamondViewUI, 0, BaseTabMediator) {
  /** True during an order and for a moment afterwards, to block further orders. */
  private isOrdering = false;

  protected override listens(): EventHandlers {
    const { DyRechargeEggInfo, DyRechargeEggRechargeBc, PaySuccess, ProductInfo } = CmdCode;
    return {
      ...onAny([ProductInfo, PaySuccess, DyRechargeEggInfo, DyRechargeEggRechargeBc], this.updateUI),
      [CmdCode.PlayerBc]: () => this.ui.vipInfo.update(),
    };
  }

  protected override onInitUI(): void {
    this.ui.list.tapHandler = (product, cell) => void this.order(cell, product);
    this.requestEgg();
  }

  /** Loads the egg that the player has drawn in an activity. An egg adds diamonds to the next payment. */
  private requestEgg(): void {
    const { records, requestRechargeEggInfo } = DyRechargeEggProxy.re;
    const nest = records.get();
    if (nest && !nest.curBallId) void requestRechargeEggInfo(nest.activity.activityId);
  }

  protected override updateUI(): void {
    const { list, vipInfo } = this.ui;
    list.array = RechargeProxy.re.getRechargeVOByPayType(CmdPayType.Diamond);
    vipInfo.update();
  }

  override byTabChanged(): void {
    this.updateUI();
  }

  private async order(tapped: Node, { payConfig }: RechargeVO): Promise<void> {
    if (this.isOrdering) {
      gameHooks.showTips(Language.orderUnderWay);
      return;
    }
    this.isOrdering = true;
    const rest = (): void => {
      this.isOrdering = false;
    };
    if (await orderProduct(tapped, { product: payConfig.rechargeId })) clock.once(ORDER_PAUSE_MS, this, rest);
    else rest();
  }
}
