import { clock } from '#engine/Clock';
import { hooks } from '#engine/hooks';
import type { Node } from '#engine/Node';
import { setOutOfFocus } from '#engine/SoftFocus';
import { DOUBLE_CLICK_MS, type PointerEvent, stage } from '#engine/Stage';
import { Image } from '#engine/ui/Image';
import { TextInput } from '#engine/ui/TextInput';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { AppFacade } from '../facade/AppFacade';
import { EventCenter } from '../facade/EventCenter';
import { NotifyName } from '../facade/NotifyName';
import { VZNotifyName } from '../facade/VZNotifyName';
import { gameHooks } from '../hooks';
import { singleton } from '../singleton';
import { Global } from '../util/Global';
import type { BaseMediator, ViewClass } from './BaseMediator';
import { DialogMask } from './DialogMask';
import { ELayerType, type Layer } from './Layer';
import { LayerMgr } from './LayerMgr';
import { Loading } from './Loading';
import { layoutCenter } from './layout';
import { getViewName, type ViewArgs, type ViewName, type ViewRef, type Views } from './Views';
import { loadedView, loadView } from './viewSources';
import { clearIdleCallbacks, runIdleCallbacks, runIdleCallbacksSoon, whenIdle } from './whenIdle';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent after a view has opened, with the view's name. */
    [NotifyName.OpenView]: string;
  }
}

export const MAIN_CITY_VIEW = 'MainCityView';
const HOME = 'HomeView';
/**
 * Maximum number of views that `popAll` closes. Prevents an endless loop if a closing view always opens another one.
 */
const MAX_VIEWS_TO_CLOSE = 200;

/** Request to open a view when the player returns to the main city. */
interface WaitingView {
  readonly view: ViewRef;
  readonly args?: unknown;
}

/** Opens and closes all views, and keeps them in a stack. */
export class ViewMgr {
  static get it(): ViewMgr {
    return singleton(this);
  }

  private readonly stack: BaseMediator[] = [];
  private closing = false;
  /** Names of the views that will open when the player returns to the main city. */
  private readonly waitingNames = new Set<string>();
  /** Views that are being set up and aren't on the stack yet. */
  private readonly opening = new Set<BaseMediator>();
  /** Resolves when all pending requests to open views are done. Null if there are none. */
  private pendingOpens: Promise<void> | null = null;
  /** Number of `popAll` calls. If this number has changed when a view's code is loaded, the view doesn't open. */
  private popAllCount = 0;
  /** Views that are playing their closing animation. */
  private readonly leaving = new Set<BaseMediator>();
  private mask!: DialogMask;
  /**
   * Whether a text field had the focus when the current tap began: such a tap only ends the text input. Stored on mouse
   * down, because the browser removes the focus before the click.
   */
  private tapEndsTyping = false;
  private lock!: DialogMask;
  private loading: Loading | null = null;
  private ground: Image | null = null;

  static getLayer(mediator: BaseMediator): Layer {
    return LayerMgr.it.getLayer(mediator.getLayerType());
  }

  init(): void {
    if (this.mask) return;
    this.mask = LayerMgr.it.uiLayer.addChild(new DialogMask());
    this.mask.$varName = 'mask';
    this.mask.$varClass = 'Mask';
    this.mask.setAlpha(0.5);
    this.mask.on('click', this, this.onMaskClick);
    stage.on('mousedown', this, () => {
      this.tapEndsTyping = TextInput.focused !== null;
    });
    this.lock = LayerMgr.it.topLayer.addChild(new DialogMask());
    this.lock.mouseEnabled = true;
  }

  get width(): number {
    return LayerMgr.it.getContainerWidth();
  }

  /**
   * Opens a view above all others. Waits for views that are still loading or being set up, so that views are stacked in
   * the order of the calls. If there are none and the view's code is loaded, opens the view immediately.
   */
  push<V extends ViewRef>(view: V, ...rest: readonly [...ViewArgs<V>, done?: () => void]): void {
    const [args, done] = rest as unknown as readonly [unknown?, (() => void)?];
    gameHooks.viewAsked(getViewName(view));
    const type = typeof view === 'string' ? loadedView(view) : (view as ViewClass);
    if (type && !this.pendingOpens && this.opening.size === 0) {
      this.pushMediator(type.NAME, type, args, done);
      return;
    }
    const coming = this.pushLater(view, args, done, this.pendingOpens).finally(() => {
      if (this.pendingOpens !== coming) return;
      this.pendingOpens = null;
      runIdleCallbacks();
    });
    this.pendingOpens = coming;
  }

  /** True while views are opening or closing, or while a request is running whose response may open a view. */
  get isMoving(): boolean {
    return this.pendingOpens !== null || this.leaving.size > 0 || gameHooks.isBusy();
  }

  /**
   * Whether a dialog may open automatically now: no views are moving, and the guide isn't blocking taps. Use `whenIdle`
   * to wait for this state.
   */
  get isFree(): boolean {
    return !this.isMoving && !gameHooks.isGuided();
  }
  get isOnStreet(): boolean {
    return this.isFree && !Global.isPlayingFire && this.getNameList() === MAIN_CITY_VIEW;
  }

  /** Resolves when all requested views have opened. */
  async idle(): Promise<void> {
    while (this.pendingOpens) await this.pendingOpens;
  }

  private async pushLater(view: ViewRef, args: unknown, done?: () => void, before?: Promise<void> | null) {
    const { popAllCount: road } = this;
    const type = typeof view === 'string' ? await loadView(view) : (view as ViewClass);
    await before;
    if (!type || road !== this.popAllCount) return;
    try {
      this.pushMediator(type.NAME, type, args, done);
    } catch (error) {
      hooks.failed(error, `opening ${type.NAME}`);
    }
  }

  pushMediator<A>(name: string, view: ViewClass<A>, args?: A, done?: () => void): void {
    if (!name) throw new Error('name是必须的');
    const old = this.getMediator(name);
    // Remove an old view that is still playing its closing animation, so that a new instance opens.
    if (old && this.leaving.has(old)) this.complete(old);
    AutoAssetMgr.it.openViewAsset(name);
    const open = this.getMediator(name);
    const isHiddenPage = open !== null && !this.stack.includes(open) && !open.ui.isSeen;
    // Remove a hidden page of the same name. The view that contains the page creates it again when needed.
    if (isHiddenPage) AppFacade.it.removeMediator(name);
    if (open && !isHiddenPage) this.reopen(open, view, args);
    else this.open(new view(name), args);
    EventCenter.eventAll(NotifyName.OpenView, name);
    done?.();
  }

  private open(mediator: BaseMediator, args: unknown): void {
    mediator.args = args;
    mediator.init();
    this.add(mediator);
  }

  private reopen(mediator: BaseMediator, view: ViewClass, args: unknown): void {
    this.closeQuestion(mediator);
    // Keep a view with `goesOn` open, unless the requested view is another class with the same name.
    const goesOn = mediator.goesOn && mediator instanceof view;
    if (this.stack.includes(mediator) && !goesOn && !mediator.isOpenFor(args)) {
      this.replaceView(mediator, view, args);
      return;
    }
    mediator.ui.mouseEnabled = undefined;
    mediator.args = args;
    mediator.onReopen();
    // Only views on the stack move to the top. Pages inside another view stay there.
    if (this.stack.includes(mediator)) this.toTop(mediator);
  }

  /** Closes an open view immediately and opens a new instance under the same name. */
  private replaceView(old: BaseMediator, view: ViewClass, args: unknown): void {
    // While `opening` isn't empty, `push` delays new views. So views that the old view opens in `onClose` end up above
    // the new view.
    this.opening.add(old);
    this.stack.splice(this.stack.indexOf(old), 1);
    this.complete(old);
    this.opening.delete(old);
    this.open(new view(old.mediatorName), args);
  }

  private add(mediator: BaseMediator): void {
    ViewMgr.getLayer(mediator).addChild(mediator.getViewComponent());
    this.opening.add(mediator);
    try {
      AppFacade.it.registerMediator(mediator);
    } finally {
      if (!this.opening.delete(mediator)) AppFacade.it.removeMediator(mediator.mediatorName);
    }
    if (!AppFacade.it.hasMediator(mediator.mediatorName)) return;
    this.stack.push(mediator);
    this.onPushed(mediator);
    if (mediator.isEnableEffect()) this.openWithTween(mediator);
    else {
      this.showBelow(mediator, false);
      this.setMaskAlpha(1);
      mediator.isTweenComplete = true;
    }
  }

  /** Plays the opening animation. Until its end, the views below stay visible but can't be tapped. */
  private openWithTween(mediator: BaseMediator): void {
    if (!mediator.isDialog()) {
      this.enableLock(true);
      clock.once(mediator.dialogEffectDuration, this, this.unlock);
    }
    mediator.addPushTween(() => this.showBelow(mediator, false));
  }

  private toTop(mediator: BaseMediator): void {
    if (mediator === this.getTop()) return;
    mediator.setVisible(true);
    ViewMgr.getLayer(mediator).addChild(mediator.getViewComponent());
    this.stack.splice(this.stack.indexOf(mediator), 1);
    this.stack.push(mediator);
    this.onPushed(mediator);
    this.showBelow(mediator, false);
  }

  private onPushed(mediator: BaseMediator): void {
    // End text input in the views below: the text field and the keyboard would cover the new view.
    TextInput.focused?.interrupt();
    this.placeMask();
    layoutCenter(mediator.getViewComponent());
    this.onStackChanged();
  }

  pop(): void {
    this.getTop()?.destroy();
  }

  popByName(name: string): void {
    const mediator = this.getMediator(name);
    if (mediator) this.popMediator(mediator);
  }

  /**
   * Closes the question dialog above a view when that view closes or is opened again, because the question is outdated
   * then.
   */
  closeQuestion(view: BaseMediator): void {
    const place = this.stack.indexOf(view);
    const above = place < 0 ? undefined : this.stack[place + 1];
    // Keep a question that opened in this frame: the closing view has just asked it.
    if (above?.isQuestion && above.openTime < clock.now) above.destroy();
  }

  popMediator(mediator: BaseMediator): void {
    this.closeQuestion(mediator);
    mediator.ui.mouseEnabled = false;
    Global.lastCloseMediatorName = mediator.mediatorName;
    // A view can close itself while it opens. `add` then removes the view, because `opening` no longer contains it.
    this.opening.delete(mediator);
    const index = this.stack.indexOf(mediator);
    if (index >= 0) {
      this.closing = true;
      this.stack.splice(index, 1);
      if (mediator.isEnableEffect() && mediator.isPush) this.closeWithTween(mediator);
      else this.complete(mediator);
    }
    runIdleCallbacksSoon();
    EventCenter.eventAll(NotifyName.CloseView);
  }

  private closeWithTween(mediator: BaseMediator): void {
    this.setMaskAlpha(1);
    this.enableLock(true);
    this.leaving.add(mediator);
    AppFacade.it.silence(mediator.getViewComponent());
    this.showBelow(mediator, true);
    mediator.addPopTween(() => this.complete(mediator));
    clock.frameOnce(5, this, this.unlock);
  }

  private complete(mediator: BaseMediator): void {
    this.closing = false;
    this.leaving.delete(mediator);
    Global.lastCloseMediatorName = mediator.mediatorName;
    AppFacade.it.removeMediator(mediator.mediatorName);
    this.placeMask();
    this.showBelow(mediator, true);
    this.onStackChanged();
    runIdleCallbacksSoon();
  }

  /** Closes all views immediately, the top one first, including views that others open while closing. */
  popAll(): void {
    for (const mediator of this.leaving) this.complete(mediator);
    for (let i = 0; i < MAX_VIEWS_TO_CLOSE && this.stack.length > 0; i++) this.complete(this.stack.pop()!);
    // Cancel views that are still loading.
    this.popAllCount++;
  }

  popAllWithoutMainUI(): void {
    for (let i = this.stack.length - 1; i >= 0; i--) {
      const [mediator] = this.stack[i]?.mediatorName === MAIN_CITY_VIEW ? [] : this.stack.splice(i, 1);
      if (mediator) this.complete(mediator);
    }
  }

  /**
   * Queues views that open one at a time when the player is back in the main city. Skips views that are already open or
   * queued.
   */
  updateBackMainCityOpen(views: readonly WaitingView[]): void {
    for (const { view, args } of views) {
      const name = getViewName(view);
      if (this.waitingNames.has(name) || this.getMediator(name)) continue;
      this.waitingNames.add(name);
      whenIdle(
        () => this.isOnStreet,
        () => {
          this.waitingNames.delete(name);
          this.push<any>(view, args);
        },
      );
    }
  }

  /**
   * Cancels the views that wait for the player's return to the main city, and all callbacks of `whenIdle`. Called at
   * logout.
   */
  clearWaiting(): void {
    this.waitingNames.clear();
    clearIdleCallbacks();
  }

  getTop(): BaseMediator | undefined {
    return this.stack.at(-1);
  }
  getMediator<N extends ViewName>(name: N): Views[N] | null;
  getMediator(name: string): BaseMediator | null;
  getMediator(name: string): BaseMediator | null {
    return (AppFacade.it.retrieveMediator(name) as BaseMediator | undefined) ?? null;
  }
  getMediatorCount(): number {
    return this.stack.length;
  }
  getDialogCount(): number {
    return this.stack.filter((m) => m.isDialog()).length;
  }
  getIndexByMediator(mediator: BaseMediator): number {
    return this.stack.indexOf(mediator);
  }
  getIndexByMediatorName(name: string): number {
    return this.stack.findIndex((m) => m.mediatorName === name);
  }
  /** Whether a full-screen view covers the view with this name. */
  isCovered(name: string): boolean {
    const place = this.getIndexByMediatorName(name);
    return place >= 0 && this.stack.slice(place + 1).some((above) => !above.isDialog());
  }
  getNameList(): string {
    return this.stack.map((m) => m.mediatorName).join(',');
  }

  private onStackChanged(): void {
    const sceneIsSeen = this.stack.every((m) => m.isDialog());
    AppFacade.it.sendNotification(VZNotifyName.OcclusionCulling, sceneIsSeen);
    LayerMgr.it.changeSpUpper(this.getTop()?.mediatorName ?? '');
  }

  private placeMask(): void {
    const top = this.getTop();
    const under = top?.isDialog() ? top : null;
    if (under) {
      const layer = under.getLayerType() === ELayerType.Top ? LayerMgr.it.topLayer : LayerMgr.it.uiLayer;
      this.enableLock(true);
      layer.addChild(this.mask);
      // Place the mask directly behind the dialog. The dialog isn't always the last child: `lock` may be in front.
      layer.setChildIndex(this.mask, Math.max(0, layer.getChildIndex(under.getViewComponent())));
      this.mask.setAlpha(under.maskAlpha);
      clock.frameOnce(2, this, this.unlock);
    }
    this.mask.show(under !== null);
    for (const mediator of this.stack) setOutOfFocus(mediator.getViewComponent(), under !== null && mediator !== top);
  }

  /** Shows or hides the views that a full-screen view covers, down to the next full-screen view. */
  private showBelow(mediator: BaseMediator, on: boolean): void {
    if (mediator.isDialog()) return;
    const top = on ? this.stack.length : this.stack.indexOf(mediator);
    for (let i = top - 1; i >= 0; i--) {
      const below = this.stack[i]!;
      if (!on && mediator.mediatorName === HOME && below.getLayerType() === ELayerType.UI) {
        mediator.setVisible(false);
        return;
      }
      below.setVisible(on);
      if (!below.isDialog()) return;
    }
  }

  private onMaskClick(event: PointerEvent): void {
    const top = this.getTop();
    if (this.closing || !top?.isDialog() || !top.isCloseOnSide()) return;
    // Ignore a tap that only ends text input, and a tap right after the dialog has opened: it is the second tap of a
    // double tap.
    if (this.tapEndsTyping || clock.now - top.openTime < DOUBLE_CLICK_MS) return;
    const tap = { target: event.target as Node, views: [top.mediatorName] };
    AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_BIND_VIEW_CMD, tap);
    top.destroy();
  }

  /**
   * Closes a dialog on a tap inside the dialog. Ignores taps on controls, even if the tapped control has already
   * removed itself.
   */
  onWindowClick(event: PointerEvent): void {
    const { currentTarget: view } = event;
    let node: Node | null = event.target;
    while (node && node !== view && !node.hasListener('click')) node = node.parent;
    if (node === view) this.onMaskClick(event);
  }

  setDialogMaskAlpha(alpha: number): void {
    this.mask.setAlpha(alpha);
  }
  setMaskAlpha(alpha: number): void {
    this.mask.alpha = alpha;
  }

  /** Blocks or unblocks all taps. Calls aren't counted: a single `enableLock(false)` ends the block. */
  enableLock(on: boolean): void {
    if (on) LayerMgr.it.topLayer.addChild(this.lock);
    this.lock.show(on);
  }
  private unlock(): void {
    this.enableLock(false);
  }

  showLoading(on: boolean): void {
    this.loading ??= LayerMgr.it.topLayer.addChild(new Loading(true, 400));
    this.loading.show(on);
  }
  clearLoading(): void {
    this.loading?.clear();
  }

  addDefaultBg(): void {
    if (!this.ground) {
      this.ground = new Image();
      this.ground.skin = 'ui/jgg/jgg_35.png';
      this.ground.top = -70;
      this.ground.left = 0;
      this.ground.right = 0;
      this.ground.bottom = 0;
    }
    this.ground.visible = true;
    LayerMgr.it.mainUILayer.addChildAt(this.ground, 0);
  }
  removeDefaultBg(): void {
    this.ground?.removeSelf();
  }
}
