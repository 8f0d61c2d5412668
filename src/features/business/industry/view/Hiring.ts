import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import type { Node, XY } from '#engine/Node';
import { tween } from '#engine/Tween';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { WorkerPriceRefMgr } from '#features/business/building/BuildingRefs';
import { affordableWorkerCount, hiringCost } from '#features/business/building/BuildingRules';
import { holdRepeat } from '#features/business/building/view/holdRepeat';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { eBUILDING_WORKER_NUM } from '#framework/enums/buildings';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { getAngle3 } from '#framework/util/geometry';
import { MathUtil } from '#framework/util/MathUtil';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';
import { CommonLabelEffectScript } from '#kit/script/CommonLabelEffectScript';
import { submit } from '#kit/view/tap';
import type { IndustryMainUI } from '#ui/industry/IndustryMain';

const { DOLLAR, RENOWN } = eCURRENCY_INITIAL_TYPE;
/** Code of the tip "No more workers at this level". */
const NO_ROOM = 1005;
const TRAIL_MS = 500;
/** Scale of the star that flies to the worker count when several workers are hired at once. */
const CROWD = 1.8;

/** Worker count of a shop, and the button that hires one or ten more. */
export class Hiring {
  private newcomer: Node | null = null;

  constructor(
    private readonly ui: IndustryMainUI,
    private readonly building: () => number,
  ) {
    ui.labNumber.addScript(CommonLabelEffectScript);
    ui.imgTen.on('click', this, this.switchTen);
    holdRepeat(ui.btnExtension, () => this.hire());
  }

  private get workers(): number {
    return BuildingProxy.re.getIndustryInfoVO(this.building())!.workerNum;
  }
  private get most(): number {
    return GlobalData.player.playerLevelRef?.maxWorkerNum ?? 0;
  }
  private get wanted(): number {
    const isTen = GlobalData.player.buildingTenCount > 0 || UserLocalStore.getZhaoMuState();
    return isTen ? eBUILDING_WORKER_NUM.tween : eBUILDING_WORKER_NUM.one;
  }
  private get isFull(): boolean {
    return this.workers >= this.most || WorkerPriceRefMgr.it.workNumIsMax(this.building(), this.workers);
  }
  private get discount(): number {
    return GuildProxy.re.getHiringDiscount(this.building());
  }

  update(): void {
    const { labNumber, imgCheck, btnExtension } = this.ui;
    const { workers } = this;
    labNumber.text = `${workers}/${this.most}`;
    labNumber.getScript(CommonLabelEffectScript).updateNumber(workers);
    imgCheck.selected = this.wanted > 1;
    // The gray button still reacts: a tap shows how to get room for more workers.
    btnExtension.gray = this.isFull;
    this.showPrice();
  }

  /**
   * Shows the price of the next workers, at most as many as the shop has room for. A full shop still shows the price of
   * one worker.
   */
  showPrice(): void {
    const prices = WorkerPriceRefMgr.it.pricesOf(this.building());
    const next = Math.min(this.workers, prices.length - 1);
    const count = Math.min(this.wanted, Math.max(1, this.most - this.workers));
    this.ui.labWorketNum.text = MathUtil.brief(hiringCost(prices, next, count, this.discount));
  }

  private switchTen(): void {
    const isTen = this.wanted === eBUILDING_WORKER_NUM.one;
    void submit(this.ui.imgTen, async () => {
      await BuildingProxy.re.sendWorkerTenCount(isTen ? 1 : 0);
      UserLocalStore.setZhaoMuState(isTen);
      this.update();
    });
  }

  /** Hires workers. Returns false if the shop is full or the player can't pay, so that a held button stops. */
  private hire(): boolean {
    const { workers, most } = this;
    const building = this.building();
    if (workers >= most && !GlobalData.player.isOnLastLevel) {
      gameHooks.showTips(NO_ROOM);
      ItemUtils.showItemGetWay(RENOWN);
      return false;
    }
    if (this.isFull) {
      gameHooks.showTips(Language.p272);
      return false;
    }
    const prices = WorkerPriceRefMgr.it.pricesOf(building);
    const affordable = affordableWorkerCount(
      prices,
      workers,
      this.wanted,
      ItemProxy.re.getCount(DOLLAR),
      this.discount,
    );
    if (affordable === 0) {
      ItemUtils.moneyNotEnough();
      EventCenter.event(NotifyName.ITEM_NOT_ENOUGH, DOLLAR);
      return false;
    }
    const count = Math.min(affordable, most - workers);
    void submit(this.ui.btnExtension, () => {
      this.flyStar(count > 1 ? CROWD : 1);
      return BuildingProxy.re.sendIndustryRecruitment(building, count);
    });
    return true;
  }

  private middleOf(node: Node): XY {
    return this.ui.globalToLocal(node.centre());
  }

  /** Plays the animation of a new worker beside the worker count. */
  welcome(): void {
    const { ui } = this;
    this.newcomer?.destroy();
    const at = this.middleOf(ui.playerNumTxtBox);
    this.newcomer = EffectHelper.playOnceAtlas(EffectParams.create('building/PeopelAdd', at), ui);
  }

  /** Lets a star fly from the button to the worker count. */
  private flyStar(size: number): void {
    const { ui } = this;
    const [from, to] = [this.middleOf(ui.btnExtension), this.middleOf(ui.playerNumTxtBox)];
    const fly = (star: Node): void => {
      star.scale(size).rotation = getAngle3(from, to);
      tween(star, { x: to.x, y: to.y }, TRAIL_MS, { done: () => star.destroy() });
    };
    EffectHelper.playSpine(EffectParams.create('tuowei/tuowei', from, '', true), ui, null, fly);
  }
}
