import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { clock } from '#engine/Clock';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { onActivityChange } from '#features/activities/activity/view/bindActivity';
import { Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import type { CmdReceptionBossScoreInfo, CmdReceptionBossVO } from '#protocol/net';
import { SubBossUI } from '#ui/feast/SubBoss';
import { RPFeastCtrl } from '../badges';
import { FeastProxy } from '../FeastProxy';
import { bossVisitTimes, canAvenge, isBossPresent, nextVisitStart, sortBossesByTime } from '../FeastRules';
import { confirmPurchase } from './confirmPurchase';
import { feastRankRows } from './names';
import { openRevenge } from './openRevenge';

type Row = NonNullable<ReturnType<FeastProxy['getCurBossRefByTime']>>;

interface Guest {
  readonly row: Row;
  readonly boss: CmdReceptionBossVO;
}

/** List cell with a boss of the day and the time of the visit. */
interface GuestCell {
  readonly imgHead: Image;
  readonly lbTime: Label;
}

/** Boss tab. All players fight the boss together, and can plunder each other's score. */
export class SubBoss extends view(SubBossUI, eOpenRefId.Feast, BaseTabMediator) {
  /**
   * Start time of the last visit in which the player saw an undefeated boss. After the boss's defeat, the fight stays
   * on the screen until the scheduled end of that visit.
   */
  private seenVisitStart = 0;
  private isFight = false;

  protected override listens(): EventHandlers {
    return onActivityChange(this.updateUI);
  }

  protected override onInitUI(): void {
    const { boxRevenge, btnAddLoot, btnFight, btnRank, btnRest, btnRevenge, listDay } = this.ui;
    btnFight.clickHandler = () => this.fight();
    btnRest.on('click', this, () => this.rest());
    btnAddLoot.clickHandler = () => this.buyLoot();
    btnRank.on('click', this, () => pushView(btnRank, 'BossRankDialog'));
    btnRevenge.on('click', this, () => pushView(btnRevenge, 'RevengeDialog'));
    boxRevenge.on('click', this, () => openRevenge(boxRevenge, latestUnavenged()));
    listDay.renderHandler = (cell: GuestCell, i: number) => {
      const row: Row = listDay.getItem(i);
      cell.imgHead.skin = PathUtil.getPaintingHeadBase(row.imgTalentBg);
      cell.lbTime.text = TimerUtils.format(bossVisitTimes(row, TimerUtils.getNowZeroPoint()).start, 'hh:mm');
    };
    RPMgr.setNode(btnFight, RPFeastCtrl.path('boss', 'battle'));
    RPMgr.setNode(btnRevenge, RPFeastCtrl.path('boss', 'revenge'));
    clock.loop(Second, this, this.tick);
  }

  override byTabChanged(): void {
    const row = FeastProxy.re.getCurBossRefByTime();
    if (row) void FeastProxy.re.sendReceptionBossInfo(row.refId);
  }

  /**
   * Boss whose fight is shown; null if there is none. A defeated boss is shown only if the player saw the fight before
   * the defeat.
   */
  private get guest(): Guest | null {
    const { re } = FeastProxy;
    const [row, boss, today] = [re.getCurBossRefByTime(), re.getBoss(), TimerUtils.getNowZeroPoint()];
    const isThere = re.getTime() > 0 && row && isBossPresent(row, TimerUtils.serverTime, today);
    if (!isThere || boss?.refId !== row.refId) return null;
    const { start } = bossVisitTimes(row, today);
    if (boss.hp > 0) this.seenVisitStart = start;
    return this.seenVisitStart === start ? { row, boss } : null;
  }

  protected override updateUI(): void {
    const { guest, ui } = this;
    this.isFight = guest !== null;
    for (const part of [ui.boxFight, ui.boxHp, ui.boxWords]) part.visible = this.isFight;
    ui.boxWait.visible = !this.isFight;
    const row = guest?.row ?? FeastProxy.re.getCurBossRefbyAll();
    ui.imgBoss.skin = row ? PathUtil.getPaintingLargeBase(row.imgTalentBg) : '';
    ui.lbWords.text = row?.desc ?? '';
    if (guest) this.showFight(guest);
    else if (row) this.showNext(row);
    this.tick();
  }

  private showNext({ joinReward, lastReward, name }: Row): void {
    const { lbNext, listDay, listJoin, listLast } = this.ui;
    lbNext.text = name;
    listDay.array = sortBossesByTime(FeastProxy.re.records.get()?.bosses ?? []);
    listJoin.array = firstOf(joinReward);
    listLast.array = firstOf(lastReward);
  }

  private showFight({ boss, row }: Guest): void {
    const { ui } = this;
    ui.listJoinNow.array = firstOf(row.joinReward);
    ui.listLastNow.array = firstOf(row.lastReward);
    const hp = longToNumber(boss.hp);
    const { isFree, limit, lootCount } = plunderAllowance(boss);
    const log = latestUnavenged();
    ui.barHp.value = hp / Math.max(1, longToNumber(boss.hpMax));
    ui.lbHp.text = `${Language.p996}${MathUtil.brief(hp)}`;
    ui.lbRank.text = boss.rank > 0 ? `${boss.rank}` : Language.p174;
    ui.lbScore.text = MathUtil.brief(longToNumber(boss.score));
    ui.lbLoot.text = `${lootCount}/${limit}`;
    ui.btnAddLoot.visible = !isFree;
    ui.btnFight.disabled = hp <= 0;
    ui.boxRevenge.visible = log !== undefined;
    if (log) {
      ui.imgRobber.skin = PathUtil.getHeadImgUrl(log.atkAvatar);
      ui.lbRobber.text = StringUtil.format(Language.feastRobbed, log.atkName, longToNumber(log.score));
    }
    ui.list.array = feastRankRows(boss.scores, ({ playerName }) => playerName, plunderButton);
  }

  private tick(): void {
    const { guest, ui } = this;
    if (this.isFight !== (guest !== null)) {
      this.updateUI();
      return;
    }
    const [now, today] = [TimerUtils.serverTime, TimerUtils.getNowZeroPoint()];
    if (!guest) {
      const { re } = FeastProxy;
      const row = re.getCurBossRefbyAll();
      const isOver = !row || re.getTime() < 0;
      const left = isOver ? 0 : nextVisitStart(row, now, today, re.getBoss()) - now;
      ui.lbNextTime.text = isOver ? Language.p510 : TimerUtils.leftTime(Math.max(0, left));
      return;
    }
    const { boss, row } = guest;
    const left = remainingCooldown(boss, row);
    ui.lbEnd.text = TimerUtils.leftTime(bossVisitTimes(row, today).end - now);
    ui.btnRest.visible = left > 0 && boss.hp > 0;
    if (boss.hp <= 0) ui.lbRest.text = Language.w160;
    else ui.lbRest.text = left > 0 ? TimerUtils.leftTime(left) : Language.w152;
  }

  private fight(): void {
    const { guest } = this;
    if (!guest) return;
    const { boss, row } = guest;
    if (remainingCooldown(boss, row) > 0) gameHooks.showTips(Language.w165);
    else void submit(this.ui.btnFight, () => FeastProxy.re.sendReceptionBossBattle(row.refId));
  }

  private rest(): void {
    const { re } = FeastProxy;
    const boss = re.getBoss();
    if (!boss) return;
    const next = re.getCDCountRef(boss.atkCDCount + 1);
    void confirmPurchase(this.ui.btnRest, next, Language.w145, () => re.sendReceptionBossRefreshAtkCd(boss.refId));
  }

  private buyLoot(): void {
    const { re } = FeastProxy;
    const boss = re.getBoss();
    if (!boss) return;
    const next = re.getLootCountRef(boss.lootCount - (re.getConfigRef()?.lootFree ?? 0) + 1);
    void confirmPurchase(this.ui.btnAddLoot, next, Language.w144, () => re.sendReceptionBossLootBuyCount(boss.refId));
  }
}

const firstOf = (reward: string) => ItemUtils.design2itemList(reward).slice(0, 1);

/** Milliseconds until the player can fight the boss again. */
const remainingCooldown = ({ lastAtkTime }: CmdReceptionBossVO, { atkCD }: Row): number =>
  longToNumber(lastAtkTime) + atkCD * Second - TimerUtils.serverTime;

/** Returns the log entry of the latest plunder that the player can still avenge. */
const latestUnavenged = () => FeastProxy.re.getBossLogs().find((log) => canAvenge(log, GlobalData.player.playerId));

/** Returns the plunders made in this boss visit and their limit. Tickets count once no free plunder is left. */
export function plunderAllowance({ lootCount }: CmdReceptionBossVO) {
  const { lootCost = '', lootFree = 0 } = FeastProxy.re.getConfigRef() ?? {};
  const tickets = ItemUtils.design2itemList(lootCost)[0]?.getBagCount() ?? 0;
  const limit = lootCount < lootFree ? lootFree : lootCount + tickets;
  return { lootCount, limit, isFree: lootCount < limit };
}

const plunderButton = (target: CmdReceptionBossScoreInfo) =>
  target.playerId === GlobalData.player.playerId
    ? {}
    : {
        button: {
          label: Language.feastRob,
          tap: (control: Parameters<typeof pushView>[0]) => {
            if (longToNumber(FeastProxy.re.getBoss()?.hp) > 0) pushView(control, 'PlunderDialog', [target, '']);
            else gameHooks.showTips(Language.w164);
          },
        },
      };
