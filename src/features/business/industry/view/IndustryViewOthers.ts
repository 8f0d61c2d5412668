/*
 * Shows a room built from another player's data and lets the player send that player a flower.
 * `updateUI` creates the room empty, gives its script the shops from `args`, and only then fills
 * it. The flower list keeps the selection, which `give` reads together with the give state to
 * decide between a tip and a request. The reply comes back through `listens`, and `onGiven` writes
 * it into the same shops object that the room script reads.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { BuildingRefMgr } from '#features/business/building/BuildingRefs';
import { flowerEffect, isFlowerFree, replaceFlower } from '#features/business/building/FlowerRules';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import { type BuildingFlowerRef, IndustryRefMgr } from '#features/business/building/IndustryRefs';
import type { OtherPlayerShops } from '#features/people/friend/FriendProxy';
import { ECommonState } from '#framework/enums/views';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdFlowerAddVO, type CmdFlowerGiftVO } from '#protocol/net';
import { IndustryViewOthersUI } from '#ui/industry/IndustryViewOthers';
import type { IndustryScene } from '../createRoomClass';
import { IndustryUtils } from './IndustryUtils';
import { IndustryViewOthersScript } from './IndustryViewOthersScript';

/**
 * Another player's shops, the id of the shop to show, and that player's name if known. Shop id 0 means that no shop has
 * room for a flower.
 */
type Args = readonly [shops: OtherPlayerShops, building: number, owner?: string];

/**
 * Scale of the room in this view. The scroll position in `updateUI` must use the same factor, or
 * the room is off centre.
 */
const SIZE = 0.8;

interface Cell {
  readonly imgCard: Image;
  readonly imgItem: Image;
  readonly lbName: Label;
  readonly lbEffect: Label;
  readonly lbCount: Label;
}

/** Shop of another player, where the player can give a flower. */
export class IndustryViewOthers extends view(IndustryViewOthersUI)<Args> {
  private scene: IndustryScene | null = null;

  protected override listens(): EventHandlers {
    return {
      // A reply without a record changes nothing.
      [CmdCode.BuildingFlowerSend]: ({ record }) => record && this.onGiven(record),
      // After midnight (`HourRefreshBc`), the player can give flowers again.
      ...onAny([CmdCode.ItemBc, CmdCode.HourRefreshBc], this.showFlowers),
    };
  }

  protected override onInitUI(): void {
    const { listFlower, btnGive } = this.ui;
    listFlower.renderHandler = (cell: Cell, index: number) => this.showFlower(cell, index);
    listFlower.array = IndustryRefMgr.it.getFlowerRefs();
    // The first row is selected from the start, so `flower` has a row to return before the player
    // taps one.
    listFlower.selectedIndex = 0;
    listFlower.selectEnable = true;
    listFlower.selectHandler = () => this.showFlowers();
    btnGive.clickHandler = () => this.give();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [shops, building, owner = ''] = this.args;
    // `updateUI` can run again with other arguments, so the previous room is removed before a new
    // one is created.
    this.scene?.destroy();
    // Created unfilled because the script has no `shops` yet. Id 0 matches no room class and gives
    // null, which leads to the `boxNone` message.
    this.scene = IndustryUtils.getScene(building, true, false);
    const whose = owner && StringUtil.format(Language.someonesShop, owner);
    // Without a building for this id, the title falls back to the owner's text, which is itself
    // empty if the owner's name is unknown.
    ui.lblName.text = BuildingRefMgr.it.getBuildingRefById(building)?.name ?? whose;
    ui.imgOwner.visible = owner !== '' && this.scene !== null;
    ui.lblOwner.text = whose;
    ui.boxNone.visible = this.scene === null;
    ui.boxNone.text = Language.noOpenShop;
    // Comes before the early return, so the button and the list are also up to date when there is
    // no room.
    this.showFlowers();
    if (!this.scene) return;
    const script = this.scene.addScript(IndustryViewOthersScript);
    // Must be set before `flush`, because the script's getters read the level, furniture and
    // flowers from it.
    script.shops = shops;
    script.flush();
    ui.panel.addChild(this.scene.scale(SIZE));
    // Scrolls to the horizontal middle. A room 1000 wide is 800 after scaling, so in a panel 600
    // wide the offset is (800 - 600) / 2 = 100.
    ui.panel.scrollTo((this.scene.width * SIZE - ui.panel.width) / 2, 0);
  }

  private get flower(): BuildingFlowerRef {
    return this.ui.listFlower.selectedItem;
  }

  private isFree({ itemRefId }: BuildingFlowerRef): boolean {
    // The first row supplies both the flower id and the daily allowance that the free check
    // compares against.
    const [first] = IndustryRefMgr.it.getFlowerRefs();
    const { giveTimer } = IndustryProxy.re.getFlowerInfoVO();
    return isFlowerFree(itemRefId, first!.itemRefId, giveTimer, first!.dailyFree);
  }

  private showFlowers(): void {
    const { listFlower, btnGive } = this.ui;
    listFlower.refresh();
    const state = IndustryProxy.re.getFlowerInfoVO().isGiveState(this.args[0].playerId);
    // Gray is only a look here: the click handler stays in place, and `give` answers the tap with
    // a tip that tells the reason.
    btnGive.gray = state !== ECommonState.Can || this.args[1] === 0;
    btnGive.label = state === ECommonState.Already ? Language.givenToday : Language.giveFlower;
  }

  private showFlower({ imgCard, imgItem, lbName, lbEffect, lbCount }: Cell, index: number): void {
    const row = IndustryRefMgr.it.getFlowerRefs()[index]!;
    const item = new ItemVO(row.itemRefId, 1);
    const free = IndustryProxy.re.getFlowerInfoVO().getFreeTimer;
    imgCard.skin = `ui/kit/card${index === this.ui.listFlower.selectedIndex ? 'On' : ''}.png`;
    imgItem.skin = item.getItemIcon();
    lbName.text = item.itemName;
    // The effect is in hundredths of a percent: 250 is shown as +2.5%.
    lbEffect.text = `+${flowerEffect(row) / 100}%`;
    lbCount.text = this.isFree(row)
      ? StringUtil.format(Language.flowerFree, free)
      : StringUtil.format(Language.flowerOwned, item.getBagCount());
  }

  private give(): void {
    const [{ playerId }, building] = this.args;
    const { flower } = this;
    const state = IndustryProxy.re.getFlowerInfoVO().isGiveState(playerId);
    // The order decides which tip wins: a missing place for the flower is reported before the give
    // state. The bag is checked last, and only if the flower isn't free, since `||` stops at a
    // free one.
    if (building === 0) gameHooks.showTips(Language.w65);
    else if (state === ECommonState.Already) gameHooks.showTips(Language.w59);
    else if (state === ECommonState.No) gameHooks.showTips(Language.w60);
    else if (this.isFree(flower) || ItemUtils.checkAndShowConsumeEnough([new ItemVO(flower.itemRefId, 1)])) {
      void submit(this.ui.btnGive, () => IndustryProxy.re.sendBuildingFlowerSend(playerId, building, flower.itemRefId));
    }
  }

  /** Saves the flower that the player has just given in the other player's shop data, and shows it. */
  private onGiven(record: CmdFlowerGiftVO): void {
    // `effectInfo` is changed in place. The room script holds the same `shops` object, so it sees
    // the new flower without being handed anything.
    const { effectInfo } = this.args[0];
    const { buildingId } = record;
    const vases = effectInfo.find((one) => one.buildingId === buildingId);
    // A shop that already has an entry gets an updated record list. Otherwise an entry is added
    // with this flower as its only record.
    if (vases) vases.effectRecord = replaceFlower(vases.effectRecord, record);
    else effectInfo.push(new CmdFlowerAddVO({ buildingId, effectRecord: [record] }));
    this.showFlowers();
  }
}
