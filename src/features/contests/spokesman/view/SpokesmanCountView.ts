/*
 * Presents one spokesman at a time, either the current one or one from an earlier term. The fields
 * for the term and the player hold what is on display, and the other methods read the term to
 * decide what to show. A choice made in the list of terms arrives as a notification and leads to
 * the same method as the initial display. Server messages refresh the whole view, the buttons or
 * the list of penalties, depending on what changed. A clock loop rolls the penalties when there
 * are more than fit.
 */
import { RPMgr } from '#data/redpoint/RPMgr';
import { clock } from '#engine/Clock';
import type { Label } from '#engine/ui/Label';
import { FriendUtil } from '#features/people/friend/FriendUtil';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { longToNumber } from '#framework/util/longToNumber';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdSpokesmanPermissionVO, CmdSpokesmanPlayerInfo } from '#protocol/net';
import { SpokesmanCountViewUI } from '#ui/spokesman/SpokesmanCountView';
import { spokesmanCtrl } from '../badges';
import { SpokesmanProxy } from '../SpokesmanProxy';
import { PenaltyType } from '../SpokesmanRules';

/** Number of visible lines in the list of penalties. Longer lists scroll. */
const VISIBLE_LINES = 3;
/**
 * Time between two scroll steps and duration of one step. The duration must stay below the
 * interval, so that a step has ended before the next begins: here the list rests for about 2000
 * ms.
 */
const [STEP_MS, SCROLL_MS] = [2500, 500];
/**
 * Language key of the text for each penalty type. A type without an entry gets the text p161 in
 * tell().
 */
const DEEDS: Readonly<Record<number, 'zz77' | 'zz78'>> = {
  [PenaltyType.mute]: 'zz77',
  [PenaltyType.restriction]: 'zz78',
};

/**
 * Labels of one row in the list of penalties, filled by tell().
 */
interface Line {
  readonly lbWhen: Label;
  readonly lbWhom: Label;
  readonly lbWhat: Label;
}

/** Shows the spokesman of a term. For the current term, also lists the penalties imposed on players. */
export class SpokesmanCountView extends view(SpokesmanCountViewUI, eOpenRefId.spokesman) {
  /** Number of the former spokesman's term; 0 shows the current spokesman. */
  private term = 0;
  /**
   * The player on display, kept for the tap on the figure. Null if the term has no known player.
   */
  private player: CmdSpokesmanPlayerInfo | null = null;

  protected override listens(): EventHandlers {
    const { SpokesmanInfo, SpokesmanHistory, SpokesmanPermissionBc, SpokesmanRedPackage } = CmdCode;
    const { SpokesmanRedPacketBc, SpokesmanRedPacketGet, SpokesmanWish } = CmdCode;
    return {
      ...onAny([SpokesmanInfo, SpokesmanHistory], this.renew),
      [SpokesmanPermissionBc]: this.runTicker,
      ...onAny([SpokesmanRedPackage, SpokesmanRedPacketBc, SpokesmanRedPacketGet], this.showButtons),
      [SpokesmanWish]: () => {
        this.showButtons();
        pushView(this.ui.btnWorship, 'SpokesmanWorshipView');
      },
      // Compares player ids, not terms: choosing an entry that belongs to the current spokesman
      // shows the current term with its countdown and buttons.
      [NotifyName.SpokesmanCountRefresh]: ([term, player]) =>
        player?.playerId === SpokesmanProxy.re.curVO?.playerId ? this.showNow() : this.show(term, player),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.boxRole.clickHandler = () => {
      const { playerId = 0, serverId = 0 } = this.player ?? {};
      FriendUtil.showPlayerDetail(playerId, serverId);
    };
    ui.btnWealthRank.clickHandler = () =>
      pushView(ui.btnWealthRank, 'DyRankActivityNewView', { page: 'SpokesmanShowView' });
    ui.btnPrivilege.clickHandler = () => pushView(ui.btnPrivilege, 'SpokesmanPriView');
    ui.btnReward.clickHandler = () => pushView(ui.btnReward, 'SpokesmanRewardView');
    RPMgr.setNode(ui.btnReward, spokesmanCtrl.path('reward'));
    ui.btnSpokesmanRP.clickHandler = () => pushView(ui.btnSpokesmanRP, 'SpokesmanGiveRedBagView');
    ui.btnMyRP.clickHandler = () => {
      // Read at the time of the tap, because the packet may have changed since the view opened.
      // Without a packet the tap does nothing.
      const { rp } = SpokesmanProxy.re;
      if (rp) pushView(ui.btnMyRP, 'SpokesmanGetRedBagView', rp);
    };
    ui.preBtn.label = Language.zz50;
    ui.preBtn.clickHandler = () => pushView(ui.preBtn, 'SpokesmanPreView');
    ui.nowBtn.label = Language.zz51;
    ui.nowBtn.clickHandler = () => this.showNow();
    ui.btnWorship.clickHandler = () => submit(ui.btnWorship, () => SpokesmanProxy.re.sendSpokesmanWish());
    ui.list.renderHandler = (line: Line, index: number) => tell(line, ui.list.array[index]);
    this.showNow();
  }

  private showNow(): void {
    this.show(0, SpokesmanProxy.re.curVO);
  }

  /**
   * Switches the view to a term. Both fields must be set before the three calls at the end,
   * because those read the term to choose between the current and a former spokesman.
   */
  private show(term: number, player: CmdSpokesmanPlayerInfo | null): void {
    const { ui } = this;
    this.term = term;
    this.player = player;
    const clothes = player?.clothingRefIds ?? [];
    ui.boxNone.visible = player === null;
    // The figure depends on the clothes and not on the player: a player without clothes still has
    // a name, but neither the figure nor the box for an empty term appears.
    ui.boxRole.visible = clothes.length > 0;
    if (clothes.length > 0) void ui.boxRole.wear(clothes);
    this.setFemaleBg(clothes);
    ui.lbName.text = player?.playerName ?? Language.zz54;
    this.showTime();
    this.showButtons();
    this.runTicker();
  }

  private showTime(): void {
    const { lbTime } = this.ui;
    // Stop first: a countdown left over from the current term would otherwise keep writing to the
    // label that now names a former term.
    stopCountdown(lbTime);
    if (this.term > 0) lbTime.text = StringUtil.format(Language.zz80, numberToChinese(this.term));
    else {
      const { infoVO } = SpokesmanProxy.re;
      countdown(lbTime, infoVO.nextSettlementTime, () => {
        lbTime.text = `${Language.p58}: ${infoVO.nextTime}`;
      });
    }
  }

  /** Refreshes the view. While a former spokesman is shown, only the buttons are updated. */
  private renew(): void {
    if (this.term > 0) this.showButtons();
    else this.showNow();
  }

  /**
   * Red packets and worship need the current term and an existing spokesman. The spokesman sees
   * the button for giving, and other players see the buttons for receiving and worship. For
   * example, a player with 2 packets waiting sees btnMyRP with the number 2, but not while a
   * former term is shown.
   */
  private showButtons(): void {
    const { ui, term } = this;
    const { curVO, historyVOs, infoVO, isSpokesman, rpNum } = SpokesmanProxy.re;
    const isNow = term === 0 && curVO !== null;
    // A single term in the history is not enough to offer the list of terms; the button appears
    // from the second on.
    ui.preBtn.visible = historyVOs.length > 1;
    ui.preBtn.selected = term > 0;
    ui.nowBtn.selected = term === 0;
    ui.btnSpokesmanRP.visible = isNow && isSpokesman;
    ui.lbSpokesmanRPNum.text = infoVO.dailyRPCount;
    ui.btnMyRP.visible = isNow && !isSpokesman && rpNum > 0;
    ui.lbMyRPNum.text = rpNum;
    ui.btnWorship.visible = isNow && !isSpokesman && !infoVO.wish;
  }

  /** Lists the penalties imposed by the current spokesman. Hidden while a former spokesman is shown. */
  private runTicker(): void {
    const { list, listImg, lbQuiet } = this.ui;
    const { curVO, infoVO } = SpokesmanProxy.re;
    // Penalties imposed by someone other than the current spokesman, such as a predecessor, are
    // left out.
    const vos = infoVO.vos.filter(({ playerId }) => playerId === curVO?.playerId);
    const isNow = this.term === 0;
    // Reset the scroll position: the line that was scrolling may be gone.
    list.scrollTo(0);
    list.array = vos;
    list.visible = listImg.visible = isNow;
    lbQuiet.visible = isNow && vos.length === 0;
    // Each refresh removes the earlier loop before it may start a new one, so that loops don't
    // pile up. With 3 penalties the list stands still, with 4 it rolls.
    clock.clear(this, this.roll);
    if (vos.length > VISIBLE_LINES) clock.loop(STEP_MS, this, this.roll);
  }

  /** Scrolls by one line, then moves the first line to the end of the list, so that the list repeats endlessly. */
  private roll(): void {
    const { list } = this.ui;
    // Moving the line and resetting the position belong together: with A, B, C, D the tween ends
    // on B, C, D. The array then becomes B, C, D, A, and position 0 shows the same three lines, so
    // no jump is visible.
    list.tweenTo(1, SCROLL_MS, () => {
      const [passed, ...others] = list.array;
      list.array = [...others, passed!];
      list.scrollTo(0);
    });
  }
}

/**
 * Fills one row with the time, the name of the punished player and the text for the penalty. The
 * time arrives as a long and is converted to a number before formatting.
 */
function tell({ lbWhen, lbWhom, lbWhat }: Line, { time, targetName, type }: CmdSpokesmanPermissionVO): void {
  lbWhen.text = `${TimerUtils.timeFormat(longToNumber(time))}${Language.zz76}`;
  lbWhom.text = targetName;
  lbWhat.text = Language[DEEDS[type] ?? 'p161'];
}
