import { clock } from '#engine/Clock';
import { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { pendingOutcome } from '#framework/net/sendOnce';
import { Global } from '#framework/util/Global';
import { SMediator } from '#framework/view/SMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';
import { TipsManager } from '#kit/tips/TipsManager';
import { UIHelper } from '#kit/UIHelper';
import type { GuideMainUI } from '#ui/guide/GuideMain';
import { EGuideTips, Mask_Alpha_0d5 } from '../enums';
import { GuideNavigator } from '../GuideNavigator';
import { GuideUtils, type Rect } from '../GuideUtils';
import type { GuideVO } from '../GuideVO';
import { GuideAim } from './GuideAim';
import { GuideDialog } from './GuideDialog';
import { type GuideStyle, guideStyleOf } from './styles';
import { tipPosition } from './tipPosition';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent when the player skips the rest of a group, with the current step. */
    [NotifyName.GuideEnd]: GuideVO;
  }
}

const MASK_COLOUR = '#2e1828';
const FOCUS_MS = 500;
const TIPS_WITH_TEXT = [EGuideTips.Arrow, EGuideTips.Dialog, EGuideTips.Talk];
/** Width in pixels of the bright border around a control. */
const MARGIN = 6;
const MAX_CORNER_RADIUS = 54;
/**
 * Space in pixels that the pointing hand needs to the right of and below its target. If there is less space, the hand
 * is mirrored.
 */
const HAND_SPACE = 170;

/**
 * Overlay that shows the current guide step above all views. Darkens the screen around the control, points a hand at
 * the control and forwards taps to it. Hidden while no control can be tapped.
 */
export class GuideMainScript extends SMediator {
  static override readonly NAME = 'GuideMainScript';
  private step: GuideVO | null = null;
  private style: GuideStyle | null = null;
  private readonly way = new GuideNavigator();
  /** Control that the hand points to. */
  private control: Node | null = null;
  private isFocusing = false;
  private readonly sprite = new Node();
  private readonly dialog = new GuideDialog();

  private get ui(): GuideMainUI {
    return this.owner as GuideMainUI;
  }

  override onRegister(): void {
    const { ui, sprite } = this;
    ui.visible = false;
    ui.maskBg.on('resize', this, this.drawDark);
    this.drawDark();
    ui.maskBg.mask = ui.showArea;
    ui.maskBg.maskInverse = true;
    sprite.name = 'guideTap';
    ui.boxRect.addChild(sprite).on('click', this, this.onTap);
    ui.boxBg.on('click', this, this.onBtnSkip);
    ui.btnSkip.on('click', this, this.end);
    ui.addChildAt(this.dialog, ui.getChildIndex(ui.boxBlink));
    TipsManager.instance.speech = this.dialog;
    const circle = ui.boxBlink.addChild(new Skeleton());
    circle.blend = 'lighter';
    circle.load('spine/guide/dianji.sk');
    EffectHelper.playOnceAtlas(EffectParams.create('guide/guideShou', { x: 0, y: 0 }, '', true), ui.boxBlink);
  }

  private drawDark(): void {
    const { maskBg } = this.ui;
    maskBg.draw.clear().rect(0, 0, maskBg.width, maskBg.height).fill(MASK_COLOUR);
  }

  /** Cuts an opening into the dark layer, slightly larger than the control. */
  private drawLight(width: number, height: number): void {
    const { showArea } = this.ui;
    if (showArea.width === width && showArea.height === height) return;
    showArea.size(width, height);
    const round = Math.min(width / 2, height / 2, MAX_CORNER_RADIUS);
    showArea.draw.clear().roundRect(0, 0, width, height, round).fill(0);
  }

  override onRemove(): void {
    clock.release(this);
  }

  /** Shows a step, or hides the current one if `step` is `null`. Does nothing if the step is shown already. */
  play(step: GuideVO | null): void {
    if (step === this.step) return;
    this.step = step;
    this.style = step && guideStyleOf(step);
    this.way.begin(step);
    clock.clearAll(this);
    this.isFocusing = false;
    this.hide();
    if (!step) return;
    clock.frameLoop(1, this, this.update);
    const { closeMediatorName } = step.getExEInfo();
    if (closeMediatorName) ViewMgr.it.popByName(closeMediatorName);
  }

  private hide(): void {
    this.control = null;
    this.ui.visible = false;
  }

  private update(): void {
    const trigger = this.step?.getTrigger();
    if (!trigger) return;
    if (trigger.isReached) {
      trigger.finish();
      return;
    }
    const isReady = trigger.checkNodeEnable();
    this.control = isReady ? trigger.getUI() : trigger.needUI() ? this.way.find() : null;
    // Don't point to a control that is still fading in.
    this.ui.visible = !!this.control?.alpha && this.step!.getTipType() !== EGuideTips.None;
    if (this.ui.visible) this.flush(this.control!, isReady);
    if (isReady || !trigger.needUI()) trigger.exeStartScript();
  }

  private flush(control: Node, isReady: boolean): void {
    const { ui, sprite } = this;
    const step = this.step!;
    const style = this.style!;
    const rect = this.rectOf(control);
    const { x, y, width, height } = rect;
    const middle = { x: x + width / 2, y: y + height / 2 };
    sprite.pos(x, y).size(width, height);
    this.drawLight(width + 2 * MARGIN, height + 2 * MARGIN);
    ui.showArea.pos(x - MARGIN, y - MARGIN);
    ui.boxBlink.visible = style.hand;
    ui.boxBlink.pos(Math.floor(middle.x), Math.floor(middle.y));
    ui.boxBlink.scale(middle.x > ui.width - HAND_SPACE ? -1 : 1, middle.y > ui.height - HAND_SPACE ? -1 : 1);
    ui.maskBg.visible = style.dark > 0;
    ui.maskBg.alpha = style.dark;
    ui.boxBg.visible = style.beside !== undefined;
    ui.boxEye.visible = style.frame || this.isFocusing;
    ui.boxEye.alpha = Mask_Alpha_0d5;
    ui.boxEye.pos(x, y).size(width, height);
    ui.btnSkip.visible = Global.enableGuideDebug;
    ui.lblGuideId.text = Global.enableGuideDebug ? `group:${step.getGroupId()}  guideId:${step.refId}` : '';
    const speaks = isReady && TIPS_WITH_TEXT.includes(step.getTipType());
    this.dialog.talk(speaks ? step.getRef().desc : '');
    if (speaks) {
      const place = tipPosition(step.getTipLayout(), rect, this.dialog, ui);
      this.dialog.pos(place.x, place.y);
    }
  }

  private rectOf(control: Node): Rect {
    const { x, y, width, height } = GuideUtils.getGlobalRect(control);
    const start = this.ui.globalToLocal({ x, y });
    const end = this.ui.globalToLocal({ x: x + width, y: y + height });
    return { ...start, width: end.x - start.x, height: end.y - start.y };
  }

  /**
   * Forwards a tap to the control. If the control sends a request, the tap counts only after the server has accepted
   * the request.
   */
  private async onTap(tap: PointerEvent): Promise<void> {
    const { control, step } = this;
    const trigger = step?.getTrigger();
    if (!control || !trigger || pendingOutcome(control)) return;
    const isWay = !trigger.checkNodeEnable();
    const [heard, type] = findTapHandler(control);
    AppFacade.dsp.event(NotifyName.Guide_GlobalClick_Log, [control, String(Global.logGuideId)]);
    heard?.event(type, { ...tap, type, target: control, currentTarget: heard });
    if (isWay) {
      this.way.taken();
      return;
    }
    const granted = pendingOutcome(control);
    if (granted && !(await granted)) return;
    if (heard) trigger.tapped();
    else trigger.finish();
  }

  private onBtnSkip(): void {
    const { beside } = this.style ?? {};
    if (beside === 'skip') UIHelper.showConfirmView(Language.x19, () => this.end());
    else if (beside === 'focus') this.focus();
    else if (beside === 'count') this.step?.getTrigger()?.guideNext();
  }

  private end(): void {
    if (this.step) this.sendNotification(NotifyName.GuideEnd, this.step);
  }

  private focus(): void {
    if (this.isFocusing) return;
    this.isFocusing = true;
    const { x, y } = this.ui.boxBlink;
    GuideAim.addTo(this.ui, x, y);
    clock.once(FOCUS_MS, this, () => {
      this.isFocusing = false;
    });
  }
}

/** Finds the node that handles taps on a control, which may be a parent, and the event that it listens to. */
function findTapHandler(control: Node): [heard: Node | null, type: 'click' | 'mouseup'] {
  for (let node: Node | null = control; node; node = node.parent) {
    if (node.hasListener('click')) return [node, 'click'];
    if (node.hasListener('mouseup')) return [node, 'mouseup'];
  }
  return [null, 'click'];
}
