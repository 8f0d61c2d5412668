/*
 * Draws one way to build up the guild and carries it out at a tap. `dataSource` takes two kinds of
 * entry: a `ConstructionOption`, which has a daily-style count, a pause and perhaps a price, or
 * the id of a material, which is used up from the bag. Both kinds share the same controls, so
 * `showWay` and `showMaterial` must each set what the other may have changed. Both ask `hasRoom`
 * first when tapped.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import type { PointerEvent } from '#engine/Stage';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { kitHooks } from '#kit/hooks';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { GuildBuildMoneyItemUI } from '#ui/guild/item/GuildBuildMoneyItem';
import { buildersToday, type ConstructionOption } from '../../building';
import { GuildProxy } from '../../GuildProxy';

/** Ids of the items that players can use for construction. */
export const CONSTRUCTION_MATERIALS = [200110, 200111] as const;

const PICTURES = ['hammer', 'brush', 'crown', 'key', 'ingot'];

/** List item for an option of guild construction: free, for diamonds, or with a building material. */
export class GuildBuildMoneyItem extends GuildBuildMoneyItemUI {
  /** Label with the name of the monthly card that makes this construction free. */
  private readonly offer = UIHelper.addMonthCardUnlockItem(this.btnBuild, 0, Language.guildWords.freeWith);

  /**
   * A number is a material's id. With undefined the cell stays as it is.
   */
  set dataSource(way: ConstructionOption | (typeof CONSTRUCTION_MATERIALS)[number] | undefined) {
    if (typeof way === 'number') this.showMaterial(new ItemVO(way));
    else if (way) this.showWay(way);
  }

  private showWay({ row, left, next, price, reward }: ConstructionOption): void {
    // Ids start at 1 and the pictures repeat: with five pictures, id 5 takes index 4 and id 6
    // takes index 0 again.
    this.imgLevel.skin = `ui/kit/icon/${PICTURES[(row.refId - 1) % PICTURES.length]}.png`;
    this.lbTitle.text = row.name;
    this.lbCount.text = `${left}/${row.count}`;
    this.showWorth(row.guildExp, reward);
    const isOpen = left > 0;
    this.boxTip.visible = !isOpen;
    this.btnBuild.show(price);
    // The card is offered only where there is a price to save, and not while recharging is hidden.
    this.offer.monthCard = price && !gameHooks.hideRecharge() ? kitHooks.monthCard(row.monthlyCardId) : null;
    // Switches between the pause and the button. If no construction is left, both stay hidden and
    // the tip shows instead. The red point marks only a construction that is free and can be done
    // now.
    const rests = (on: boolean): void => {
      this.boxCd.visible = isOpen && on;
      this.btnBuild.visible = isOpen && !on;
      RPMgr.setIcon(isOpen && !on && !price, this.btnBuild);
    };
    // Sets the right state at once. The countdown then keeps it up to date and brings back the
    // button when its time reaches 0.
    rests(next > 0);
    countdown(this.lbCd, next, (time) => {
      this.lbCd.text = TimerUtils.leftTime(time);
      rests(time > 0);
    });
    this.btnBuild.btnBuy.clickHandler = (tap: PointerEvent) => {
      // The room is checked before the price, so a player isn't told about missing items when no
      // builder can be added anyway. A free construction skips the price check.
      if (!this.hasRoom()) return;
      if (price && !ItemUtils.checkAndShowConsumeEnoughWithLog([price], tap)) return;
      void submit(this.btnBuild.btnBuy, () => GuildProxy.re.sendGuildConstructReqMsg(row.refId));
    };
  }

  private showMaterial(item: ItemVO): void {
    // The effect holds two numbers joined by an underscore: `500_20` gives 500 experience and 20
    // contribution. A missing item or effect gives an empty text, which `Number` turns into 0, and
    // the contribution then falls back to 0 as well.
    const [exp = 0, contribution = 0] = (ItemRefMgr.it.getItemRef(item.itemRefId)?.effectValue ?? '')
      .split('_')
      .map(Number);
    this.imgLevel.skin = item.getItemIcon();
    this.lbTitle.text = item.itemName;
    this.lbCount.text = item.getBriefBagCount();
    this.showWorth(exp, new ItemVO(eCURRENCY_INITIAL_TYPE.GUILD_CONTRIBUTION, contribution));
    this.boxTip.visible = false;
    this.boxCd.visible = false;
    this.btnBuild.visible = true;
    this.btnBuild.show(new ItemVO(item.itemRefId, 1));
    this.offer.monthCard = null;
    RPMgr.setIcon(false, this.btnBuild);
    // A countdown left from a construction option would otherwise go on calling `rests` and switch
    // the button of this material.
    stopCountdown(this.lbCd);
    this.btnBuild.btnBuy.clickHandler = (tap: PointerEvent) => {
      // Checks for a single piece at the tap, and uses the item only if there is room as well.
      const one = new ItemVO(item.itemRefId, 1);
      if (this.hasRoom() && ItemUtils.checkAndShowConsumeEnoughWithLog([one], tap)) kitHooks.useItem(item);
    };
  }

  private showWorth(exp: number, reward: ItemVO): void {
    this.lbExp.text = `${Language.p50} +${exp}`;
    this.lbReward.text = `${reward.itemName} +${reward.count}`;
  }

  private hasRoom(): boolean {
    // Read at the tap rather than when the cell is drawn, so builders added in the meantime count.
    const { isFull } = buildersToday();
    if (isFull) UIHelper.showTips(Language.p443);
    return !isFull;
  }
}
