import { clock } from '#engine/Clock';
import { ease } from '#engine/ease';
import { hooks } from '#engine/hooks';
import type { Node } from '#engine/Node';
import { type Tween, tween } from '#engine/Tween';
import { Image } from '#engine/ui/Image';
import { AutoAssetMgr } from '../assets/AutoAssetMgr';
import { AppFacade } from '../facade/AppFacade';
import { EventCenter } from '../facade/EventCenter';
import type { Mediator, Notification, NotificationName } from '../facade/Notification';
import { VZNotifyName } from '../facade/VZNotifyName';
import { gameHooks } from '../hooks';
import { DialogViewManager } from './DialogViewManager';
import { ELayerType } from './Layer';
import { safeArea } from './safeArea';
import { ViewMgr } from './ViewMgr';

export enum EBehaviorResult {
  CloseView = 0,
  OpenView = 1,
}

/** From notification or command code to what the view does about it. */
export type Listens = Readonly<Record<NotificationName, (body: any, type?: string) => void>>;

export interface ViewClass<A = any> {
  readonly NAME: string;
  readonly fnId?: number;
  new (name: string): BaseMediator<any, A>;
}

let opened = 0;

/**
 * The base of every view and dialog. `U` is its layout class, `A` its opening arguments. Whatever it subscribes,
 * starts or loads ends with it.
 */
export abstract class BaseMediator<U extends Node = Node, A = any> implements Mediator {
  static readonly NAME: string = '';
  static readonly fnId?: number;

  /** The function that the view belongs to. */
  readonly fnId = (this.constructor as typeof BaseMediator).fnId ?? 0;
  logGUId = 0;
  maskAlpha = 0.7;
  isGuideReady = false;
  isTweenComplete = false;
  protected dialogEffectScale = 0.6;
  protected dialogEffectDuration = 150;
  /** The view tells of its opening and closing even without a function of its own. */
  protected _isEventSwitch = false;
  /** Atlases and pictures that the view needs besides those of its scene. */
  protected _atlasNames: readonly string[] = [];
  /** Controls that keep clear of what the device covers. */
  protected readonly fitItemsTopHeight: (Node | undefined)[] = [];
  protected readonly fitItemsCtrlBtnHeight: (Node | undefined)[] = [];
  protected readonly fitItemsBoth: (Node | undefined)[] = [];
  protected readonly fitItemsBottomHeight: (Node | undefined)[] = [];

  private component: U | null = null;
  private argsNow: A | undefined;
  private logStayTime = -1;
  private dialog = false;
  private closesOnSide = false;
  private effect = false;
  private pushed = false;
  private moving: Tween | null = null;
  private table: Listens | null = null;
  private femaleBg: Image | null = null;

  constructor(readonly mediatorName: string) {}

  /** Makes the layout: `this.setViewComponent(new BagViewUI())`, after `this.toDialog()` for a dialog. */
  abstract init(): void;
  /** Binds the controls and reads the arguments. */
  protected onInitUI(): void {}
  /** Opened again while open; the new arguments are there. */
  onReopen(): void {}
  protected onClose(): void {}
  protected finalClose(): void {}
  protected listens(): Listens {
    return {};
  }
  protected dealArgs(args: A): A {
    return args;
  }
  protected onPushTweenDone(): void {
    this.isTweenComplete = true;
  }
  collectGuideNode(): void {}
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
    return this.effect;
  }
  get isPush(): boolean {
    return this.pushed;
  }

  private get handlers(): Listens {
    this.table ??= this.listens();
    return this.table;
  }
  listNotificationInterests(): readonly NotificationName[] {
    return Object.keys(this.handlers);
  }
  handleNotification({ name, body, type }: Notification): void {
    this.handlers[name]?.call(this, body, type);
  }
  protected sendNotification(name: NotificationName, body?: unknown, type?: string): void {
    AppFacade.it.sendNotification(name, body, type);
  }

  onRegister(): void {
    const { view } = this;
    AutoAssetMgr.it.addViewAtlas(this._atlasNames, view, this.mediatorName);
    this.onInitUI();
    this.fitPos();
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

  autoClose(delay = 0): void {
    clock.once(delay, this, this.destroy);
  }

  setVisible(on: boolean): void {
    this.view.visible = on;
  }

  private fitPos(): void {
    const { top, ctrlBtn, bottom } = safeArea;
    const lower = (nodes: readonly (Node | undefined)[], by: number): void => {
      for (const node of nodes) if (node) node.top = by + (node.top || 0);
    };
    lower(this.fitItemsTopHeight, top);
    lower(this.fitItemsCtrlBtnHeight, ctrlBtn);
    lower(this.fitItemsBoth, top + ctrlBtn);
    for (const node of this.fitItemsBottomHeight) if (node) node.bottom = bottom + (node.bottom || 0);
  }

  addPushTween(): void {
    this.pushed = true;
    const { view } = this;
    view.alpha = 0;
    if (this.dialog) view.scale(this.dialogEffectScale);
    this.move(this.dialog ? { scaleX: 1, scaleY: 1, alpha: 1 } : { alpha: 1 }, true, () => this.onPushTweenDone());
  }

  addPopTween(done: () => void): void {
    const scale = this.dialogEffectScale;
    this.move(this.dialog ? { scaleX: scale, scaleY: scale, alpha: 0 } : { alpha: 0 }, false, done);
  }

  private move(to: Record<string, number>, opening: boolean, done: () => void): void {
    this.moving?.stop();
    const way = opening ? ease.backOut : ease.backIn;
    this.moving = tween(this.view, to, this.dialogEffectDuration, { ease: this.dialog ? way : ease.linear, done });
  }

  onRemove(): void {
    const endTurn = DialogViewManager.ins().turnOf(this.mediatorName);
    // One step that fails must leave neither the view's timers nor a dialog queue behind it.
    this.guard(() => this.onClose());
    this.guard(() => this.logEvent(false));
    this.guard(() => this.view?.destroy());
    this.guard(() => this.announce(VZNotifyName.MediatorClose));
    clock.release(this);
    this.moving?.stop();
    EventCenter.ED.offAllCaller(this);
    AppFacade.dsp.offAllCaller(this);
    AutoAssetMgr.it.clearAsset();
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

  private announce(name: string): void {
    if (this._isEventSwitch || this.fnId > 0) EventCenter.event(name, this);
  }

  protected logEvent(isOpen: boolean, ext?: unknown): void {
    if (isOpen) {
      this.logGUId = opened++;
      this.logStayTime = Date.now();
    } else this.logStayTime = Date.now() - this.logStayTime;
    this.sendNotification(VZNotifyName.SEND_BE_OPEN_CMD, {
      isOpen: isOpen ? EBehaviorResult.OpenView : EBehaviorResult.CloseView,
      mediatorName: this.mediatorName,
      logGUId: this.logGUId,
      nameList: ViewMgr.it.getNameList(),
      logStayTime: this.logStayTime,
      ext,
    });
  }

  protected setFemaleBg(clothes: readonly number[], childIndex: number): void {
    if (!this.dialog) this.setBackground(clothes, childIndex, this.view);
  }

  protected setFemaleBgByDialog(clothes: readonly number[], childIndex: number, container: Node): void {
    this.setBackground(clothes, childIndex, container);
  }

  private setBackground(clothes: readonly number[], childIndex: number, container: Node | null): void {
    if (!container || container.destroyed) return;
    if (!this.femaleBg) {
      this.femaleBg = container.addChildAt(new Image(), childIndex);
      if (container !== this.view) this.femaleBg.scale(container.width / ViewMgr.it.width);
      this.femaleBg.centerY = 0;
    }
    this.femaleBg.skin = gameHooks.clothingBackground(clothes);
  }
}
