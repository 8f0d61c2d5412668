import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { tween } from '#engine/Tween';
import type { Label } from '#engine/ui/Label';
import type { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { VipProxy } from '#features/payments/vip/VipProxy';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { flashCounter } from '#kit/counter/TitleResInfoItem';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdRankType } from '#protocol/net';
import { GuildDungeonViewUI } from '#ui/guild/GuildDungeonView';
import { GuildProxy } from '../GuildProxy';
import type { GuildBossRef } from '../GuildRefs';
import { bossAttacksLeft, bossEnemy, bossState, endOfWeek, guildBosses, hasBossBadge } from '../trial';

const { GUILD_TRIAL_CHALLENGE: CHALLENGE, GUILD_TRIAL_CARD: CARD } = eCURRENCY_INITIAL_TYPE;
const { guildBossDamage } = CmdRankType;
const RANKS_SHOWN = 3;
const FADE_MS = 300;

/** View of the weekly guild bosses. All members attack together, one boss after the other. */
export class GuildDungeonView extends view(GuildDungeonViewUI, eOpenRefId.guild) {
  private chosen = 0;

  protected override listens(): EventHandlers {
    const { ItemBc, ItemTarget, GuildBossList, GuildBossBattle, GuildBossUpdateBc, GuildBossKillReward } = CmdCode;
    const { VipBuyModuleChallengeCount, VipModuleChallengeCountList } = CmdCode;
    return {
      ...onAny([GuildBossList, GuildBossKillReward], this.updateUI),
      ...onAny([ItemBc, ItemTarget, VipBuyModuleChallengeCount, VipModuleChallengeCountList], this.showBoss),
      ...onAny([GuildBossBattle, GuildBossUpdateBc], this.showAttack),
      [CmdCode.GuildBossTips]: this.askRanks,
      [CmdCode.RankInfo]: this.showRanks,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.listZj.selectEnable = true;
    ui.listZj.selectHandler = (index: number) => this.choose(index);
    ui.listRank.renderHandler = (cell: { lblPlace: Label; lblName: Label; lblNum: Label }, index: number) => {
      const row: CommonRankVO | null = ui.listRank.getItem(index);
      cell.lblPlace.text = index + 1;
      cell.lblName.text = row?.getNickname() ?? Language.w21;
      cell.lblNum.text = row ? MathUtil.brief(row.getValue()) : '';
      cell.lblNum.visible = !!row;
    };
    ui.rankHitBox.on('click', this, () => pushView(ui.rankHitBox, 'GuildTrialDialog'));
    ui.btnChanllenge.clickHandler = () => void this.attack(false);
    ui.btnSweep.clickHandler = () => void this.attack(true);
    ui.btnAdd.clickHandler = () => this.buy();
    ui.btnGet.clickHandler = () => this.claim();
    this.showRanks();
    this.askRanks();
    void GuildProxy.re.sendGuildBossListReqMsg();
  }

  private get boss(): GuildBossRef | undefined {
    return guildBosses()[this.chosen];
  }

  /** Selects the first boss with an unclaimed reward, or else the boss that the guild is fighting. */
  protected override updateUI(): void {
    const { listZj, timeLine } = this.ui;
    const rows = guildBosses();
    const calling = rows.findIndex(
      (row) => bossState(row).isCurrent || (bossState(row).isDead && !bossState(row).isClaimed),
    );
    this.chosen = Math.max(0, calling);
    listZj.array = rows;
    listZj.selectedIndex = this.chosen;
    listZj.scrollTo(this.chosen);
    timeLine.until(endOfWeek(), () => this.askRanks());
    this.showBoss();
  }

  /** Updates hit points and ranking after any member's attack. The selected boss stays the same. */
  private showAttack(): void {
    this.ui.listZj.refresh();
    this.showBoss();
    this.askRanks();
  }

  private choose(index: number): void {
    const row = guildBosses()[index];
    if (!row || index === this.chosen) return;
    if (bossState(row).isReached) {
      this.chosen = index;
      this.showBoss();
      this.ui.imgTalent.alpha = 0;
      tween(this.ui.imgTalent, { alpha: 1 }, FADE_MS, { replace: true });
    } else {
      UIHelper.showTips(Language.c34);
      this.ui.listZj.selectedIndex = this.chosen;
    }
  }

  private showBoss(): void {
    const { ui, boss } = this;
    const enemy = boss && bossEnemy(boss);
    if (!boss || !enemy) return;
    const { isDead, isClaimed, left } = bossState(boss);
    const challenges = bossAttacksLeft();
    ui.lblFBName.text = enemy.title;
    ui.imgTalent.skin = PathUtil.getPaintingLargeBg(enemy);
    ui.imgTalent.gray = isDead;
    ui.imgDead.visible = isDead;
    ui.imgPro.value = left / 100;
    ui.lblValue.text = `${left}%`;
    ui.listReward.array = ItemUtils.design2itemList(boss.battleReward);
    ui.listReward1.array = ItemUtils.design2itemList(boss.reward);
    ui.lblTimes.text = MathUtil.brief(challenges);
    ui.lblBuyTimes.text = StringUtil.format(
      Language.guildWords.moreChallenges,
      VipProxy.re.getModuleLeftBuyCount(CHALLENGE).count,
    );
    ui.btnChanllenge.visible = !isDead;
    ui.btnChanllenge.gray = challenges === 0;
    ui.btnSweep.gray = challenges === 0 || isDead || GuildProxy.re.bossMaxDamage === 0;
    ui.btnGet.visible = !isClaimed;
    ui.btnGet.gray = !isDead;
    ui.imgGot.visible = isClaimed;
    RPMgr.setIcon(isDead && !isClaimed, ui.btnGet);
    RPMgr.setIcon(!isDead && hasBossBadge(boss), ui.btnChanllenge);
  }

  private async attack(isFast: boolean): Promise<void> {
    const { re } = GuildProxy;
    const current = guildBosses().find((row) => bossState(row).isCurrent);
    // All bosses are defeated and only return on Monday, so don't offer to sell more attacks.
    if (!current || bossState(current).isDead) UIHelper.showTips(Language.c37);
    else if (bossAttacksLeft() === 0) {
      if (VipProxy.re.isHaveBuyCount(CHALLENGE)) this.buy();
      else UIHelper.showTips(Language.c39);
    } else if (isFast && re.bossMaxDamage === 0) UIHelper.showTips(Language.c38);
    else {
      const button = isFast ? this.ui.btnSweep : this.ui.btnChanllenge;
      await submit(button, () => re.sendGuildBossBattleReqMsg(isFast));
    }
  }

  private buy(): void {
    const { count, cost } = VipProxy.re.getModuleLeftBuyCount(CHALLENGE);
    const [price] = cost;
    if (count <= 0 || !price) UIHelper.showTips(Language.p121);
    else if (price.getBagCount() < price.count) {
      UIHelper.showTips(`${price.itemName}${Language.p169}`);
      flashCounter(price.itemRefId);
    } else pushView(this.ui.btnAdd, 'CommonBuySelectDialog', [CARD, price, count, CHALLENGE]);
  }

  private claim(): void {
    const { boss, ui } = this;
    if (!boss) return;
    if (bossState(boss).isDead) void submit(ui.btnGet, () => GuildProxy.re.sendGuildBossKillReward(boss.refId));
    else UIHelper.showTips(Language.c36);
  }

  // Ranking of members by damage to the bosses

  private askRanks(): void {
    void RankProxy.re.sendRankInfo(guildBossDamage);
  }

  private showRanks(): void {
    const best = RankProxy.re.rankList(guildBossDamage).filter((row) => row.getValue() > 0);
    this.ui.listRank.array = Array.from({ length: RANKS_SHOWN }, (_, i) => best[i] ?? null);
  }
}
