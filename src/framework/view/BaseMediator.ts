import { clock } from '#engine/Clock';
import { type Ease, ease } from '#engine/ease';
import { hooks } from '#engine/hooks';
import type { Node } from '#engine/Node';
import { type Tween, tween } from '#engine/Tween';
import { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import type { GuideTarget, GuideUid } from '../enums/guide';
import { ViewEffectType } from '../enums/views';
import { AppFacade } from '../facade/AppFacade';
import { EventCenter } from '../facade/EventCenter';
import type { EventArgs, EventHandlers, Name } from '../facade/EventMap';
import type { Mediator, Notification, NotificationName } from '../facade/Notification';
import { VZNotifyName } from '../facade/VZNotifyName';
import { gameHooks } from '../hooks';
import { isSameData } from '../util/isSameData';
import { DialogViewManager } from './DialogViewManager';
import { ELayerType } from './Layer';
import { layoutCenter } from './layout';
import { ScreenAdapter } from './ScreenAdapter';
import { ViewMgr } from './ViewMgr';
import type { Layout } from './view';

export enum EBehaviorResult {
  CloseView = 0,
  OpenView = 1,
}

export type { EventHandlers } from '../facade/EventMap';

const [BACKDROP_W, BACKDROP_H] = [750, 1624];

/** Options that a view's layout can set, such as `"isDialog": true` in its JSON file. */
interface LayoutOptions {
  readonly isDialog?: boolean;
  readonly closesOnSide?: boolean;
  readonly closesOnTap?: boolean;
  readonly hasEffect?: boolean;
}

/**
 * Distance between a view's start position and its final position when it slides in, as a multiple of its width and
 * height.
 */
const SLIDE_OFFSETS: Readonly<Record<number, readonly [x: number, y: number]>> = {
  [ViewEffectType.leftWipe]: [-1, 0],
  [ViewEffectType.rightWipe]: [1, 0],
  [ViewEffectType.down]: [0, -1],
  [ViewEffectType.up]: [0, 1],
};

export interface ViewClass<A = any> {
  readonly NAME: string;
  readonly fnId?: number;
  readonly layout?: Layout;
  new (name: string): BaseMediator<any, A>;
}

/** Log record of a view that was opened or closed. */
export interface ViewReport {
  readonly isOpen: EBehaviorResult;
  readonly mediatorName: string;
  readonly logGUId: number;
  readonly nameList: string;
  /**
   * Time in milliseconds. When the view opens, this is the current time; when it closes, the time for which it was
   * open.
   */
  readonly logStayTime: number;
  readonly ext: object | undefined;
}

let opened = 0;

/** Base class of all views and dialogs. `U` is the layout class, `A` the type of the opening arguments. */
export abstract class BaseMediator<U extends Node = Node, A = any> implements Mediator {
  static readonly NAME: string = '';
  static readonly fnId?: number;
  static readonly layout?: Layout;

  /** Id of the game feature that the view belongs to; 0 if none. */
  readonly fnId = (this.constructor as typeof BaseMediator).fnId ?? 0;
  logGUId = 0;
  maskAlpha = 0.7;
  isTweenComplete = false;
  protected dialogEffectScale = 0.6;
  readonly dialogEffectDuration = 150;
  /** If true, `MediatorOpen` and `MediatorClose` are raised even if the view belongs to no game feature. */
  protected _isEventSwitch = false;
  /** Atlases and pictures to load in addition to those of the view's scene. */
  protected _atlasNames: readonly string[] = [];
  protected _pushEffectType = ViewEffectType.default;
  protected _popEffectType = ViewEffectType.default;
  /**
   * If true, the view stays open when it is opened again with other arguments, and `onReopen` shows them. By default, a
   * new instance replaces the view.
   */
  readonly goesOn: boolean = false;
  /** Whether this dialog asks a question for the view below it. When that view closes, the dialog closes, too. */
  isQuestion = false;
  /** Time on the game's clock at which the view was opened, in milliseconds. The clock starts at 0. */
  openTime = clock.now;

  private component: U | null = null;
  private argsNow: A | undefined;
  private logStayTime = -1;
  private dialog = false;
  private closesOnSide = false;
  private effect = false;
  private pushed = false;
  private moving: Tween | null = null;
  private table: EventHandlers | null = null;
  private femaleBg: Image | null = null;
  private guideReady = false;
  private readonly guideIds: GuideUid[] = [];

  constructor(readonly mediatorName: string) {}

  /** Creates the layout, which also defines whether the view is a dialog. */
  init(): void {
    const { layout } = this.constructor as typeof BaseMediator;
    if (!layout) throw new Error(`${this.mediatorName} has no layout.`);
    const view = new layout() as U & LayoutOptions;
    if (view.isDialog) {
      this.toDialog(view.hasEffect, view.closesOnSide);
      // Centre the dialog again when its height changes, for example after a response or a tap.
      view.on('resize', view, () => layoutCenter(view));
      if (view.closesOnTap) view.on('click', ViewMgr.it, ViewMgr.it.onWindowClick);
    }
    this.setViewComponent(view);
  }
  /** Binds the controls. Called once, before the first `updateUI`. */
  protected onInitUI(): void {}
  /** Shows the current data. Called when the view opens or is opened again; a view may also call it after changes. */
  protected updateUI(): void {}
  /** Called if the view is opened again while it is open. `args` already holds the new arguments. */
  onReopen(): void {
    this.updateUI();
  }
  protected onClose(): void {}
  protected finalClose(): void {}
  protected listens(): EventHandlers {
    return {};
  }
  protected dealArgs(args: A): A {
    return args;
  }
  protected onPushTweenDone(): void {
    this.isTweenComplete = true;
  }

  /**
   * Set this to true as soon as all controls are in their final position. From then on, the tutorial guide may point at
   * them.
   */
  get isGuideReady(): boolean {
    return this.guideReady;
  }
  set isGuideReady(on: boolean) {
    const isNew = on && !this.guideReady;
    this.guideReady = on;
    if (isNew) this.collectGuideNode();
  }
  /** Override this to register the controls that the tutorial guide may point at, using `setGuideUI`. */
  collectGuideNode(): void {}
  protected setGuideUI(id: GuideUid, entry: GuideTarget): void {
    this.guideIds.push(id);
    gameHooks.guideNodeShown(id, entry);
  }

  getLayerType(): ELayerType {
    return ELayerType.UI;
  }

  get ui(): U {
    return this.component as U;
  }
  get view(): U {
    return this.component as U;
  }
  getViewComponent(): U {
    return this.component as U;
  }
  protected setViewComponent(view: U): void {
    this.component = view;
    view.name ||= this.mediatorName;
  }

  get args(): A {
    return this.argsNow as A;
  }
  set args(value: A) {
    this.argsNow = this.dealArgs(value);
  }
  isOpenFor(args: A): boolean {
    return isSameData(this.args, this.dealArgs(args));
  }
  getArgs(): A {
    return this.args;
  }

  protected toDialog(enableEffect = true, closeOnSide = true): void {
    this.dialog = true;
    this.effect = enableEffect;
    this.closesOnSide = closeOnSide;
  }
  isDialog(): boolean {
    return this.dialog;
  }
  isCloseOnSide(): boolean {
    return this.closesOnSide;
  }
  isEnableEffect(): boolean {
    return this.effect || this._pushEffectType !== ViewEffectType.default;
  }
  get isPush(): boolean {
    return this.pushed;
  }

  private get handlers(): EventHandlers {
    this.table ??= this.listens();
    return this.table;
  }
  listNotificationInterests(): readonly NotificationName[] {
    return Object.keys(this.handlers);
  }
  handleNotification({ name, body, type }: Notification): void {
    const handlers = this.handlers as Readonly<Record<string, (body: unknown, type?: string) => void>>;
    handlers[name]?.call(this, body, type);
  }
  protected sendNotification<N extends Name>(name: N, ...said: EventArgs<N>): void {
    AppFacade.it.sendNotification(name, ...said);
  }

  /** Sets the text of the view's title label. If `text` is empty, the label keeps the title from the layout. */
  protected setTitle(text: string): void {
    const { titleName, lbTitle } = this.view as Partial<Record<string, Label>> & U;
    const sign = titleName ?? lbTitle;
    if (sign && text) sign.text = text;
  }

  setOpenTime(): void {
    this.openTime = clock.now;
  }

  onRegister(): void {
    const { view } = this;
    AutoAssetMgr.it.addViewAtlas(this._atlasNames, view, this.mediatorName);
    this.onInitUI();
    this.updateUI();
    this.bindClose('btnClose');
    this.bindClose('btnBack');
    this.setVisible(true);
    this.announce(VZNotifyName.MediatorOpen);
    this.logEvent(true);
  }

  private bindClose(control: string): void {
    const button = (this.view as unknown as Record<string, Node | undefined>)[control];
    if (button && !button.hasListener('click')) button.on('click', this, this.onBtnClose);
  }

  protected onBtnClose(): void {
    this.destroy();
  }

  /** Closes the view. */
  destroy(): void {
    ViewMgr.it.popMediator(this);
  }

  /** Closes the view after a delay in milliseconds. */
  autoClose(delay = 1500): void {
    clock.once(delay, this, this.destroy);
  }

  setVisible(on: boolean): void {
    this.view.visible = on;
  }

  addPushTween(done: () => void): void {
    this.pushed = true;
    const { view } = this;
    const here: Record<string, number> = { x: view.x, y: view.y, scaleX: 1, scaleY: 1, alpha: 1 };
    const away = this.awayFrom(this._pushEffectType);
    Object.assign(view, away);
    const home = Object.fromEntries(Object.keys(away).map((key) => [key, here[key]!]));
    this.move(home, this.dialog ? ease.backOut : ease.linear, () => {
      this.onPushTweenDone();
      done();
    });
  }

  addPopTween(done: () => void): void {
    this.move(this.awayFrom(this._popEffectType), this.dialog ? ease.backIn : ease.linear, done);
  }

  private move(to: Record<string, number>, way: Ease, done: () => void): void {
    this.moving?.stop();
    this.moving = tween(this.view, to, this.dialogEffectDuration, { ease: way, done });
  }

  /**
   * Properties of the view while it is out of sight: the opening animation starts with them, and the closing animation
   * ends with them.
   */
  private awayFrom(effect: ViewEffectType): Record<string, number> {
    const { view } = this;
    const slide = SLIDE_OFFSETS[effect];
    if (slide) return { x: view.x + slide[0] * view.width, y: view.y + slide[1] * view.height };
    const scale = this.dialogEffectScale;
    return this.dialog || effect === ViewEffectType.scaleFadeIn
      ? { scaleX: scale, scaleY: scale, alpha: 0 }
      : { alpha: 0 };
  }

  onRemove(): void {
    const endTurn = DialogViewManager.ins().turnOf(this.mediatorName);
    if (this.guideIds.length > 0) gameHooks.guideNodesGone(this.guideIds);
    // Run each step in a guard. If a step fails, the others must still stop the view's timers and open the next dialog
    // in the queue.
    this.guard(() => this.onClose());
    this.guard(() => this.logEvent(false));
    this.guard(() => this.view?.destroy());
    this.guard(() => this.announce(VZNotifyName.MediatorClose));
    clock.release(this);
    this.moving?.stop();
    EventCenter.ED.offAllCaller(this);
    AppFacade.dsp.offAllCaller(this);
    AutoAssetMgr.it.holds.sweep();
    AutoAssetMgr.it.closeViewAsset(this.mediatorName);
    this.guard(() => this.finalClose());
    endTurn();
  }

  private guard(step: () => void): void {
    try {
      step();
    } catch (error) {
      hooks.failed(error, `closing ${this.mediatorName}`);
    }
  }

  private announce(name: 'MediatorOpen' | 'MediatorClose'): void {
    if (this._isEventSwitch || this.fnId > 0) EventCenter.event(name, this);
  }

  /** Name of the view in log records. */
  protected get reportedAs(): string {
    return this.mediatorName;
  }

  protected logEvent(isOpen: boolean, ext?: object): void {
    if (isOpen) {
      this.logGUId = opened++;
      this.logStayTime = Date.now();
    } else this.logStayTime = Date.now() - this.logStayTime;
    this.sendNotification(VZNotifyName.SEND_BE_OPEN_CMD, {
      isOpen: isOpen ? EBehaviorResult.OpenView : EBehaviorResult.CloseView,
      mediatorName: this.reportedAs,
      logGUId: this.logGUId,
      nameList: ViewMgr.it.getNameList(),
      logStayTime: this.logStayTime,
      ext,
    });
  }

  /**
   * Shows the background picture that belongs to one of the `clothes`, if any, above the view's own background. Does
   * nothing in dialogs.
   */
  setFemaleBg(clothes: readonly number[], childIndex = 1): void {
    if (!this.dialog) this.setBackground(clothes, childIndex, this.view);
  }

  protected setFemaleBgByDialog(clothes: readonly number[], childIndex: number, container: Node): void {
    this.setBackground(clothes, childIndex, container);
  }

  private setBackground(clothes: readonly number[], childIndex: number, container: Node | null): void {
    if (!container || container.destroyed) return;
    if (!this.femaleBg) {
      this.femaleBg = container.addChildAt(new Image(), childIndex).size(BACKDROP_W, BACKDROP_H);
      if (container === this.view) ScreenAdapter.adjustBigMap(this.femaleBg);
      else this.femaleBg.scale(container.width / ViewMgr.it.width);
      Object.assign(this.femaleBg, { centerX: 0, centerY: 0 });
    }
    this.femaleBg.skin = gameHooks.clothingBackground(clothes);
  }
}
