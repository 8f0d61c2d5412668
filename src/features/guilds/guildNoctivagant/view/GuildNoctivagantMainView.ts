import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { DressType } from '#features/wardrobe/dress/DressUtil';
import { runContest } from '#features/wardrobe/dress/runContest';
import { Second } from '#framework/constants';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { SpineManager } from '#kit/figure/SpineManager';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { viewCloser } from '#kit/view/viewCloser';
import { CmdCode } from '#protocol/codes';
import type { CmdGuildNoctivagantClothingBattleRspMsg } from '#protocol/net';
import { GuildNoctivagantMainViewUI } from '#ui/guildNoctivagant/GuildNoctivagantMainView';
import { GuildNoctivagantProxy, hasJoinedPatrol, patrolScoreOf } from '../GuildNoctivagantProxy';
import { GuildNoctivagantRefMgr } from '../GuildNoctivagantRefs';
import { scoreSealPath } from '../grades';
import { streetPosition } from '../places';
import { GuildNoctivagantPlayerItem } from './item/GuildNoctivagantPlayerItem';

const PAGE = 750;
const [MIDDLE, LAST] = [1, 2] as const;
const MAX_ANIMATED = 3;
const PAN_MS = Second;
/** Delay until the view returns to the middle screen: the scrolling time (`PAN_MS`) and a short pause. */
const PAN_END_MS = 1200;

/** Main view of the guild patrol: a street with lanterns, three screens wide, in which members show their outfits. */
export class GuildNoctivagantMainView extends view(GuildNoctivagantMainViewUI) {
  private page: number = MIDDLE;
  /** Start time of the patrol that the view shows. A different start time means that a new patrol has begun. */
  private shownStart = 0;
  private readonly figures = new Map<number, GuildNoctivagantPlayerItem>();
  /** Number of the latest `pose` call. Earlier calls stop when this number changes. */
  private latestPose = 0;

  protected override listens(): EventHandlers {
    return {
      [CmdCode.GuildNoctivagantInfo]: this.showAll,
      [NotifyName.Noctivagant_Opening]: this.showState,
      [NotifyName.Noctivagant_Change]: this.showMembers,
      [NotifyName.Noctivagant_Play_Left_To_Right]: this.pan,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { re } = GuildNoctivagantProxy;
    ui.imgBg.skin = BigResPathUtils.getGuildNoctivagantBg();
    ui.btnLeft.clickHandler = () => this.turn(-1);
    ui.btnRight.clickHandler = () => this.turn(1);
    ui.btnJoin.clickHandler = () => {
      if (re.isOpening()) void this.dress();
    };
    ui.btnDress.on('click', this, () => void this.dress());
    ui.btnDetail.on('click', this, () => pushView(ui.btnDetail, 'GuildNoctivagantJoinDetailDialog'));
    ui.btnReward.on('click', this, () => pushView(ui.btnReward, 'GuildNoctivagantRewardDialog'));
    re.isInNoctivagant = true;
    this.showState();
    void submit(ui, () => re.sendGuildNoctivagantInfo());
  }

  private showAll(): void {
    const night = GuildNoctivagantProxy.re.getStartTime();
    if (night !== this.shownStart) this.startNewPatrol();
    this.shownStart = night;
    const title = GuildNoctivagantRefMgr.it.getTitleRef(GuildNoctivagantProxy.re.titleRefId)?.title ?? '';
    const [first = '', ...rest] = title;
    this.ui.lbTitle1.text = first;
    this.ui.lbTitle2.text = rest.join('');
    this.showState();
    this.showMembers();
    this.jumpTo(this.page);
  }

  private showState(): void {
    const { ui } = this;
    const { re } = GuildNoctivagantProxy;
    const [isJoined, isOpen] = [re.isJoinActivity(), re.isOpening()];
    ui.imgLock.visible = !isJoined;
    for (const control of [ui.btnDress, ui.btnLeft, ui.btnRight, ui.boxScore]) control.visible = isJoined;
    ui.btnDetail.visible = isJoined || !isOpen;
    ui.btnJoin.gray = !isOpen;
    ui.boxOpenLeftTime.visible = !isOpen;
    const { start, end } = re.getNext();
    const left = TimerUtils.leftTime((isOpen ? end : start) - TimerUtils.serverTime);
    const zero = TimerUtils.zeroPoint(start);
    const [from, until] = [start, end].map((time) => TimerUtils.leftTime(time - zero, 'hh:mm'));
    ui.lbTime.text = left;
    ui.lbOpenLeftTime.text = StringUtil.format(Language.kk27, left);
    ui.lbTime1.text = StringUtil.format(Language.kk36, from, until);
  }

  private showMembers(): void {
    const { ui, figures } = this;
    const { re } = GuildNoctivagantProxy;
    for (const [playerId, figure] of figures) {
      if (re.getPlayer(playerId)) continue;
      figure.destroy();
      figures.delete(playerId);
    }
    for (const member of re.getRanked()) {
      const place = streetPosition(member.sort);
      const figure = figures.get(member.playerId) ?? (place && this.addFigure(member.playerId, place));
      if (figure && hasJoinedPatrol(member)) figure.setData(member);
    }
    ui.layer1.sortChildren((a, b) => a.y - b.y);
    ui.lblNum.text = re.getJoinCount();
    ui.lblTotal.text = `/${re.getJoinMaxCount()}`;
    const own = re.getPlayer(GlobalData.player.playerId);
    if (own) {
      ui.imgScore.skin = scoreSealPath(patrolScoreOf(own));
      ui.lblScore.text = `${patrolScoreOf(own)}`;
    }
    void this.pose();
  }

  /**
   * Removes all figures when a new patrol begins. Also closes the dressing room, because the new patrol has another
   * title (the theme of the outfits).
   */
  private startNewPatrol(): void {
    this.figures.clear();
    this.ui.layer1.destroyChildren();
    if (stopDressing()) UIHelper.showTips(Language.newTitle);
  }

  /**
   * Adds a member's figure to the street. The figure keeps its position until the member leaves the guild or a new
   * patrol begins.
   */
  private addFigure(playerId: number, [x, y]: readonly [number, number]): GuildNoctivagantPlayerItem {
    const figure = this.ui.layer1.addChild(new GuildNoctivagantPlayerItem()).pos(x, y);
    this.figures.set(playerId, figure);
    return figure;
  }

  /**
   * Animates up to `MAX_ANIMATED` figures on the visible screen, the player's first. The others are drawn as still
   * pictures, one after another: 30 animated figures would take hundreds of megabytes.
   */
  private async pose(): Promise<void> {
    const mine = ++this.latestPose;
    const { page, figures } = this;
    const all = [...figures.values()];
    const here = all.filter(({ x }) => Math.floor(x / PAGE) === page);
    const own = figures.get(GlobalData.player.playerId);
    const alive = here.sort((a, b) => Number(b === own) - Number(a === own)).slice(0, MAX_ANIMATED);
    // Start with animated figures that become still pictures: this frees memory for the new animations.
    const leaving = all.filter((figure) => figure.isAlive && !alive.includes(figure));
    for (const figure of new Set([...leaving, ...alive, ...here, ...all])) {
      if (mine !== this.latestPose) return;
      await figure.pose(alive.includes(figure));
      SpineManager.releaseRes(true);
    }
  }

  private jumpTo(page: number): void {
    this.page = page;
    this.ui.bgPanel.hScrollBar.stopScroll();
    this.ui.bgPanel.scrollTo(page * PAGE, 0);
  }

  private turn(step: number): void {
    this.page = Math.min(Math.max(this.page + step, 0), LAST);
    this.ui.bgPanel.hScrollBar.tweenTo(this.page * PAGE, PAN_MS, () => void this.pose());
  }

  /** Scrolls through the whole street once, then returns to the middle screen. */
  private pan(): void {
    const { ui } = this;
    const { hScrollBar } = ui.bgPanel;
    ui.boxContent.visible = false;
    ui.mouseEnabled = false;
    this.jumpTo(0);
    hScrollBar.tweenTo(hScrollBar.max, PAN_MS);
    clock.once(PAN_END_MS, this, () => {
      ui.mouseEnabled = undefined;
      ui.boxContent.visible = true;
      this.jumpTo(MIDDLE);
      void this.pose();
    });
  }

  private async dress(): Promise<void> {
    const { re } = GuildNoctivagantProxy;
    const title = GuildNoctivagantRefMgr.it.getTitleRef(re.titleRefId);
    if (!title) return;
    let verdict: CmdGuildNoctivagantClothingBattleRspMsg | null = null;
    const { clothingStageRefId: stage, refId: extra } = title;
    await runContest(
      { type: DressType.Noctivagant, from: 'GuildNoctivagantMainView', stage, extra },
      async (clothes) => {
        verdict = await re.sendGuildNoctivagantClothingBattle(clothes);
        return null;
      },
    );
    if (verdict && !this.ui.destroyed) ViewMgr.it.push('GuildNoctivagantDressResultView', verdict);
  }

  protected override onClose(): void {
    const { re } = GuildNoctivagantProxy;
    this.latestPose++;
    this.figures.clear();
    clock.clearAll(this);
    re.isInNoctivagant = false;
    if (GlobalData.player.guildId > 0) void re.sendGuildNoctivagantExit();
    // Close the dressing room if the player has left the guild: the server would refuse the outfit.
    else stopDressing();
  }
}

/** Closes the dressing room if the player is dressing for the patrol. Returns whether it was closed. */
function stopDressing(): boolean {
  if (ViewMgr.it.getMediator('DressMainView')?.args[0] !== DressType.Noctivagant) return false;
  viewCloser('DressMainView')();
  return true;
}
