/*
 * Draws one plot and keeps it up to date while its plant grows. `setData` resets the control and
 * picks one of three states: locked, empty or planted. For a growing plant a countdown updates the
 * time and the growth stage, and ends in the same ripe state that `setData` shows at once for a
 * finished plant. The plant's skeleton is replaced only when the stage changes.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { ease } from '#engine/ease';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { PathUtil } from '#framework/util/PathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';
import { FarmBlockItemUI } from '#ui/farm/item/FarmBlockItem';
import { FarmProxy } from '../../FarmProxy';
import { FarmSeedRefMgr, FarmUnlockRefMgr } from '../../FarmRefs';
import { type FarmLandVO, type GrowthStage, growthStage } from '../../FarmRules';

const PLANTS = 'effect/farm/nc.sk';
const BOB = { by: 5, ms: 500 };

/**
 * Animation of a plant in each growth stage. `lift` is the number of pixels by which the sign on the plot is raised to
 * stay above the plant.
 */
const LOOKS: Readonly<Record<GrowthStage, { readonly animation: string; readonly lift: number }>> = {
  sprout: { animation: 'shuya', lift: 0 },
  seedling: { animation: 'shumiao', lift: 30 },
  tree: { animation: 'dashu', lift: 80 },
};

/** A plot of a farm, with its plant, countdown, and lock or harvest button. */
export class FarmBlockItem extends FarmBlockItemUI {
  /**
   * The sign's place in the layout, read once before any plant lifts it. Lifts are subtracted from
   * this value, so they don't add up.
   */
  private readonly signY = this.imgOperate.y;
  private plant: Skeleton | null = null;
  /**
   * The stage now drawn, or null without a plant. `showGrowth` compares with it to avoid needless
   * work.
   */
  private growth: GrowthStage | null = null;
  private isUp = false;

  constructor() {
    super();
    this.timerLoop(BOB.ms, () => {
      this.isUp = !this.isUp;
      // Bobs through `sway` and leaves `y` alone, which `showGrowth` sets according to the plant's
      // height.
      this.imgOperate.sway.to({ y: this.isUp ? -BOB.by : 0 }, BOB.ms, ease.quadInOut);
    });
  }

  /** Shows the state of a plot. Without `land`, the plot is locked. A read-only plot ignores taps. */
  setData(land: FarmLandVO | undefined, index: number, isReadOnly = false): void {
    const { re } = FarmProxy;
    // `nextUnlock` concerns the player's own farm, so a read-only plot is never marked as the next
    // one.
    const isNext = !land && !isReadOnly && re.nextUnlock() === index;
    // The control is reused for each new state. A countdown left from the former plant would go on
    // changing the stage and finally show a ripe plant on an emptied plot.
    stopCountdown(this);
    this.mouseEnabled = !isReadOnly;
    this.imgBlockBg.skin = `ui/farm/zy_nc_10${!isReadOnly && re.select === index ? '' : '_1'}.png`;
    this.imgUnlock.visible = !land;
    this.imgUnlock.skin = `ui/farm/zy_nc_js${isNext ? '_1' : ''}.png`;
    this.boxUnlock.visible = isNext;
    if (isNext) this.showPrice(index);
    this.imgOperate.visible = !!land;
    this.lbSeedName.text = land?.seedRefId ? ItemUtils.getItemName(land.seedRefId) : '';
    // Hides all three parts first, so the branches below only have to switch on what they need.
    for (const part of [this.boxTime, this.boxReward, this.boxFruit]) part.visible = false;
    if (land?.seedRefId) this.showPlant(land);
    else {
      this.showGrowth(null);
      this.imgOperate.skin = 'ui/farm/zy_nc_01.png';
    }
  }

  /** Plays the harvest animation: an axe and a cloud of dust. */
  cut(): void {
    const play = (name: string, y: number): void =>
      EffectHelper.playSpine(EffectParams.create('farm/nc', { x: 0, y }).setName(name).setRate(2), this.boxEffect);
    play('futou', -110);
    play('yanwu', 0);
  }

  /**
   * Shows only the first item of the price. If there is no price, it hides the box that `setData`
   * has just made visible.
   */
  private showPrice(index: number): void {
    const [price] = ItemUtils.design2itemList(FarmUnlockRefMgr.it.getFarmUnlockRefById(index)?.cost);
    this.boxUnlock.visible = !!price;
    this.imgCostItem.skin = price?.getItemIcon() ?? '';
    this.lbCostCount.text = price?.getBriefCount() ?? '';
  }

  private showPlant({ seedRefId, harvestTime }: FarmLandVO): void {
    if (harvestTime <= TimerUtils.serverTime) {
      this.showRipe(seedRefId);
      return;
    }
    // The full growing time, even after fertilizing. Fertilizer moves only `harvestTime`, so
    // `left` shrinks against `whole` and the plant can jump ahead a stage. An unknown seed counts
    // as 0.
    const whole = (FarmSeedRefMgr.it.getFarmSeedRefById(seedRefId)?.time ?? 0) * TimerUtils.seconds;
    this.imgOperate.skin = 'ui/farm/zy_nc_02.png';
    this.boxTime.visible = true;
    const show = (left: number): void => {
      this.lbCountdown.text = TimerUtils.leftTime(left);
      this.showGrowth(growthStage(left, whole));
    };
    countdown(this, harvestTime, show, () => this.showRipe(seedRefId));
  }

  /**
   * Reached from `showPlant` or from the end of the countdown. In the second case the time box is
   * still visible, so it is hidden here.
   */
  private showRipe(seedRefId: number): void {
    this.showGrowth('tree');
    this.imgOperate.skin = 'ui/farm/zy_nc_03.png';
    this.boxTime.visible = false;
    this.boxReward.visible = true;
    this.boxFruit.visible = true;
    const fruit = FarmSeedRefMgr.it.getFarmSeedRefById(seedRefId)?.fruit;
    // Without a fruit picture in the seed table, the seed's own icon is shown.
    const skin = fruit ? PathUtil.getItem(fruit) : new ItemVO(seedRefId).getItemIcon();
    for (const image of [this.imgFruit1, this.imgFruit2, this.imgFruit3]) image.skin = skin;
  }

  private showGrowth(growth: GrowthStage | null): void {
    // The countdown calls this repeatedly; without this check the animation would start over each
    // time.
    if (growth === this.growth) return;
    this.growth = growth;
    // For a tree the sign stands 80 pixels above `signY`; with null it returns to `signY`.
    this.imgOperate.y = this.signY - (growth ? LOOKS[growth].lift : 0);
    this.plant?.destroy();
    this.plant = growth && this.boxEffect.addChild(new Skeleton());
    // If `plant` is null, `?.` skips the arguments as well, so `LOOKS` is never read with a null
    // stage.
    this.plant?.load(PLANTS, null, false).play(LOOKS[growth!].animation, true);
  }
}
