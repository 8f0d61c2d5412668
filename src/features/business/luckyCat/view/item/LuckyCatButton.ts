/*
 * Keeps a button in step with one shop's cat. `show` stores the shop's id and draws the state, and
 * the messages listed in the constructor call it again with that id. A tap only sends
 * `IndustryLuckyCatOpen`; its handler in the feature chooses the view.
 */
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { findProductPrice } from '#kit/view/pack';
import { CmdCode } from '#protocol/codes';
import { LuckyCatButtonUI } from '#ui/luckyCat/item/LuckyCatButton';
import { luckyCatBadges } from '../../badges';
import { LuckyCatProxy } from '../../LuckyCatProxy';
import { LuckyCatRefMgr } from '../../LuckyCatRefMgr';

const { BuildingCatLevelUp, BuildingCatActiveBc, BuildingDailyReward, ProductInfo } = CmdCode;

/** Button that opens a shop's lucky cat. Shows the cat's level, or its price before the purchase. */
export class LuckyCatButton extends LuckyCatButtonUI {
  private building = 0;

  constructor() {
    super();
    this.on('click', this, () => AppFacade.it.sendNotification(NotifyName.IndustryLuckyCatOpen, this.building));
    // `BuildingDailyReward` also comes at midnight from `dealOClock`, which brings `imgTips` back
    // for the new day.
    const news = [BuildingCatLevelUp, BuildingCatActiveBc, BuildingDailyReward, ProductInfo] as const;
    AppFacade.it.listen(
      this,
      onAny(news, () => this.show(this.building)),
    );
  }

  show(building: number): void {
    this.building = building;
    const cat = LuckyCatProxy.re.getLuckyCatVO(building);
    const isHere = LuckyCatProxy.re.isBuyLuckyCat(building);
    const price = findProductPrice(LuckyCatRefMgr.it.getBuildingCatRef(building)?.productId ?? 0)?.price ?? '';
    // Without a cat, the button stays hidden until its price is known; `ProductInfo` then draws it
    // again.
    this.visible = !gameHooks.hideRecharge() && (isHere || price !== '');
    this.imgCat.skin = `ui/luckyCat/cat${building}.png`;
    this.imgCat.gray = !isHere;
    const offer = GlobalData.player.isNewcomer ? Language.luckyCat : price;
    // `cat!` holds because `isHere` requires a record with a level above 0.
    this.lblLevel.text = isHere ? `Lv.${cat!.catLevel}` : offer;
    this.imgTips.visible = cat?.canDailyReward() ?? false;
    RPMgr.setNode(this, luckyCatBadges.path(building, 'LuckyCat'));
  }
}
