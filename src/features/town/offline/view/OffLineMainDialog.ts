import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { tween } from '#engine/Tween';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { Hour, Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { flyItemToCounter } from '#kit/reward/flyToCounters';
import { OffLineMainDialogUI } from '#ui/offline/OffLineMainDialog';
import { paidOfflineHours } from '../OffLineRules';
import { maxOfflineSeconds, offlineIncome } from '../OffLineUtil';

const LIGHT_MS = 800;
const FADE_IN_MS = 500;
const FADE_OUT_MS = 300;

/** Shows what the shops earned while the player was away. */
export class OffLineMainDialog extends view(OffLineMainDialogUI, eOpenRefId.offLine) {
  /** Light effect behind the dialog. Appears before the content and disappears after it. */
  private readonly light = new Skeleton();
  private isClosing = false;

  protected override onInitUI(): void {
    const { ui } = this;
    ui.btnOK.clickHandler = () => this.destroy();
    ui.boxEffect.addChild(this.light);
    for (const part of this.content) part.visible = false;
  }

  protected override updateUI(): void {
    const { labTime, proTimeValue, labTimeValue, lbCount, lbRewardCount } = this.ui;
    const { timeAway } = GlobalData.player;
    const longest = maxOfflineSeconds();
    const { p71, p149, p150, p155 } = Language;
    const days = timeAway >= TimerUtils.oneDayMilliseconds ? `dd${p71}` : '';
    labTime.text = TimerUtils.leftTimer(timeAway, `${days}hh${p149}mm${p150}ss${p155}`);
    proTimeValue.value = Math.min(1, timeAway / (longest * Second));
    labTimeValue.text = `${paidOfflineHours(timeAway, longest)}/${Math.floor((longest * Second) / Hour)}${p149}`;
    lbCount.text = BuildingProxy.re.industryInfoVOs.filter((shop) => shop.isOpen).length;
    lbRewardCount.text = `+${MathUtil.brief(offlineIncome())}`;
  }

  protected override onPushTweenDone(): void {
    super.onPushTweenDone();
    this.play();
  }

  private play(): void {
    const { ui, light } = this;
    light.load('effect/offline/lxsy_1.sk', null, false).play('chuxian');
    light.once('stopped', this, () => light.play('xunhuan', true));
    ui.boxEffectFront.addChild(new Skeleton()).load('effect/offline/lxsy_2.sk');
    ui.timer(LIGHT_MS, () => this.fade(true));
  }

  /** All nodes of the dialog except the light effect. */
  private get content(): readonly Node[] {
    return this.ui.children.filter((part) => part !== this.ui.boxEffect);
  }

  private fade(comes: boolean): void {
    for (const part of this.content) {
      part.visible = true;
      if (comes) part.alpha = 0;
      tween(part, { alpha: comes ? 1 : 0 }, comes ? FADE_IN_MS : FADE_OUT_MS);
    }
  }

  /** Plays the closing animation first. A second tap closes the dialog at once. */
  override destroy(): void {
    if (this.isClosing || !this.light.isLoaded) {
      super.destroy();
      return;
    }
    this.isClosing = true;
    flyItemToCounter(this.ui.imgMoney, new ItemVO(eCURRENCY_INITIAL_TYPE.DOLLAR, offlineIncome()));
    this.fade(false);
    this.light.offAllCaller(this);
    this.light.once('stopped', this, () => super.destroy());
    this.light.play('xiaoshi');
  }
}
