import { type Container, type Filter, Graphics, Sprite, type Texture } from 'pixi.js';
import { clock } from './Clock';
import { Dispatcher, type Listener, type Method } from './Dispatcher';
import { applyEdges, type Edges, noEdges, reach } from './Edges';
import { greyFilter } from './filters';
import { greyPicture } from './grey';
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

/** Shapes that take the pointer, less shapes that let it through. Points are the node's own. */
export interface HitArea {
  contains(x: number, y: number): boolean;
}

const NO_EDGES = noEdges();
const POINTER = /^(right)?mouse|click$/;
let ids = 0;
let alive = 0;

/** Nodes that were made and not destroyed yet. */
export const nodeCount = (): number => alive;

/**
 * One thing on the screen. It has a PixiJS container and writes through to it. The node's own pictures lie in the
 * container below the children, so that the index of a child is never mixed up with them.
 */
export class Node extends Dispatcher {
  readonly view = new NodeView();
  name = '';
  parent: Node | null = null;
  readonly children: readonly Node[] = [];
  destroyed = false;
  /** Only children take the pointer; the empty area between them doesn't. */
  mouseThrough = false;
  hitArea: HitArea | null = null;
  /** Its share of the length that a row or column has to spare. */
  grow = 0;
  /** What lies outside of the node's box takes no pointer. Panels also hide it. */
  clip = false;
  $varName?: string;
  $viewName?: string;
  $varClass?: string;
  $_GID?: number;
  /** What the control stands for, in behaviour records. */
  $f4?: string;
  /** Taps count for an ancestor. */
  $beIgnoreFlag?: boolean;

  private fixedWidth = Number.NaN;
  private fixedHeight = Number.NaN;
  private heldEdges: Edges | null = null;
  private fractionX = Number.NaN;
  private fractionY = Number.NaN;
  private inputSwitch: boolean | undefined;
  private hearsPointer = false;
  private staged = false;
  private ownLeaves = 0;
  private isGray = false;
  private isDisabled = false;
  /** It or one above it is grey, and it has the looks for it. */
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

  /** A number that no other node has, given at first use. */
  get id(): number {
    this.$_GID ??= ++ids;
    return this.$_GID;
  }

  // Place and shape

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
    this.placeAgain();
  }
  get scaleY(): number {
    return this.view.scale.y;
  }
  set scaleY(value: number) {
    if (value === this.view.scale.y) return;
    this.view.scale.y = value;
    this.placeAgain();
  }
  scale(x: number, y = x): this {
    this.scaleX = x;
    this.scaleY = y;
    return this;
  }
  /** Degrees. */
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
    this.placeAgain();
  }
  get pivotY(): number {
    return this.view.pivot.y;
  }
  set pivotY(value: number) {
    this.view.pivot.y = value;
    this.placeAgain();
  }
  /** The pivot as a share of the size; it wins over `pivotX` while it is set. */
  get anchorX(): number {
    return this.fractionX;
  }
  set anchorX(value: number) {
    this.fractionX = value;
    this.anchorAgain();
    this.placeAgain();
  }
  get anchorY(): number {
    return this.fractionY;
  }
  set anchorY(value: number) {
    this.fractionY = value;
    this.anchorAgain();
    this.placeAgain();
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

  /** Movement on top of its place and shape, which layouts don't notice. */
  get sway(): Sway {
    if (!this.view.sway) {
      this.view.sway = new Sway(this);
      this.view._onUpdate();
    }
    return this.view.sway;
  }

  // Size: the node's own, never scaled. Unset (NaN), it is that of the content.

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

  /** A row or column places its children itself: along it, they hold on to no edge. */
  get line(): 'row' | 'column' | null {
    return null;
  }

  /** The size of the content, for whatever side has no size of its own. */
  protected measure(): Size {
    let width = this.ownSprite?.width ?? 0;
    let height = this.ownSprite?.height ?? 0;
    for (const child of this.children) {
      if (!child.visible) continue;
      const { left, right, top, bottom, centerX, centerY } = child.heldEdges ?? NO_EDGES;
      const x = child.x - child.pivotX * Math.abs(child.scaleX);
      const y = child.y - child.pivotY * Math.abs(child.scaleY);
      const { displayWidth, displayHeight } = child;
      width = Math.max(width, this.line === 'row' ? x + displayWidth : reach(left, right, centerX, x, displayWidth));
      height = Math.max(
        height,
        this.line === 'column' ? y + displayHeight : reach(top, bottom, centerY, y, displayHeight),
      );
    }
    return { width, height };
  }

  /** Whatever the work does to it and brings into it, it is laid out once, at the end. */
  furnish(work: () => void): void {
    this.isFurnished = false;
    try {
      work();
    } finally {
      this.isFurnished = true;
    }
    if (this.isStale) this.sizeChanged();
  }

  /** To be called when the size may have changed: this node, those that hold on to it, and its parent follow. */
  sizeChanged(): void {
    this.isStale = !this.isFurnished;
    if (this.isStale || this.destroyed) return;
    this.anchorAgain();
    this.onResize();
    for (const child of this.children) child.placeAgain();
    this.placeAgain();
    if (this.hasListener('resize')) this.event('resize');
    this.parent?.childChanged(this);
  }

  /** A control draws itself anew here. */
  protected onResize(): void {}

  /** A child came, went, was hidden or changed its size. */
  protected childChanged(_child: Node): void {
    if (!(this.hasFixedWidth && this.hasFixedHeight)) this.sizeChanged();
  }

  private anchorAgain(): void {
    if (!Number.isNaN(this.fractionX)) this.view.pivot.x = this.width * this.fractionX;
    if (!Number.isNaN(this.fractionY)) this.view.pivot.y = this.height * this.fractionY;
  }

  // Holding on to the parent's edges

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
    this.heldEdges ??= noEdges();
    this.heldEdges[edge] = value;
    this.placeAgain();
  }

  /** Both sides of the parent hold it. */
  stretch(width: number): void {
    this.width = width;
  }

  private placeAgain(): void {
    if (this.heldEdges && this.parent && !this.destroyed) applyEdges(this, this.heldEdges, this.parent);
  }

  // Children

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
    child.parent?.dropChild(child);
    const at = Math.max(0, Math.min(index, this.children.length));
    (this.children as Node[]).splice(at, 0, child);
    child.parent = this;
    this.view.addChildAt(child.view, this.ownLeaves + at);
    if (child.effectiveInput) this.enableInput();
    child.placeAgain();
    this.childChanged(child);
    this.checkGrey();
    if (this.staged) child.setOnStage(true);
    return child;
  }

  removeChild<T extends Node>(child: T): T {
    if (child.parent !== this) return child;
    this.dropChild(child);
    child.setOnStage(false);
    // Lists would fill the room that others leave, while all of them go.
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
    if (from !== at) this.view.addChildAt(child.view, this.ownLeaves + at);
  }

  /** Orders the children; those that are equal keep their order. */
  sortChildren(compare: (a: Node, b: Node) => number): void {
    const sorted = [...this.children].sort(compare);
    for (const [index, child] of sorted.entries()) {
      if (this.children[index] !== child) this.setChildIndex(child, index);
    }
  }

  /** A direct child. */
  getChildByName(name: string): Node | null {
    return this.children.find((child) => child.name === name) ?? null;
  }

  /** Anywhere below, a node before its children. */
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

  // The stage

  get isOnStage(): boolean {
    return this.staged;
  }

  /** On the stage, and neither it nor one above it is hidden. */
  get isSeen(): boolean {
    if (!this.staged) return false;
    for (let at: Node | null = this; at; at = at.parent) if (!at.visible) return false;
    return true;
  }

  /** For the stage alone. */
  protected setOnStage(on: boolean): void {
    if (on === this.staged) return;
    this.staged = on;
    for (const script of this.ownScripts ?? []) script.setEnabled(on);
    this.event(on ? 'displayed' : 'undisplayed');
    for (const child of [...this.children]) child.setOnStage(on);
  }

  // What the node itself draws, below its children

  addOwn<T extends Container>(leaf: T): T {
    this.view.addChildAt(leaf, this.ownLeaves++);
    this.checkGrey();
    return leaf;
  }

  removeOwn(leaf: Container): void {
    if (leaf.parent !== this.view) return;
    this.view.removeChild(leaf);
    this.ownLeaves--;
  }

  get draw(): Graphics {
    this.ownGraphics ??= this.addOwn(new Graphics());
    return this.ownGraphics;
  }

  /** Shows a texture, or nothing, in its own size. */
  picture(texture: Texture | null): void {
    this.takePath('');
    this.setTexture(texture);
  }

  /** Loads and shows a picture. The callback comes in every case, also when the file is missing. */
  loadImage(path: string, done?: Callback): void {
    this.takePath(path);
    if (!path) {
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
      this.dressSprite();
    }
    this.drawAgain();
    this.sizeChanged();
  }

  private dressSprite(): void {
    if (!this.ownSprite || !this.ownTexture) return;
    this.ownSprite.texture = this.isTurnedGrey ? greyPicture(this.ownTexture) : this.ownTexture;
  }

  get filters(): readonly Filter[] {
    return this.ownFilters;
  }
  set filters(value: readonly Filter[]) {
    this.ownFilters = value;
    this.applyFilters();
  }

  /** Without colour, yet still open to taps. */
  get gray(): boolean {
    return this.isGray;
  }
  set gray(value: boolean) {
    if (value === this.isGray) return;
    this.isGray = value;
    this.applyFilters();
  }

  /** Without colour and closed to taps. */
  get disabled(): boolean {
    return this.isDisabled;
  }
  set disabled(value: boolean) {
    if (value === this.isDisabled) return;
    this.isDisabled = value;
    this.applyFilters();
  }

  /** Whether it needs the filter: a control may have a picture of its own for it. */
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

  /** Whether what the node itself draws has grey pictures or letters: a filter costs draw calls. */
  protected get hasGreyLook(): boolean {
    return this.ownLeaves === (this.ownSprite ? 1 : 0);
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

  /** A control puts on its grey look, or takes it off. */
  protected greyChanged(): void {
    this.dressSprite();
  }

  /** Something joined that may need the filter after all. */
  private checkGrey(): void {
    if (!this.isTurnedGrey) return;
    for (let node: Node | null = this; node; node = node.parent) if (node.looksGrey) node.applyFilters();
  }

  /** Shows only what lies under the mask, which may be any node; one without a parent moves with this node. */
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

  /** The mask is a hole: shows only what lies beside it. */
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

  /** Drawn once and then shown as one picture, until `drawAgain`. Pictures that come late are seen to. */
  get cacheAsBitmap(): boolean {
    return this.view.isCachedAsTexture;
  }
  set cacheAsBitmap(value: boolean) {
    if (value !== this.cacheAsBitmap) this.view.cacheAsTexture(value);
  }

  /** Something in it looks different now. */
  drawAgain(): void {
    for (let node: Node | null = this; node; node = node.parent) {
      if (node.cacheAsBitmap) clock.callLater(node, node.updateCache);
    }
  }

  private updateCache(): void {
    if (this.cacheAsBitmap) this.view.updateCacheTexture();
  }

  // Points

  localToGlobal(point: XY): XY {
    const at = { x: point.x, y: point.y };
    for (let node: Node | null = this; node; node = node.parent) {
      node.view.place.apply(at, at);
    }
    return at;
  }

  /** Its middle, on the stage. */
  centre(): XY {
    return this.localToGlobal({ x: this.width / 2, y: this.height / 2 });
  }

  globalToLocal(point: XY): XY {
    const at = this.parent ? this.parent.globalToLocal(point) : { x: point.x, y: point.y };
    return this.view.place.applyInverse(at, at);
  }

  // Pointer input

  /** Unset, a node takes input as soon as it or something below it listens for it. */
  get mouseEnabled(): boolean | undefined {
    return this.inputSwitch;
  }
  set mouseEnabled(value: boolean | undefined) {
    this.inputSwitch = value;
    if (value) this.parent?.enableInput();
  }

  get effectiveInput(): boolean {
    return !this.isDisabled && (this.inputSwitch ?? this.hearsPointer);
  }

  private enableInput(): void {
    for (let node: Node | null = this; node && !node.hearsPointer; node = node.parent) node.hearsPointer = true;
  }

  protected override listen(listener: Listener, type: string): this {
    if (POINTER.test(type)) this.enableInput();
    if (type === 'click') hooks.clickHeard(this);
    return super.listen(listener, type);
  }

  /** What a tap on it does: a listener for 'click' like any other, which the next one replaces. */
  get clickHandler(): Callback | null {
    return (this.listeners('click').find(({ method }) => method === call)?.args?.[0] as Callback | undefined) ?? null;
  }
  set clickHandler(value: Callback | null) {
    if (value) this.on('click', this, call, [value]);
    else this.off('click', this, call);
  }

  /** Sinks a little under the finger. What hears the press itself answers it in its own way. */
  get givesWay(): boolean {
    return this.hasListener('click') && !this.hasListener('mousedown');
  }

  /** Whether the point, in the node's own measure, is on the node itself. */
  hits(x: number, y: number): boolean {
    if (this.hitArea) return this.hitArea.contains(x, y);
    if (this.mouseThrough) return false;
    return x >= 0 && y >= 0 && x < this.width && y < this.height;
  }

  // Time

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

  // Behaviours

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

  // The end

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
    // What a late timer or answer still does to the node goes nowhere.
    (this as { view: NodeView }).view = new NodeView();
    this.ownLeaves = 0;
    this.ownGraphics = null;
    this.ownSprite = null;
  }

  /** A control frees here what isn't a child. */
  protected onDestroy(): void {}
}
