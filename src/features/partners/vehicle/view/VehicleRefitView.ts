import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { clock } from '#engine/Clock';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { topLayerCentre } from '#kit/reward/flyToCounters';
import { ItemCountChangedFlyItem } from '#kit/tips/ItemCountChangedFlyItem';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { type CmdVehicleInfoVO, CmdVehicleRefinementAttrType, type CmdVehicleRefinementVO } from '#protocol/net';
import { VehicleRefitViewUI } from '#ui/vehicle/VehicleRefitView';
import { RPVehiclePath } from '../badges';
import { VehicleProxy } from '../VehicleProxy';
import type { VehicleRef } from '../VehicleRefs';
import * as rules from '../VehicleRules';
import { VehicleUtil } from '../VehicleUtil';
import { MAX_REFIT_PERCENT, type RefitRow } from './item/VehicleRefitRow';
import { VehiclePage } from './VehiclePage';

type Refit = readonly CmdVehicleRefinementVO[];

const { OPE, ATK, HP } = CmdVehicleRefinementAttrType;
const GROUPS = [
  [OPE, 'p404', 'chart'],
  [ATK, 'p405', 'chat'],
  [HP, 'p406', 'tea'],
] as const;
const MULTI_DRAW_COUNT = 10;
const DRAW_MS = 500;
const FLY_MS = 100;

const sumOf = (refit: Refit): number => GROUPS.reduce((sum, [attr]) => sum + rules.refitPercent(refit, attr), 0);

/** Lets the player draw random bonuses (refits) for a vehicle. They take effect when the player confirms them. */
export class VehicleRefitView extends view(VehicleRefitViewUI, eOpenRefId.vehicle, VehiclePage)<
  readonly [row: VehicleRef, vehicle: CmdVehicleInfoVO]
> {
  private isTen = false;
  /** Results of ten draws that the animation still has to show. The first result in the list is on the screen. */
  private shownDraws: readonly Refit[] = [];
  private isPlaying = false;
  /**
   * Identifies the result that the player has rejected, so that the dialog doesn't ask about the same result again.
   * Cleared by the next draw.
   */
  private rejectedKey = '';

  protected override listens(): EventHandlers {
    const { ItemBc, VehicleInfoList, VehicleRefinementLock, VehicleRefinementConfirm } = CmdCode;
    return {
      ...onAny([ItemBc, VehicleInfoList, VehicleRefinementLock, VehicleRefinementConfirm], this.refresh),
      [CmdCode.VehicleRefinementRandom]: ({ vehicleEquipmentUniqueId, temporary, count }) => {
        if (longToNumber(vehicleEquipmentUniqueId) !== this.id) return;
        this.rejectedKey = '';
        if (count > 1) this.play(temporary.map(({ refinementVO }) => refinementVO));
        else this.refresh();
      },
    };
  }

  protected override onInitUI(): void {
    super.onInitUI();
    const { boxTen, btnRefinement, btnconfirm } = this.ui;
    boxTen.bind({
      get: () => this.isTen,
      set: (isOn) => {
        this.isTen = isOn;
        this.refresh();
      },
    });
    btnRefinement.clickHandler = () => this.refit();
    btnconfirm.clickHandler = () => this.confirm();
  }

  protected override updateUI(): void {
    const [row, vehicle] = this.args;
    if (row.id && vehicle.uniqueId) this.open(vehicle);
    else this.destroy();
  }

  protected override get others(): readonly rules.Vehicle[] {
    // Hide the arrows to other vehicles while the results are shown one after the other.
    return this.isPlaying ? [] : VehicleProxy.re.getCanRefitVehicleList();
  }

  protected override turned(): void {
    VehicleProxy.re.deleteFirstGet(this.id);
    const path = RPPathMgr.p2(RPVehiclePath.refit(this.vehicle.talentRefId), RPPathMgr.ComBtn);
    RPMgr.setNode(this.ui.btnRefinement, path);
  }

  /** Narrows the type: this view shows only vehicles that the player owns. */
  private get vehicle(): CmdVehicleInfoVO {
    return this.one as CmdVehicleInfoVO;
  }

  private get id(): number {
    return longToNumber(this.vehicle.uniqueId);
  }

  private get now(): Refit {
    return this.vehicle.refinementVO;
  }

  /** Last drawn result, which the player can still confirm. Empty if the player has rejected the result. */
  private get pendingResult(): Refit {
    const drawn = this.vehicle.refinementTemporaryVO;
    return this.keyOf(drawn) === this.rejectedKey ? [] : drawn;
  }

  private keyOf = (refit: Refit): string => [this.id, ...refit.map(({ value }) => value)].join();

  protected override refresh(): void {
    super.refresh();
    this.showOwner(this.ui.imgOwner);
    const { ui, pendingResult: waiting } = this;
    const owner = VehicleUtil.getOwnerName(this.vehicle.talentRefId);
    ui.txtOwner.text = Language.Lang.lb38 + (owner || Language.Lang.lb35);
    ui.bar.value = sumOf(this.now) / (GROUPS.length * MAX_REFIT_PERCENT);
    ui.lbProgress.text = '';
    const shown = this.shownDraws[0] ?? waiting;
    ui.listGroup.array = GROUPS.map(([attr, name, icon]): RefitRow => {
      const next = shown.find((one) => one.attr === attr);
      return {
        name: Language[name],
        icon: `ui/kit/icon/${icon}.png`,
        now: rules.refitPercent(this.now, attr),
        next: next?.value,
        isLocked: this.isLocked(attr),
        lock: () => this.lock(attr),
      };
    });
    ui.btnconfirm.gray = waiting.length === 0;
    const { cost, draws } = this.price();
    const [first, second] = cost.map(({ itemRefId, count }) => new ItemVO(itemRefId, count * draws));
    ui.costFirst.show(first ?? null);
    ui.costSecond.visible = second !== undefined;
    if (second) ui.costSecond.show(second);
  }

  /**
   * Price of one refit (`cost`), and number of refits (`draws`). If the player has selected ten refits but can't afford
   * them, `draws` is the affordable number, at least 1.
   */
  private price(): { readonly cost: readonly ItemVO[]; readonly draws: number } {
    const cost = VehicleProxy.re.getRefinementCostItem(this.vehicle);
    const paid = cost.map(({ itemRefId, count }) => Math.floor(ItemUtils.getResItemNum(itemRefId) / count));
    return { cost, draws: this.isTen ? Math.max(1, Math.min(MULTI_DRAW_COUNT, ...paid)) : 1 };
  }

  private isLocked = (group: number): boolean => this.now.some(({ attr, lock }) => attr === group && lock);

  private lock(group: CmdVehicleRefinementAttrType): void {
    if (this.isPlaying) return;
    const isLocked = this.isLocked(group);
    const locks = this.now.filter(({ lock }) => lock).length;
    if (!isLocked && locks >= rules.MAX_LOCKED_GROUPS) gameHooks.showTips(Language.y96);
    else void submit(this.ui.listGroup, () => VehicleProxy.re.requestVehicleRefinementLock(this.id, group, !isLocked));
  }

  private refit(): void {
    if (this.isPlaying) return;
    const { btnRefinement } = this.ui;
    if (this.now.every(({ lock }) => lock)) gameHooks.showTips(Language.y100);
    else if (!ItemUtils.checkAndShowConsumeEnoughWithLog(this.price().cost, { target: btnRefinement })) return;
    else if (this.pendingResult.length > 0 && sumOf(this.pendingResult) >= sumOf(this.now)) {
      const giveUp = (): void => {
        this.rejectedKey = this.keyOf(this.pendingResult);
        this.refresh();
      };
      pushView(btnRefinement, 'VehicleRefinementDialog', [Language.w52, this.vehicle, giveUp]);
    } else {
      const count = this.isTen ? MULTI_DRAW_COUNT : 1;
      void submit(btnRefinement, () => VehicleProxy.re.requestVehicleRefinementRandom(this.id, count));
    }
  }

  private confirm(): void {
    const { btnconfirm } = this.ui;
    if (this.isPlaying || btnconfirm.gray) return;
    const isBetter = this.pendingResult.some(({ attr, value }) => value > rules.refitPercent(this.now, attr));
    if (isBetter) void submit(btnconfirm, () => VehicleProxy.re.requestVehicleRefinementConfirm(this.id));
    else gameHooks.showTips(Language.y97);
  }

  // Animation that shows the results of several refits, one after the other

  private play(draws: readonly Refit[]): void {
    this.isPlaying = true;
    this.shownDraws = draws;
    this.refresh();
    clock.once(DRAW_MS, this, this.next, [draws.length]);
  }

  private next(count: number): void {
    this.shownDraws = this.shownDraws.slice(1);
    this.refresh();
    if (this.shownDraws.length > 0) {
      clock.once(DRAW_MS, this, this.next, [count]);
      return;
    }
    const { cost } = this.price();
    const from = topLayerCentre(this.ui.boxPicture);
    for (const [i, one] of cost.entries()) {
      new ItemCountChangedFlyItem().flyAndFadeOut(one.itemRefId, -one.count * count, from, i * FLY_MS);
    }
    clock.once(cost.length * FLY_MS, this, () => {
      gameHooks.showTips(StringUtil.format(Language.y99, count));
      this.isPlaying = false;
    });
  }
}
