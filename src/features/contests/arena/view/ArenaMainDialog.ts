import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { openShopViewById } from '#features/goods/shop/ways';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId } from '#framework/enums/shops';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { DisplayUtils } from '#kit/effect/DisplayUtils';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ArenaMainDialogUI } from '#ui/arena/ArenaMainDialog';
import type { ArenaPlayerVO } from '../ArenaPlayerVO';
import { ArenaProxy } from '../ArenaProxy';
import { ArenaPartitionRefMgr } from '../ArenaRefs';
import { accrueCoins, MAX_ARENA_INCOME_TIME, UNRANKED, visibleGalleries } from '../ArenaRules';
import { arenaCtrl, TICKET_BADGE } from '../badges';
import { hourlyIncomeOf } from '../income';
import type { ArenaEnemyItem } from './item/ArenaEnemyItem';
import type { ArenaGallery } from './item/ArenaMainItem';
import { galleryIcon } from './lotus';

/** Progress ring around the unclaimed coins: start angle (the top) and full circle in degrees, and radius in pixels. */
const RING = { from: -90, whole: 360, radius: 52 };
/** Cooldown of the button that fetches new opponents. */
const REFRESH_COOLDOWN = 5 * Second;

/** Main view of the arena: galleries, the player's rank and income, and the opponents to challenge. */
export class ArenaMainDialog extends view(ArenaMainDialogUI, eOpenRefId.arena) {
  /** Opponents whose entrance animation was already played. */
  private readonly animatedOpponents = new WeakSet<ArenaPlayerVO>();

  protected override listens(): EventHandlers {
    const { ArenaInfo, ArenaTakeReward, ArenaRankBc, ArenaMatch } = CmdCode;
    return {
      ...onAny([ArenaInfo, ArenaTakeReward, ArenaRankBc], this.updateUI),
      [ArenaMatch]: this.showOpponents,
      // Refresh the power: the player may upgrade partners in another view.
      [CmdCode.TalentPowerBc]: this.showPower,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { re } = ArenaProxy;
    ui.btnTake.clickHandler = () => submit(ui.btnTake, re.sendArenaTakeReward);
    ui.btnWarReport.clickHandler = () => pushView(ui.btnWarReport, 'ArenaWarreportDialog');
    ui.btnReward.clickHandler = () => pushView(ui.btnReward, 'ArenaRewardDialog');
    ui.btnShop.clickHandler = () => openShopViewById(eShopId.ArenaShop, ui.btnShop);
    // Open the view of all rankings, which starts with the ranking of the arena.
    ui.btnRanking.on('click', this, (tap) => void GetWayMgr.it.pushMediatorOfId(eOpenRefId.rank, undefined, tap));
    ui.imgRefresh.clickHandler = () => this.askForOthers();
    ui.listEnemy.renderHandler = (cell: ArenaEnemyItem, index: number) => {
      const opponent = ui.listEnemy.getItem(index)!;
      cell.showAnimation(index, !this.animatedOpponents.has(opponent));
      this.animatedOpponents.add(opponent);
    };
    RPMgr.setNode(ui.viewRes, arenaCtrl.path(TICKET_BADGE));
    void this.enter();
  }

  private async enter(): Promise<void> {
    const { re } = ArenaProxy;
    await re.sendArenaInfo();
    await re.askForOpponents();
  }

  protected override updateUI(): void {
    const { vo } = ArenaProxy.re;
    if (!vo) return;
    const { ui } = this;
    ui.listGallery.array = galleries(vo);
    ui.imgMyRank.skin = vo.ref ? galleryIcon(vo.ref) : '';
    const hasPlace = vo.currRank !== UNRANKED;
    ui.lbMyRank.text = hasPlace ? StringUtil.format(Language.arenaPlace, vo.currRank) : Language.p174;
    ui.lbMyGallery.text = vo.ref ? `${vo.ref.buildingName} ${vo.floor}${Language.p219}` : '';
    this.showPower();
    this.showPurse(vo);
    // Redraw the opponents: their buttons depend on the player's rank.
    ui.listEnemy.array = ArenaProxy.re.arenaPlayerVOs;
  }

  private showPower(): void {
    this.ui.lbPower.text = `${Language.y50} ${MathUtil.brief(TalentProxy.re.serverTotalPower)}`;
  }

  /** Shows the unclaimed coins, and keeps counting them while the view is open. */
  private showPurse(vo: ArenaPlayerVO): void {
    const { ui } = this;
    const income = hourlyIncomeOf(vo.currRank);
    const { lastRewardTime: takenAt, autoRewardTime: countedAt, autoRewardsCount: coins } = vo;
    ui.imgTims.skin = income?.getItemIcon() ?? '';
    ui.lbReward.text = `${income?.count ?? 0}/${Language.p149}`;
    countdown(ui.labCur, takenAt + MAX_ARENA_INCOME_TIME, (wait) => {
      const now = accrueCoins({ coins, countedAt, takenAt }, vo.currRank, TimerUtils.serverTime);
      ui.labCur.text = MathUtil.brief(now.coins);
      // The time until the coins are full can exceed the maximum if the client's clock is behind the server's.
      const left = Math.min(wait, MAX_ARENA_INCOME_TIME);
      const share = 1 - left / MAX_ARENA_INCOME_TIME;
      ui.labTime.text = left > 0 ? TimerUtils.leftTime(left, 'hh:mm:ss') + Language.showFullIn : Language.arenaFull;
      ui.btnTake.disabled = now.coins === 0;
      DisplayUtils.setCircleMask(ui.imgGuage, share, RING.from, RING.whole, RING.radius);
    });
  }

  private showOpponents(): void {
    this.ui.listEnemy.startIndex = 0;
    this.ui.listEnemy.array = ArenaProxy.re.arenaPlayerVOs;
  }

  private async askForOthers(): Promise<void> {
    const { imgRefresh } = this.ui;
    const others = await submit(imgRefresh, () => ArenaProxy.re.askForOpponents(true));
    if (!others || imgRefresh.destroyed) return;
    imgRefresh.disabled = true;
    const show = (left: number): void => {
      imgRefresh.label = left > 0 ? `${Math.ceil(left / Second)}${Language.p155}` : Language.p237;
    };
    countdown(imgRefresh, TimerUtils.serverTime + REFRESH_COOLDOWN, show, () => {
      imgRefresh.disabled = false;
    });
  }
}

/** Galleries (ranges of ranks) to show, with portraits of the player and of the arena's leader. */
function galleries(vo: ArenaPlayerVO): ArenaGallery[] {
  const { topInfo } = ArenaProxy.re;
  return visibleGalleries(ArenaPartitionRefMgr.it.getAllRefs(), vo.ref).map((row, index) => {
    const floor = index + 1;
    if (row === vo.ref) {
      const place = StringUtil.format(Language.arenaPlace, vo.currRank);
      return { floor, row, guest: { personality: GlobalData.player.personality, text: place } };
    }
    if (index > 0 || !topInfo) return { floor, row };
    const text = StringUtil.format(Language.arenaFirst, topInfo.nickname);
    return { floor, row, guest: { personality: topInfo.playerPersonality, text } };
  });
}
