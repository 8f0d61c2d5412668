import { type Container, type Filter, Graphics, Sprite, type Texture } from 'pixi.js';
import { clock } from './Clock';
import { Dispatcher, type Listener, type Method } from './Dispatcher';
import { applyEdges, createEdges, type Edges, requiredSize } from './Edges';
import { greyFilter } from './filters';
import { greyTexture } from './grey';
import { type Callback, call } from './Handler';
import { hooks } from './hooks';
import { loader } from './load/Loader';
import type { Script } from './Script';
import { NodeView, Sway } from './Sway';
import { clearTweens } from './Tween';

export interface Size {
  width: number;
  height: number;
}

export interface XY {
  x: number;
  y: number;
}

/** Area that takes pointer input, in the node's own coordinates. */
export interface HitArea {
  contains(x: number, y: number): boolean;
}

const NO_EDGES = createEdges();
const POINTER = /^(right)?mouse|click$/;
let ids = 0;
let alive = 0;

/** Number of nodes that haven't been destroyed yet. Shows memory leaks. */
export const nodeCount = (): number => alive;

/** Element of the display tree. The PixiJS container `view` holds the node's own graphics and its children's views. */
export class Node extends Dispatcher {
  readonly view = new NodeView();
  name = '';
  parent: Node | null = null;
  readonly children: readonly Node[] = [];
  destroyed = false;
  /** If true, only the children take pointer input. Taps between them reach the nodes behind this one. */
  mouseThrough = false;
  hitArea: HitArea | null = null;
  /** Share of the free space that the node gets in a row or column, relative to the `grow` of its siblings. */
  grow = 0;
  /** Ignores pointer input outside the node's box. Doesn't hide content there: use `mask` for that. */
  clip = false;
  $varName?: string;
  $viewName?: string;
  $varClass?: string;
  $_GID?: number;
  /** Text that identifies the tapped object in analytics, such as "任务ID:12" for task 12. */
  $f4?: string;
  /** Analytics ignore this node: taps are recorded for the nearest ancestor that listens for taps. */
  $beIgnoreFlag?: boolean;

  private fixedWidth = Number.NaN;
  private fixedHeight = Number.NaN;
  private heldEdges: Edges | null = null;
  private fractionX = Number.NaN;
  private fractionY = Number.NaN;
  private inputSwitch: boolean | undefined;
  private hasPointerListener = false;
  private staged = false;
  private ownGraphicsCount = 0;
  private isGray = false;
  private isDisabled = false;
  /** Whether the node's textures are replaced by grey ones. If that isn't possible, a grey filter is used instead. */
  protected isTurnedGrey = false;
  private ownFilters: readonly Filter[] = [];
  private maskNode: Node | null = null;
  private hasHole = false;
  private ownGraphics: Graphics | null = null;
  private ownSprite: Sprite | null = null;
  private ownTexture: Texture | null = null;
  private ownScripts: Script[] | null = null;
  private shownPath = '';
  private isFurnished = true;
  private isStale = false;

  constructor() {
    super();
    alive++;
  }

  /** Unique id, assigned at first use. */
  get id(): number {
    this.$_GID ??= ++ids;
    return this.$_GID;
  }

  get x(): number {
    return this.view.x;
  }
  set x(value: number) {
    this.view.x = value;
  }
  get y(): number {
    return this.view.y;
  }
  set y(value: number) {
    this.view.y = value;
  }
  pos(x: number, y: number): this {
    this.view.position.set(x, y);
    return this;
  }
  get scaleX(): number {
    return this.view.scale.x;
  }
  set scaleX(value: number) {
    if (value === this.view.scale.x) return;
    this.view.scale.x = value;
    this.alignToParent();
  }
  get scaleY(): number {
    return this.view.scale.y;
  }
  set scaleY(value: number) {
    if (value === this.view.scale.y) return;
    this.view.scale.y = value;
    this.alignToParent();
  }
  scale(x: number, y = x): this {
    this.scaleX = x;
    this.scaleY = y;
    return this;
  }
  /** Rotation in degrees. */
  get rotation(): number {
    return this.view.angle;
  }
  set rotation(value: number) {
    this.view.angle = value;
  }
  get pivotX(): number {
    return this.view.pivot.x;
  }
  set pivotX(value: number) {
    this.view.pivot.x = value;
    this.alignToParent();
  }
  get pivotY(): number {
    return this.view.pivot.y;
  }
  set pivotY(value: number) {
    this.view.pivot.y = value;
    this.alignToParent();
  }
  /** Pivot as a fraction of the width. While set, it overwrites `pivotX` whenever the size changes. */
  get anchorX(): number {
    return this.fractionX;
  }
  set anchorX(value: number) {
    this.fractionX = value;
    this.updatePivot();
    this.alignToParent();
  }
  get anchorY(): number {
    return this.fractionY;
  }
  set anchorY(value: number) {
    this.fractionY = value;
    this.updatePivot();
    this.alignToParent();
  }
  get alpha(): number {
    return this.view.alpha;
  }
  set alpha(value: number) {
    this.view.alpha = value;
  }
  get visible(): boolean {
    return this.view.visible;
  }
  set visible(value: boolean) {
    if (value === this.view.visible) return;
    this.view.visible = value;
    this.parent?.childChanged(this);
  }
  get blend(): '' | 'lighter' {
    return this.view.blendMode === 'add' ? 'lighter' : '';
  }
  set blend(value: '' | 'lighter') {
    this.view.blendMode = value === 'lighter' ? 'add' : 'inherit';
  }

  /** Visual movement, such as a shake. Layout and pointer input ignore it. */
  get sway(): Sway {
    if (!this.view.sway) {
      this.view.sway = new Sway(this);
      this.view._onUpdate();
    }
    return this.view.sway;
  }

  // Size before scaling. If no width or height is set (NaN), the size of the content applies.

  get width(): number {
    return Number.isNaN(this.fixedWidth) ? this.measure().width : this.fixedWidth;
  }
  set width(value: number) {
    if (Object.is(value, this.fixedWidth)) return;
    this.fixedWidth = value;
    this.sizeChanged();
  }
  get height(): number {
    return Number.isNaN(this.fixedHeight) ? this.measure().height : this.fixedHeight;
  }
  set height(value: number) {
    if (Object.is(value, this.fixedHeight)) return;
    this.fixedHeight = value;
    this.sizeChanged();
  }
  size(width: number, height: number): this {
    if (Object.is(width, this.fixedWidth) && Object.is(height, this.fixedHeight)) return this;
    this.fixedWidth = width;
    this.fixedHeight = height;
    this.sizeChanged();
    return this;
  }
  get hasFixedWidth(): boolean {
    return !Number.isNaN(this.fixedWidth);
  }
  get hasFixedHeight(): boolean {
    return !Number.isNaN(this.fixedHeight);
  }
  get displayWidth(): number {
    return this.width * Math.abs(this.scaleX);
  }
  get displayHeight(): number {
    return this.height * Math.abs(this.scaleY);
  }

  /** Layout of the children: in a row, in a column, or at free positions (null). */
  get line(): 'row' | 'column' | null {
    return null;
  }

  /** Size of the content. Used as the node's size if no width or height is set. */
  protected measure(): Size {
    let width = this.ownSprite?.width ?? 0;
    let height = this.ownSprite?.height ?? 0;
    for (const child of this.children) {
      if (!child.visible) continue;
      const { left, right, top, bottom, centerX, centerY } = child.heldEdges ?? NO_EDGES;
      const x = child.x - child.pivotX * Math.abs(child.scaleX);
      const y = child.y - child.pivotY * Math.abs(child.scaleY);
      const { displayWidth, displayHeight } = child;
      width = Math.max(
        width,
        this.line === 'row' ? x + displayWidth : requiredSize(left, right, centerX, x, displayWidth),
      );
      height = Math.max(
        height,
        this.line === 'column' ? y + displayHeight : requiredSize(top, bottom, centerY, y, displayHeight),
      );
    }
    return { width, height };
  }

  /** Batches layout updates: runs `work`, then updates the layout once, instead of after each change. */
  furnish(work: () => void): void {
    this.isFurnished = false;
    try {
      work();
    } finally {
      this.isFurnished = true;
    }
    if (this.isStale) this.sizeChanged();
  }

  /**
   * Updates the layout of this node, its anchored children and its parent. Call it whenever the size may have changed.
   */
  sizeChanged(): void {
    this.isStale = !this.isFurnished;
    if (this.isStale || this.destroyed) return;
    this.updatePivot();
    this.onResize();
    for (const child of this.children) child.alignToParent();
    this.alignToParent();
    if (this.hasListener('resize')) this.event('resize');
    this.parent?.childChanged(this);
  }

  /** Called when the size may have changed. Controls redraw themselves here. */
  protected onResize(): void {}

  /** Called when a child was added, removed, shown, hidden or resized. */
  protected childChanged(_child: Node): void {
    if (!(this.hasFixedWidth && this.hasFixedHeight)) this.sizeChanged();
  }

  private updatePivot(): void {
    if (!Number.isNaN(this.fractionX)) this.view.pivot.x = this.width * this.fractionX;
    if (!Number.isNaN(this.fractionY)) this.view.pivot.y = this.height * this.fractionY;
  }

  // Edges: distances to the parent's edges, or offsets from its centre. NaN if unset.

  get top(): number {
    return this.heldEdges?.top ?? Number.NaN;
  }
  set top(value: number) {
    this.holdEdge('top', value);
  }
  get bottom(): number {
    return this.heldEdges?.bottom ?? Number.NaN;
  }
  set bottom(value: number) {
    this.holdEdge('bottom', value);
  }
  get left(): number {
    return this.heldEdges?.left ?? Number.NaN;
  }
  set left(value: number) {
    this.holdEdge('left', value);
  }
  get right(): number {
    return this.heldEdges?.right ?? Number.NaN;
  }
  set right(value: number) {
    this.holdEdge('right', value);
  }
  get centerX(): number {
    return this.heldEdges?.centerX ?? Number.NaN;
  }
  set centerX(value: number) {
    this.holdEdge('centerX', value);
  }
  get centerY(): number {
    return this.heldEdges?.centerY ?? Number.NaN;
  }
  set centerY(value: number) {
    this.holdEdge('centerY', value);
  }

  private holdEdge(edge: keyof Edges, value: number): void {
    this.heldEdges ??= createEdges();
    this.heldEdges[edge] = value;
    this.alignToParent();
  }

  /** Sets the width of a node that is anchored both left and right. Rich text overrides this. */
  stretch(width: number): void {
    this.width = width;
  }

  private alignToParent(): void {
    if (this.heldEdges && this.parent && !this.destroyed) applyEdges(this, this.heldEdges, this.parent);
  }

  get numChildren(): number {
    return this.children.length;
  }

  addChild<T extends Node>(child: T): T {
    return this.addChildAt(child, this.children.length - (child.parent === this ? 1 : 0));
  }

  addChildAt<T extends Node>(child: T, index: number): T {
    if (this.destroyed || child.destroyed) return child;
    if (child.parent === this) {
      this.setChildIndex(child, index);
      return child;
    }
    const before = child.parent;
    before?.dropChild(child);
    const at = Math.max(0, Math.min(index, this.children.length));
    (this.children as Node[]).splice(at, 0, child);
    child.parent = this;
    this.view.addChildAt(child.view, this.ownGraphicsCount + at);
    if (child.effectiveInput) this.enableInput();
    child.alignToParent();
    this.childChanged(child);
    before?.childChanged(child);
    this.checkGrey();
    child.setOnStage(this.staged);
    return child;
  }

  removeChild<T extends Node>(child: T): T {
    if (child.parent !== this) return child;
    this.dropChild(child);
    child.setOnStage(false);
    // Skip the layout while this node is being destroyed: lists would refill the gaps.
    if (!this.destroyed) this.childChanged(child);
    return child;
  }

  removeChildAt(index: number): Node | null {
    const child = this.children[index];
    return child ? this.removeChild(child) : null;
  }

  removeChildren(): void {
    for (const child of [...this.children]) this.removeChild(child);
  }

  removeSelf(): this {
    this.parent?.removeChild(this);
    return this;
  }

  getChildAt(index: number): Node | null {
    return this.children[index] ?? null;
  }

  getChildIndex(child: Node): number {
    return this.children.indexOf(child);
  }

  setChildIndex(child: Node, index: number): void {
    const from = this.children.indexOf(child);
    if (from < 0) return;
    const list = this.children as Node[];
    list.splice(from, 1);
    const at = Math.max(0, Math.min(index, list.length));
    list.splice(at, 0, child);
    if (from !== at) this.view.addChildAt(child.view, this.ownGraphicsCount + at);
  }

  /** Sorts the children. Children that compare as equal keep their order. */
  sortChildren(compare: (a: Node, b: Node) => number): void {
    const sorted = [...this.children].sort(compare);
    for (const [index, child] of sorted.entries()) {
      if (this.children[index] !== child) this.setChildIndex(child, index);
    }
  }

  /** Searches only the direct children, unlike `find`. */
  getChildByName(name: string): Node | null {
    return this.children.find((child) => child.name === name) ?? null;
  }

  /** Finds a descendant by name, depth first. */
  find(name: string): Node | null {
    for (const child of this.children) {
      const found = child.name === name ? child : child.find(name);
      if (found) return found;
    }
    return null;
  }

  contains(node: Node | null): boolean {
    for (let at = node; at; at = at.parent) if (at === this) return true;
    return false;
  }

  private dropChild(child: Node): void {
    (this.children as Node[]).splice(this.children.indexOf(child), 1);
    child.parent = null;
    this.view.removeChild(child.view);
    if (child.isTurnedGrey && !child.destroyed) child.applyFilters();
  }

  get isOnStage(): boolean {
    return this.staged;
  }

  /** Whether the node is on the stage and neither it nor an ancestor is hidden. */
  get isSeen(): boolean {
    if (!this.staged) return false;
    for (let at: Node | null = this; at; at = at.parent) if (!at.visible) return false;
    return true;
  }

  /** Updates the node and its descendants when they join or leave the stage. */
  protected setOnStage(on: boolean): void {
    if (on === this.staged) return;
    this.staged = on;
    for (const script of this.ownScripts ?? []) script.setEnabled(on);
    this.event(on ? 'displayed' : 'undisplayed');
    for (const child of [...this.children]) child.setOnStage(on);
  }

  // The node's own graphics are drawn below its children.

  addOwn<T extends Container>(leaf: T): T {
    this.view.addChildAt(leaf, this.ownGraphicsCount++);
    this.checkGrey();
    return leaf;
  }

  removeOwn(leaf: Container): void {
    if (leaf.parent !== this.view) return;
    this.view.removeChild(leaf);
    this.ownGraphicsCount--;
  }

  get draw(): Graphics {
    this.ownGraphics ??= this.addOwn(new Graphics());
    return this.ownGraphics;
  }

  /** Shows a texture at its own size. Null removes the picture. */
  picture(texture: Texture | null): void {
    this.takePath('');
    this.setTexture(texture);
  }

  /** Loads and shows a picture. `done` is also called if loading fails, and again after each retry. */
  loadImage(path: string, done?: Callback): void {
    this.takePath(path);
    if (!path || this.destroyed) {
      this.setTexture(null);
      call(done);
      return;
    }
    const isWanted = (): boolean => this.shownPath === path && !this.destroyed;
    const take = (texture: Texture | null): void => {
      if (isWanted()) this.setTexture(texture);
      call(done);
    };
    loader.loadTexture(path, take, isWanted);
  }

  private takePath(path: string): void {
    if (this.destroyed) return;
    if (this.shownPath) hooks.skinDropped(this.shownPath, this);
    this.shownPath = path;
    if (path) hooks.skinTaken(path, this);
  }

  private setTexture(texture: Texture | null): void {
    if (!texture) {
      if (this.ownSprite) {
        this.removeOwn(this.ownSprite);
        this.ownSprite.destroy();
        this.ownSprite = null;
      }
    } else {
      if (!this.ownSprite) {
        this.ownSprite = new Sprite();
        this.addOwn(this.ownSprite);
      }
      this.ownTexture = texture;
      this.updateSpriteTexture();
    }
    this.drawAgain();
    this.sizeChanged();
  }

  private updateSpriteTexture(): void {
    if (!this.ownSprite || !this.ownTexture) return;
    this.ownSprite.texture = this.isTurnedGrey ? greyTexture(this.ownTexture) : this.ownTexture;
  }

  get filters(): readonly Filter[] {
    return this.ownFilters;
  }
  set filters(value: readonly Filter[]) {
    this.ownFilters = value;
    this.applyFilters();
  }

  /** Shows the node in grey. Unlike a disabled node, it still takes taps. */
  get gray(): boolean {
    return this.isGray;
  }
  set gray(value: boolean) {
    if (value === this.isGray) return;
    this.isGray = value;
    this.applyFilters();
  }

  /** Shows the node in grey and ignores taps: they reach the nodes behind it. */
  get disabled(): boolean {
    return this.isDisabled;
  }
  set disabled(value: boolean) {
    if (value === this.isDisabled) return;
    this.isDisabled = value;
    this.applyFilters();
  }

  /**
   * Whether the node must be turned grey because of `gray` or `disabled`. Controls with a picture of their own for the
   * disabled state ignore `disabled` here.
   */
  protected get looksGrey(): boolean {
    return this.isGray || this.isDisabled;
  }

  protected applyFilters(): void {
    const turns = this.looksGrey && this.canTurnGrey;
    const grey = this.looksGrey && !turns ? [greyFilter()] : [];
    const all = [...grey, ...this.ownFilters];
    this.view.filters = all.length > 0 ? all : null;
    this.turnGrey(turns);
  }

  /** Whether the node's own graphics can turn grey without a filter, which would cost draw calls. */
  protected get hasGreyLook(): boolean {
    return this.ownGraphicsCount === (this.ownSprite ? 1 : 0);
  }

  private get canTurnGrey(): boolean {
    return this.hasGreyLook && this.children.every((child) => child.canTurnGrey);
  }

  private turnGrey(on: boolean): void {
    if (!on && !this.isTurnedGrey) return;
    if (on !== this.isTurnedGrey) {
      this.isTurnedGrey = on;
      this.greyChanged();
    }
    for (const child of this.children) child.turnGrey(on || (child.looksGrey && !child.view.filters));
  }

  /** Called when `isTurnedGrey` changes. Controls switch to their grey textures here, or back. */
  protected greyChanged(): void {
    this.updateSpriteTexture();
  }

  /**
   * Called after something was added to a grey node. Switches to the grey filter if the new part has no grey texture.
   */
  private checkGrey(): void {
    if (!this.isTurnedGrey) return;
    for (let node: Node | null = this; node; node = node.parent) if (node.looksGrey) node.applyFilters();
  }

  /** Node that limits the visible part of this node to its own shape. A mask without a parent moves with this node. */
  get mask(): Node | null {
    return this.maskNode;
  }
  set mask(node: Node | null) {
    const old = this.maskNode;
    if (old === node) return;
    if (old && !old.parent) this.removeOwn(old.view);
    this.maskNode = node;
    if (node && !node.parent) this.addOwn(node.view);
    this.applyMask();
  }

  /** Inverts the mask: hides the part of the node that the mask covers. */
  get maskInverse(): boolean {
    return this.hasHole;
  }
  set maskInverse(value: boolean) {
    this.hasHole = value;
    this.applyMask();
  }

  private applyMask(): void {
    this.view.mask = null;
    if (this.maskNode) this.view.setMask({ mask: this.maskNode.view, inverse: this.hasHole });
  }

  /**
   * Renders the node once and reuses the result until `drawAgain` is called. Pictures that finish loading later call
   * `drawAgain` themselves.
   */
  get cacheAsBitmap(): boolean {
    return this.view.isCachedAsTexture;
  }
  set cacheAsBitmap(value: boolean) {
    if (value !== this.cacheAsBitmap) this.view.cacheAsTexture(value);
  }

  /** Refreshes the cached picture (`cacheAsBitmap`) of this node and its ancestors at the end of the frame. */
  drawAgain(): void {
    for (let node: Node | null = this; node; node = node.parent) {
      if (node.cacheAsBitmap) clock.callLater(node, node.updateCache);
    }
  }

  private updateCache(): void {
    if (this.cacheAsBitmap) this.view.updateCacheTexture();
  }

  localToGlobal(point: XY): XY {
    const at = { x: point.x, y: point.y };
    for (let node: Node | null = this; node; node = node.parent) {
      node.view.place.apply(at, at);
    }
    return at;
  }

  /** Centre of the node in stage coordinates. */
  centre(): XY {
    return this.localToGlobal({ x: this.width / 2, y: this.height / 2 });
  }

  globalToLocal(point: XY): XY {
    const at = this.parent ? this.parent.globalToLocal(point) : { x: point.x, y: point.y };
    return this.view.place.applyInverse(at, at);
  }

  /**
   * Whether the node and its descendants take pointer input. If undefined, they only do if one of them has a pointer
   * listener.
   */
  get mouseEnabled(): boolean | undefined {
    return this.inputSwitch;
  }
  set mouseEnabled(value: boolean | undefined) {
    this.inputSwitch = value;
    if (value) this.parent?.enableInput();
  }

  get effectiveInput(): boolean {
    return !this.isDisabled && (this.inputSwitch ?? this.hasPointerListener);
  }

  private enableInput(): void {
    for (let node: Node | null = this; node && !node.hasPointerListener; node = node.parent)
      node.hasPointerListener = true;
  }

  protected override listen(listener: Listener, type: string): this {
    if (POINTER.test(type)) this.enableInput();
    if (type === 'click') hooks.clickHeard(this);
    return super.listen(listener, type);
  }

  /** Callback for clicks. A new callback replaces the previous one, but not the listeners that were added with `on`. */
  get clickHandler(): Callback | null {
    return (this.listeners('click').find(({ method }) => method === call)?.args?.[0] as Callback | undefined) ?? null;
  }
  set clickHandler(value: Callback | null) {
    if (value) this.on('click', this, call, [value]);
    else this.off('click', this, call);
  }

  /** Whether the node shrinks a little while pressed. Excludes nodes that handle 'mousedown' themselves. */
  get givesWay(): boolean {
    return this.hasListener('click') && !this.hasListener('mousedown');
  }

  /** Whether a point in the node's own coordinates hits the node itself, not just a child. */
  hits(x: number, y: number): boolean {
    if (this.hitArea) return this.hitArea.contains(x, y);
    if (this.mouseThrough) return false;
    return x >= 0 && y >= 0 && x < this.width && y < this.height;
  }

  timer(ms: number, method: Method): void {
    if (!this.destroyed) clock.once(ms, this, method);
  }
  timerLoop(ms: number, method: Method): void {
    if (!this.destroyed) clock.loop(ms, this, method);
  }
  frameLoop(frames: number, method: Method): void {
    if (!this.destroyed) clock.frameLoop(frames, this, method);
  }
  clearTimer(method: Method): void {
    clock.clear(this, method);
  }

  addScript<T extends Script>(type: new () => T): T {
    const known = this.ownScripts?.find((s): s is T => s.constructor === type);
    if (known) return known;
    const script = new type();
    this.ownScripts ??= [];
    this.ownScripts.push(script);
    script.attach(this);
    return script;
  }

  getScript<T extends Script>(type: new () => T): T {
    return this.addScript(type);
  }

  get scripts(): readonly Script[] {
    return this.ownScripts ?? [];
  }

  findScript<T extends Script>(type: abstract new () => T): T | null {
    return this.ownScripts?.find((s): s is T => s instanceof type) ?? null;
  }

  destroyChildren(): void {
    for (const child of [...this.children]) child.destroy();
  }

  destroy(): void {
    if (this.destroyed) return;
    this.removeSelf();
    this.destroyed = true;
    alive--;
    this.onDestroy();
    for (const script of this.ownScripts ?? []) script.detach();
    this.ownScripts = null;
    this.destroyChildren();
    this.maskNode?.destroy();
    this.maskNode = null;
    this.offAll();
    clock.release(this);
    clearTweens(this);
    hooks.ended(this);
    hooks.skinsLeft(this);
    this.view.destroy({ children: true });
    // Timers and responses that arrive late may still access `view`: replace the destroyed container with an empty one.
    (this as { view: NodeView }).view = new NodeView();
    this.ownGraphicsCount = 0;
    this.ownGraphics = null;
    this.ownSprite = null;
  }

  /** Called when the node is destroyed. Subclasses free their other resources here, such as textures. */
  protected onDestroy(): void {}
}
