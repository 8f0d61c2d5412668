import { ItemUtils } from '#data/item/ItemUtils';
import { type BadgeOptions, RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { ItemComposeRefMgr } from '#data/ref/tables/ItemRefs';
import type { Node } from '#engine/Node';
import { Label } from '#engine/ui/Label';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Global } from '#framework/util/Global';
import { CmdCode } from '#protocol/codes';
import { MainCityTabView3UI } from '#ui/mainCity/MainCityTabView3';
import { MainCityTab } from '../MainCityTab';

/**
 * Position of the badges on the tab buttons. The upper part of the buttons is behind the task display, so the badges
 * are placed lower.
 */
const BADGE_POSITION: BadgeOptions = { callback: (icon) => Object.assign(icon, { right: 8, y: 50 }) };

/** Tab bar at the bottom of the main city. Only reports taps; `MainCityView` switches the tab. */
export class MainCityTabView3 extends MainCityTabView3UI {
  constructor() {
    super();
    const tabs: readonly (readonly [Node, MainCityTab])[] = [
      [this.btnHome, MainCityTab.Home],
      [this.btnMainShop, MainCityTab.mainShop],
      [this.btnMainCity, MainCityTab.Building],
      [this.btnRencai, MainCityTab.Talent],
      [this.btnZhuxian, MainCityTab.Mainline],
      [this.btnBag, MainCityTab.Bag],
    ];
    for (const [button, tab] of tabs) {
      button.on('click', this, () => EventCenter.event(NotifyName.MAIN_CITY_CHANGE_TAB, tab));
    }
    AppFacade.it.listen(this, {
      ...onAny([NotifyName.FUC_OPEN_NEW, CmdCode.FuncCloseBc], this.updateGrey),
      ...onAny([CmdCode.ItemBc, NotifyName.CLICK_BAG_ITEM, NotifyName.OPEN_BAG], this.updateBag),
    });
    RPMgr.setNode(this.btnHome, RPPathMgr.fnId(eOpenRefId.leaf), undefined, BADGE_POSITION);
    RPMgr.setNode(this.btnMainShop, RPPathMgr.fnId(eOpenRefId.mainShop), undefined, BADGE_POSITION);
    RPMgr.setNode(this.btnMainCity, RPPathMgr.fnId(eOpenRefId.industry), undefined, BADGE_POSITION);
    RPMgr.setNode(this.btnRencai, RPPathMgr.fnId(eOpenRefId.talent), undefined, BADGE_POSITION);
    RPMgr.setNode(this.btnZhuxian, RPPathMgr.fnId(eOpenRefId.main), undefined, BADGE_POSITION);
    this.updateBag();
    this.refresh();
  }

  refresh(): void {
    this.updateGrey();
    const tab = Global.curMainCityTab;
    this.mark(this.btnHome, [this.homeBg, this.imgHome2], this.imgHome, tab === MainCityTab.Home);
    this.mark(this.btnMainShop, [this.mainShopBg, this.imgMainShop2], this.imgMainShop, tab === MainCityTab.mainShop);
    this.mark(this.btnMainCity, [this.mainCityBg, this.imgMainCity2], this.imgMainCity, tab === MainCityTab.Building);
  }

  private mark(button: Node, lit: readonly Node[], plain: Node, on: boolean): void {
    for (const node of lit) node.visible = on;
    plain.visible = !on;
    const name = button.getChildByName('lbName');
    if (name instanceof Label) name.role = on ? 'tabOn' : 'tab';
  }

  private updateGrey(): void {
    this.btnHome.gray = gameHooks.functionClosed(eOpenRefId.leaf) !== '';
    this.btnRencai.gray = gameHooks.functionClosed(eOpenRefId.talent) !== '';
  }

  /** Shows a badge if the player can combine items in the bag. */
  private updateBag(): void {
    const recipes = ItemComposeRefMgr.it.getItemComposeRefByShow();
    RPMgr.setIcon(
      recipes.some(({ consumeGoods }) => ItemUtils.isCostEnough(consumeGoods)),
      this.btnBag,
      undefined,
      BADGE_POSITION,
    );
  }
}
