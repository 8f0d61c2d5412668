import { GlobalData } from '#data/player/GlobalData';
import { Timeline } from '#engine/Timeline';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { findProductPrice } from '#kit/view/pack';
import { WidgetLuckyCatUI } from '#ui/luckyCat/item/WidgetLuckyCat';
import { LuckyCatRefMgr } from '../../LuckyCatRefMgr';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent to open a shop's lucky cat, or the offer to buy the cat. The value is the shop's id. */
    [NotifyName.IndustryLuckyCatOpen]: number;
  }
}

const [LOW, HIGH] = [60, 50];

/** Lucky cat inside a shop, or an empty cushion with the price if the player hasn't bought the cat. */
export class WidgetLuckyCat extends WidgetLuckyCatUI {
  private building = 0;
  private readonly bobbing = new Timeline().to(this.imgTips, { y: LOW }, 500).to(this.imgTips, { y: HIGH }, 500);

  constructor() {
    super();
    this.on('click', this, () => AppFacade.it.sendNotification(NotifyName.IndustryLuckyCatOpen, this.building));
  }

  /** Shows the lucky cat, or a cushion if the shop has no cat. Taps only work in the player's own shop. */
  show(building: number, isBought: boolean, isOwn: boolean): void {
    const product = LuckyCatRefMgr.it.getBuildingCatRef(building)?.productId ?? 0;
    const isOffered = isOwn && !isBought && !gameHooks.hideRecharge();
    this.imgCat.skin = `ui/luckyCat/cat${building}.png`;
    this.imgLock.skin = `ui/luckyCat/cushion${building}.png`;
    this.imgCat.visible = isBought;
    this.imgLock.visible = !isBought;
    const price = (isOffered && findProductPrice(product)?.price) || '';
    this.lblDesc.text = price && GlobalData.player.isNewcomer ? Language.luckyCat : price;
    this.imgTips.visible = isOffered;
    this.bobbing.stop();
    if (isOffered) this.bobbing.play(true);
    this.building = building;
    this.mouseEnabled = isOwn;
  }

  protected override onDestroy(): void {
    this.bobbing.destroy();
  }
}
