/*
 * Offers three ways to give red packets, each with its own daily count. The counts come from the
 * spokesman data in the proxy, and the replies to the requests run updateUI again, so the buttons
 * follow what the server reports. Packets for friends are chosen in a separate view, whereas those
 * for the server and the guild are sent from here after a confirmation. Players who aren't
 * spokesman can open the view too, but get a tip instead of sending.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SpokesmanGiveRedBagViewUI } from '#ui/spokesman/SpokesmanGiveRedBagView';
import { spokesmanCtrl } from '../badges';
import { SpokesmanProxy } from '../SpokesmanProxy';
import { spokesmanConfig } from '../SpokesmanRules';

/** Sends the spokesman's daily red packets: to friends, to the whole server or to the guild. */
export class SpokesmanGiveRedBagView extends view(SpokesmanGiveRedBagViewUI) {
  protected override listens(): EventHandlers {
    const { SpokesmanInfo, SpokesmanRedPackage, SpokesmanGlobalRedPackage, SpokesmanGuildRedPackage } = CmdCode;
    return onAny(
      [SpokesmanInfo, SpokesmanRedPackage, SpokesmanGlobalRedPackage, SpokesmanGuildRedPackage],
      this.updateUI,
    );
  }

  protected override onInitUI(): void {
    const { btnGiveRedBag, btnFullRedBag, btnGuildRedBag, lbMax } = this.ui;
    lbMax.text = spokesmanConfig().exclusiveC;
    RPMgr.setNode(btnGiveRedBag, spokesmanCtrl.path('rp'));
    RPMgr.setNode(btnFullRedBag, spokesmanCtrl.path('global'));
    RPMgr.setNode(btnGuildRedBag, spokesmanCtrl.path('guild'));
    // Needs at least one packet left today, since the detail view is only useful for sending;
    // otherwise a tip appears.
    btnGiveRedBag.clickHandler = () => {
      if (SpokesmanProxy.re.infoVO.dailyRPCount > 0) pushView(btnGiveRedBag, 'SpokesmanRedBagDetailView');
      else gameHooks.showTips(Language.z18);
    };
    btnFullRedBag.clickHandler = () => this.giveAll();
    btnGuildRedBag.clickHandler = () => this.giveGuild();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { isSpokesman, infoVO } = SpokesmanProxy.re;
    ui.listReward.array = ItemUtils.design2itemList(spokesmanConfig().rpReward);
    // Image and button take turns: with a count of 1 the button shows, and with 0 the image
    // replaces it. The guild packet works the same way.
    ui.giveImg1.visible = infoVO.dailyGlobalCount <= 0;
    ui.btnFullRedBag.visible = !ui.giveImg1.visible;
    ui.giveImg2.visible = infoVO.dailyGuildCount <= 0;
    ui.btnGuildRedBag.visible = !ui.giveImg2.visible;
    ui.lbCount.text = infoVO.dailyRPCount;
    ui.recordView.setData();
    ui.btnGiveRedBag.visible = isSpokesman;
    ui.boxOffice.visible = !isSpokesman;
  }

  /**
   * Checks the office before the count. Other players get one of two tips, depending on whether
   * the server packet is still there, and the spokesman gets a tip once it is used up. The request
   * is sent only after the player confirms.
   */
  private giveAll(): void {
    const { isSpokesman, infoVO, sendSpokesmanGlobalRedPackage } = SpokesmanProxy.re;
    const isLeft = infoVO.dailyGlobalCount > 0;
    if (!isSpokesman) gameHooks.showTips(isLeft ? Language.zz59 : Language.zz57);
    else if (!isLeft) gameHooks.showTips(Language.z18);
    else UIHelper.showCommonTipsView(Language.zz65, () => submit(this.ui.btnFullRedBag, sendSpokesmanGlobalRedPackage));
  }

  /**
   * Works like giveAll(), but checks the guild first: without a guild even the spokesman gets only
   * the tip about it, whatever the count is.
   */
  private giveGuild(): void {
    const { isSpokesman, infoVO, sendSpokesmanGuildRedPackage } = SpokesmanProxy.re;
    const isLeft = infoVO.dailyGuildCount > 0;
    if (GlobalData.player.guildId <= 0) gameHooks.showTips(Language.p176);
    else if (!isSpokesman) gameHooks.showTips(isLeft ? Language.zz60 : Language.zz58);
    else if (!isLeft) gameHooks.showTips(Language.z18);
    else UIHelper.showCommonTipsView(Language.zz66, () => submit(this.ui.btnGuildRedBag, sendSpokesmanGuildRedPackage));
  }
}
