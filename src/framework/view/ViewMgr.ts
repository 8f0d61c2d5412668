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
import { nameOf, type ViewName, type ViewRef, type Views, type With } from './Views';
import { knownView, loadView } from './viewSources';
import { forgetWaiting, lookForCalm, lookForCalmSoon, whenIdle } from './whenIdle';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Its name. */
    [NotifyName.OpenView]: string;
  }
}

export const MAIN_CITY = 'MainCityView';
const HOME = 'HomeView';
/** More views than this can't be waiting to close; one that opens another while it closes would never end. */
const MOST_VIEWS = 200;

/** A view that waits for the main city. */
interface Waiting {
  readonly view: ViewRef;
  readonly args?: unknown;
}

/** The only owner of the open views. */
export class ViewMgr {
  static get it(): ViewMgr {
    return singleton(this);
  }

  private readonly stack: BaseMediator[] = [];
  private closing = false;
  /** Names of those that wait for the main city. */
  private readonly expected = new Set<string>();
  /** Between their first line and their place on the stack. */
  private readonly opening = new Set<BaseMediator>();
  /** Views whose code is on its way, and those that were opened after them. */
  private coming: Promise<void> | null = null;
  /** Changes when everything closes: what was still on its way stays away. */
  private road = 0;
  /** Closed for the player, and still on their way out. */
  private readonly leaving = new Set<BaseMediator>();
  private mask!: DialogMask;
  /** She typed when the finger came down. With a mouse the page takes the focus away before the click. */
  private endsTyping = false;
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
      this.endsTyping = TextInput.focused !== null;
    });
    this.lock = LayerMgr.it.topLayer.addChild(new DialogMask());
    this.lock.mouseEnabled = true;
  }

  get width(): number {
    return LayerMgr.it.getContainerWidth();
  }

  /**
   * At once when the view's code is there. Views open in the order in which they were asked for: one that another asks
   * for while it opens stands above it.
   */
  push<V extends ViewRef>(view: V, ...rest: readonly [...With<V>, done?: () => void]): void {
    const [args, done] = rest as unknown as readonly [unknown?, (() => void)?];
    gameHooks.viewAsked(nameOf(view));
    const type = typeof view === 'string' ? knownView(view) : (view as ViewClass);
    if (type && !this.coming && this.opening.size === 0) {
      this.pushMediator(type.NAME, type, args, done);
      return;
    }
    const coming = this.pushLater(view, args, done, this.coming).finally(() => {
      if (this.coming !== coming) return;
      this.coming = null;
      lookForCalm();
    });
    this.coming = coming;
  }

  /** Views were asked for that have not opened yet, or are still on their way out. An awaited answer may lead to one. */
  get isMoving(): boolean {
    return this.coming !== null || this.leaving.size > 0 || gameHooks.isBusy();
  }

  /** She has time for what nobody tapped for. Whoever waits for it with `whenIdle` is told. */
  get isFree(): boolean {
    return !this.isMoving && !gameHooks.isGuided();
  }
  get isOnStreet(): boolean {
    return this.isFree && !Global.isPlayingFire && this.getNameList() === MAIN_CITY;
  }

  /** Once all views have opened that were asked for. */
  async idle(): Promise<void> {
    while (this.coming) await this.coming;
  }

  private async pushLater(view: ViewRef, args: unknown, done?: () => void, before?: Promise<void> | null) {
    const { road } = this;
    const type = typeof view === 'string' ? await loadView(view) : (view as ViewClass);
    await before;
    if (!type || road !== this.road) return;
    try {
      this.pushMediator(type.NAME, type, args, done);
    } catch (error) {
      hooks.failed(error, `opening ${type.NAME}`);
    }
  }

  pushMediator<A>(name: string, view: ViewClass<A>, args?: A, done?: () => void): void {
    if (!name) throw new Error('name是必须的');
    const old = this.getMediator(name);
    // The player has closed it already: what opens now begins anew, and shows nothing of the old one.
    if (old && this.leaving.has(old)) this.complete(old);
    AutoAssetMgr.it.openViewAsset(name);
    const open = this.getMediator(name);
    const isHiddenPage = open !== null && !this.stack.includes(open) && !open.ui.isSeen;
    // Its host makes itself a new one when it needs it.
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
    // Of several kinds with one name, each has arguments of its own.
    const goesOn = mediator.goesOn && mediator instanceof view;
    if (this.stack.includes(mediator) && !goesOn && !mediator.isOpenFor(args)) {
      this.beginAnew(mediator, view, args);
      return;
    }
    mediator.ui.mouseEnabled = undefined;
    mediator.args = args;
    mediator.onReopen();
    // A page that lives in another view stays there.
    if (this.stack.includes(mediator)) this.toTop(mediator);
  }

  /** Closes an open view at once, and opens a new one of its name. */
  private beginAnew(old: BaseMediator, view: ViewClass, args: unknown): void {
    // What follows its end comes above the new one.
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

  /** What it will cover is seen until then, but takes no taps. */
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
    // What she types below would go on lying above, with the keyboard.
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

  /** Closes what a view is just asking her, once that is over: whatever she answers, it would be refused. */
  closeQuestion(view: BaseMediator): void {
    const place = this.stack.indexOf(view);
    const above = place < 0 ? undefined : this.stack[place + 1];
    // What it asks as it leaves stays.
    if (above?.isQuestion && above.openTime < clock.now) above.destroy();
  }

  popMediator(mediator: BaseMediator): void {
    this.closeQuestion(mediator);
    mediator.ui.mouseEnabled = false;
    Global.lastCloseMediatorName = mediator.mediatorName;
    // It thought better of it while it opened.
    this.opening.delete(mediator);
    const index = this.stack.indexOf(mediator);
    if (index >= 0) {
      this.closing = true;
      this.stack.splice(index, 1);
      if (mediator.isEnableEffect() && mediator.isPush) this.closeWithTween(mediator);
      else this.complete(mediator);
    }
    lookForCalmSoon();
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
    lookForCalmSoon();
  }

  /** At once, the top first. A view may open another one while it closes. */
  popAll(): void {
    for (const mediator of this.leaving) this.complete(mediator);
    for (let i = 0; i < MOST_VIEWS && this.stack.length > 0; i++) this.complete(this.stack.pop()!);
    // Whatever was asked for so far, also by those that closed, comes no more.
    this.road++;
  }

  popAllWithoutMainUI(): void {
    for (let i = this.stack.length - 1; i >= 0; i--) {
      const [mediator] = this.stack[i]?.mediatorName === MAIN_CITY ? [] : this.stack.splice(i, 1);
      if (mediator) this.complete(mediator);
    }
  }

  /** Views that open once the player is back in the main city, one at a time, and each one once. */
  updateBackMainCityOpen(views: readonly Waiting[]): void {
    for (const { view, args } of views) {
      const name = nameOf(view);
      if (this.expected.has(name) || this.getMediator(name)) continue;
      this.expected.add(name);
      whenIdle(
        () => this.isOnStreet,
        () => {
          this.expected.delete(name);
          this.push<any>(view, args);
        },
      );
    }
  }

  /** At the logout. */
  clearWaiting(): void {
    this.expected.clear();
    forgetWaiting();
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
  /** By a view that fills the screen. */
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
      // Not simply the last but one: the top layer also holds the lock.
      layer.setChildIndex(this.mask, Math.max(0, layer.getChildIndex(under.getViewComponent())));
      this.mask.setAlpha(under.maskAlpha);
      clock.frameOnce(2, this, this.unlock);
    }
    this.mask.show(under !== null);
    for (const mediator of this.stack) setOutOfFocus(mediator.getViewComponent(), under !== null && mediator !== top);
  }

  /** A view that fills the screen hides the dialogs below it and the next such view. */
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
    // The second tap of two was still meant for what stood there before, and one that ends her typing for the keyboard.
    if (this.endsTyping || clock.now - top.openTime < DOUBLE_CLICK_MS) return;
    const tap = { target: event.target as Node, views: [top.mediatorName] };
    AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_BIND_VIEW_CMD, tap);
    top.destroy();
  }

  /** What hears the tap itself may also have put itself away. */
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

  /** Swallows every tap. Not counted: any unlock opens it. */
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
