/*
 * Shows a running guild bargain with its price, its hagglers and one button that first haggles and
 * then buys. The argument identifies the bargain, but the cuts come from `GuildBargainProxy`,
 * which `updateUI` points at this bargain before anything is drawn. Taps send requests or open the
 * purchase dialog; the resulting messages call `show`, which redraws from the proxy. When the time
 * is up the view destroys itself, and `onClose` takes the dialogs along.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Label } from '#engine/ui/Label';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { viewCloser } from '#kit/view/viewCloser';
import { CmdCode } from '#protocol/codes';
import type { CmdGuildBargainActivityVO } from '#protocol/net';
import { GuildBargainViewUI } from '#ui/guildBargain/GuildBargainView';
import { bargainPrice, canBuyBargain, hasHaggled } from '../BargainRules';
import { bargainBadgePath } from '../badges';
import { bargainEnd, type GuildBargainGiftRef, GuildBargainGiftRefMgr } from '../GuildBargainGiftRefMgr';
import { GuildBargainProxy } from '../GuildBargainProxy';

type Row = Readonly<Record<'lbName' | 'lbCount', Label>>;

const MASK = 0.6;

/**
 * Both dialogs belong to the bargain in this view and mustn't outlive it.
 */
const closeBargainDialogs = viewCloser('GuildBargainTipsDialog', 'GuildBargainDialog');

/** View of the guild's regular bargain. Each member can haggle once to lower the price for all, and then buy. */
export class LocalGuildBargainView extends view(GuildBargainViewUI, eOpenRefId.guildBargain)<
  readonly [CmdGuildBargainActivityVO]
> {
  static override readonly NAME: string = 'LocalGuildBargainView';

  protected override listens(): EventHandlers {
    const { GuildBargainActivity, GuildBargainActivityBuy, GuildBargainActivityBc } = CmdCode;
    return {
      ...onAny([GuildBargainActivityBuy, GuildBargainActivityBc], this.show),
      // The answer to the player's own haggling. It alone opens the dialogue, while cuts by others
      // arrive as broadcasts and just redraw the view.
      [GuildBargainActivity]: () => {
        this.show();
        ViewMgr.it.push('GuildBargainDialog', [this.goods.dialogue2]);
      },
    };
  }

  /**
   * Relies on the table having at least one row.
   */
  private get goods(): GuildBargainGiftRef {
    return GuildBargainGiftRefMgr.it.getAllRefs()[0]!;
  }
  /**
   * Converted to a plain number, since the value in the message may be a long and would then fail
   * the comparison with `===` in `updateUI`.
   */
  private get startTime(): number {
    return longToNumber(this.args[0].startTime);
  }

  protected override onInitUI(): void {
    const { ui, goods } = this;
    ViewMgr.it.setDialogMaskAlpha(MASK);
    ui.lbDesc.text = goods.dialogue1;
    ui.lbOldPrice.text = `${goods.price}`;
    ui.listItem.array = ItemUtils.design2itemList(goods.reward);
    // Renders the rows that `show` puts into `ui.list.array`, so the two must agree on `name` and
    // `count`.
    ui.list.renderHandler = ({ lbName, lbCount }: Row, index: number) => {
      const { name, count } = ui.list.getItem(index) as { name: string; count: number };
      lbName.text = name;
      lbCount.text = `${count}`;
    };
    ui.imgBuy.clickHandler = () => this.haggleOrBuy();
  }

  protected override updateUI(): void {
    const { ui, startTime } = this;
    const { re } = GuildBargainProxy;
    // Has to come before `show`, which reads the cuts of the proxy's open bargain and not those in
    // the arguments.
    re.openActivity(this.args[0]);
    const showTime = (left: number): void => {
      ui.lbTime.text = Language.y173 + TimerUtils.leftTime(left, `dd${Language.p71} hh:mm:ss`);
    };
    // Runs to the end of the bargain as computed from its start time, because no message announces
    // the end.
    countdown(ui, bargainEnd(this.args[0]), showTime, () => {
      UIHelper.showTips(Language.p181);
      this.destroy();
    });
    this.show();
    // Yields -1 if the proxy doesn't list the bargain; the red dot of the first stall is used
    // then. From the third bargain on the path is empty and the button gets no red dot.
    const place = re.activity.findIndex((one) => longToNumber(one.startTime) === startTime);
    const badge = bargainBadgePath(Math.max(0, place));
    if (badge) RPMgr.setNode(ui.imgBuy, badge);
  }

  /**
   * Redraws everything that depends on the cuts or the purchase. Safe to repeat, as it derives all
   * values anew from the proxy.
   */
  private show(): void {
    const { ui, goods, startTime } = this;
    const { re } = GuildBargainProxy;
    const cuts = re.activityinfo;
    const { playerId } = GlobalData.player;
    const price = bargainPrice(goods, cuts);
    ui.imgDesc.visible = hasHaggled(cuts, playerId);
    ui.lbCurPrice.text = `${price}`;
    ui.lbNum.text = cuts.length;
    ui.lbCount.text = goods.price - price;
    // Sorts a copy, because `sort` would reorder the proxy's own array. The largest cut comes
    // first: cuts of 12 and 20 give the one of 20 the number 1.
    ui.list.array = [...cuts]
      .sort((a, b) => b.count - a.count)
      .map(({ playerName, count }, i) => ({ name: `${i + 1}.${playerName}`, count }));
    // Having bought outranks the other states: the button is disabled and says so, even though
    // `canBuyBargain` may still hold.
    const isBought = re.getActivityBuy(startTime);
    ui.imgBuy.disabled = isBought;
    if (isBought) ui.lbBuy.text = Language.y42;
    else ui.lbBuy.text = canBuyBargain(goods, cuts, playerId) ? Language.BtnText.Buy : Language.y210;
  }

  /**
   * Buying becomes possible once the player has haggled or the maximum number of members has.
   * Until then the same button sends the player's cut. The dialog receives the price as displayed,
   * and no activity id, so that it buys by start time.
   */
  private haggleOrBuy(): void {
    const { ui, startTime, goods } = this;
    const { re } = GuildBargainProxy;
    if (canBuyBargain(goods, re.activityinfo, GlobalData.player.playerId)) {
      pushView(ui.imgBuy, 'GuildBargainTipsDialog', [ui.lbCurPrice.text, undefined, startTime]);
    } else void submit(ui.imgBuy, () => re.sendGuildBargainActivityReqMsg(startTime));
  }

  protected override onClose(): void {
    closeBargainDialogs();
    // The view also closes when the player leaves the guild, and then there is no guild bargain to
    // sign off from.
    if (GlobalData.player.guildId > 0) void GuildBargainProxy.re.sendGuildBargainActivityExitReqMsg();
  }
}
