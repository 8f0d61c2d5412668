import { ItemVO } from '#data/item/ItemVO';
import { getConstantRefNumber } from '#data/ref/constants';
import type { ItemTalentBox } from '#features/partners/talent/view/item/ItemTalentBox';
import { PrivilegeType } from '#features/payments/privilege/PrivilegeRules';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SuperFactoryState } from '#protocol/net';
import { SuperFactoryNewViewUI } from '#ui/superFactory/SuperFactoryNewView';
import type { SuperFactoryInfoVO } from '../SuperFactoryInfoVO';
import { SuperFactoryProxy } from '../SuperFactoryProxy';
import { type SuperFactoryRef, SuperFactoryRefMgr } from '../SuperFactoryRefs';
import { outputAfterRaids } from '../SuperFactoryRules';
import { SuperFactoryUtil } from '../SuperFactoryUtil';
import type { SuperFactoryNewItem } from './item/SuperFactoryNewItem';
import { SuperFactoryPlayerItem } from './item/SuperFactoryPlayerItem';

/** Maximum number of players who walk on the road at once. */
const WALKERS = 15;
/** Horizontal position of players who wait to enter the road, outside the screen. */
const OFFSCREEN_X = -200;

/** Main view of the factories and their productions. Players who can be raided walk by on the road below. */
export class SuperFactoryNewView extends view(SuperFactoryNewViewUI) {
  private chosen = 0;
  private walkers: readonly SuperFactoryPlayerItem[] = [];
  private lastWalker = WALKERS - 1;

  protected override listens(): EventHandlers {
    const { re } = SuperFactoryProxy;
    const { SuperFactoryInfo, SuperFactoryStart, SuperFactoryComplete } = CmdCode;
    return {
      ...onAny([SuperFactoryInfo, SuperFactoryStart, SuperFactoryComplete], this.showFactories),
      ...onAny([CmdCode.SuperFactoryPlunderList, CmdCode.SuperFactoryPlunder], this.addPanelPlayer),
      [CmdCode.SuperFactoryPlunderBuyCount]: this.showCount,
      ...onAny([CmdCode.SystemPrivilegeBuyBc, CmdCode.SystemPrivilegeInfo], () => void re.sendSuperFactoryInfo()),
      // The server sends this after a bot's raid on the player, and when a target can't be raided any more.
      [CmdCode.SuperFactoryPlunderRefreshBc]: () => {
        void re.sendSuperFactoryInfo();
        this.askTargets();
      },
    };
  }

  private get rows(): readonly SuperFactoryRef[] {
    return SuperFactoryRefMgr.it.getAllRefs();
  }
  private get record(): SuperFactoryInfoVO {
    return SuperFactoryProxy.re.recordOf(this.rows[this.chosen]!.refId);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.listPurchase.renderHandler = (cell: SuperFactoryNewItem, index: number) => {
      const row = this.rows[index]!;
      const record = SuperFactoryProxy.re.getSuperFactoryInfoVO(row.refId);
      cell.setData(record ?? row, index === this.chosen, SuperFactoryUtil.isOpen(row));
    };
    ui.listPurchase.tapHandler = (_item, _cell, index) => this.choose(index);
    ui.listTalent.renderHandler = (box: ItemTalentBox, index: number) =>
      box.setMyTalentInfo(ui.listTalent.getItem(index));
    ui.btnPurchase.clickHandler = () => pushView(ui.btnPurchase, 'SuperFactoryProductionDialog', [this.record]);
    ui.btnTermination.clickHandler = () => pushView(ui.btnTermination, 'SuperFactoryAlertDialog', [this.record]);
    ui.btnJournal.clickHandler = () => pushView(ui.btnJournal, 'SuperFactoryPlunderInfoDialog', [this.record]);
    ui.imgReward.clickHandler = () => {
      void submit(ui.imgReward, () => SuperFactoryProxy.re.sendSuperFactoryComplete(this.record.refId, false));
    };
    ui.boxLuDuo.clickHandler = () => {
      ui.imglueDuo.visible = !ui.imglueDuo.visible;
    };
  }

  protected override updateUI(): void {
    this.showFactories();
    this.ui.privilegeCell.update(PrivilegeType.guard);
    this.askTargets();
    void SuperFactoryProxy.re.sendSuperFactoryInfo();
  }

  private askTargets(): void {
    const row = this.rows[this.chosen]!;
    if (SuperFactoryUtil.isOpen(row)) void SuperFactoryProxy.re.sendSuperFactoryPlunderList(row.refId);
  }

  private choose(index: number): void {
    const row = this.rows[index];
    if (!row) return;
    if (!SuperFactoryUtil.isOpen(row)) {
      gameHooks.showTips(row.desc);
      return;
    }
    this.chosen = index;
    this.clearPlayers();
    this.askTargets();
    this.showFactories();
  }

  private showFactories(): void {
    const { ui, rows, record, chosen } = this;
    if (chosen > 0 && !SuperFactoryUtil.isOpen(rows[chosen]!)) {
      this.choose(0);
      return;
    }
    const isAtWork = record.startTime > 0;
    ui.listPurchase.array = rows;
    for (const [i, arrow] of [ui.imgArrow1, ui.imgArrow2, ui.imgArrow3].entries()) arrow.visible = i === chosen;
    ui.labName.text = rows[chosen]!.name;
    ui.boxStart.visible = !isAtWork;
    ui.boxPur.visible = isAtWork;
    this.showProduction(record);
    this.showCount();
  }

  private showProduction(record: SuperFactoryInfoVO): void {
    const { ui } = this;
    const { rewardRef, plunderedCount, productId, talentRefId, lastTime, state } = record;
    const output = outputAfterRaids(rewardRef?.resources ?? 0, plunderedCount, getConstantRefNumber('plunderLossExt'));
    ui.imgItem.skin = productId > 0 ? new ItemVO(productId).getItemIcon() : '';
    ui.labPurNum.text = MathUtil.brief(output);
    ui.labPurPlunderNum.text = `${plunderedCount}/${SuperFactoryUtil.plunderLimit}`;
    ui.imgJournal.visible = plunderedCount > 0;
    ui.btnJournal.mouseEnabled = plunderedCount > 0;
    ui.listTalent.array = talentRefId;
    countdown(ui.labPurTime, lastTime, (left) => {
      ui.labPurTime.text = TimerUtils.leftTime(left);
      const isDone = left <= 0 || state === SuperFactoryState.canReceived;
      ui.btnTermination.visible = !isDone;
      ui.imgReward.visible = isDone;
    });
  }

  private showCount(): void {
    const left = SuperFactoryUtil.plundersLeft;
    this.ui.lablueDuoNum.text = StringUtil.format(Language.x31, left);
    this.ui.lbLuDuoCount.text = `${left}/${getConstantRefNumber('plunderOtherCount')}`;
  }

  private clearPlayers(): void {
    this.ui.panelPlayer.destroyChildren();
    this.walkers = [];
  }

  private addPanelPlayer(): void {
    const { panelPlayer } = this.ui;
    const { width } = panelPlayer;
    this.clearPlayers();
    this.lastWalker = WALKERS - 1;
    this.walkers = SuperFactoryProxy.re.getSuperFactoryPlunderInfos().map((target) => {
      const walker = panelPlayer.addChild(new SuperFactoryPlayerItem());
      walker.setData(target, this.record.refId);
      return walker.pos(OFFSCREEN_X, 0);
    });
    const first = this.walkers.slice(0, WALKERS);
    for (const [place, walker] of first.entries()) {
      walker.pos((width * (place + 0.5)) / first.length, this.laneOf(place));
      walker.initAnimation(width, () => this.randomPlayer());
    }
    this.sortPlayers();
    this.showCount();
  }

  /** Sends the next waiting player onto the road after another player has left the road. */
  private randomPlayer(): void {
    const { walkers, lastWalker } = this;
    const turns = walkers.map((_, i) => (lastWalker < walkers.length ? lastWalker + 1 + i : i) % walkers.length);
    const next = turns.find((turn) => !walkers[turn]!.isWalking);
    if (next === undefined) return;
    this.lastWalker = next;
    walkers[next]!.y = this.laneOf(next);
    walkers[next]!.randomAnimation(this.ui.panelPlayer.width, () => this.randomPlayer());
    this.sortPlayers();
  }

  /** Draws players who are lower on the screen in front of the others. */
  private sortPlayers(): void {
    this.ui.panelPlayer.sortChildren((a, b) => a.y - b.y);
  }

  /** Vertical position of a player on the road. Separates successive players, so that their names don't overlap. */
  private laneOf(place: number): number {
    return (((place * 4) % WALKERS) / WALKERS) * (this.ui.panelPlayer.height - 100);
  }
}
