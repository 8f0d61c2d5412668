import { Container, Sprite, Texture } from 'pixi.js';
import { clock } from '../Clock';
import { type Callback, call } from '../Handler';
import { hooks } from '../hooks';
import { loader } from '../load/Loader';
import { Node } from '../Node';
import {
  type AniFile,
  type AniLayer,
  type AniValues,
  aniFromPictures,
  pictureAt,
  picturesOf,
  valuesAt,
} from './frames';

interface Wish {
  readonly from: number | string;
  readonly action: string;
}

/** Plays keyframe animations. Raises 'label' at labelled frames, and 'complete' at the end of each repetition. */
export class Animation extends Node {
  loop = true;
  private path = '';
  private file: AniFile | null = null;
  private isLoading = false;
  private ownInterval: number | undefined;
  private sprites: (Container | null)[] = [];
  /** Current position, counted in frames. */
  private time = 0;
  private part: readonly [first: number, last: number] = [0, 0];
  /**
   * Arguments of the last `play` call. If the file is still loading, playing starts once it has loaded. Null while
   * stopped.
   */
  private playRequest: Wish | null = null;

  get source(): string {
    return this.path;
  }
  set source(value: string) {
    if (value !== this.path) this.load(value);
  }

  /**
   * Loads an animation file, which the loader caches. `done` is also called if the file is missing, but not if another
   * animation was set before the file arrived.
   */
  load(path: string, done?: Callback): void {
    this.clearTimer(this.advance);
    this.isLoading = true;
    this.take(null);
    this.hold(path);
    loader.load(path, { type: 'ani' }, (file: AniFile | null) => {
      if (this.destroyed || this.path !== path) return;
      this.isLoading = false;
      this.take(file);
      call(done, this);
    });
  }

  /** Shows these pictures as frames, one after the other, without an animation file. */
  set images(pictures: readonly string[]) {
    this.data = aniFromPictures(pictures);
  }

  /** Plays animation data that was created in code instead of loaded. */
  set data(file: AniFile) {
    this.hold('');
    this.isLoading = false;
    this.take(file);
  }

  /** Stops the animation and removes its pictures. */
  clear(): void {
    this.stop();
    this.hold('');
    this.isLoading = false;
    this.take(null);
  }

  private hold(path: string): void {
    if (this.path) hooks.skinDropped(this.path, this);
    this.path = path;
    if (path) hooks.skinTaken(path, this);
  }

  /** Paths of all pictures in the animation, for preloading. */
  get pictures(): readonly string[] {
    return this.file ? picturesOf(this.file) : [];
  }

  /** Milliseconds per frame. Defaults to the file's value, or to 50. */
  get interval(): number {
    return this.ownInterval ?? this.file?.interval ?? 50;
  }
  set interval(value: number) {
    this.ownInterval = value;
  }

  /** Number of frames. */
  get count(): number {
    return this.file?.frames ?? 0;
  }

  get index(): number {
    return Math.floor(this.time);
  }
  set index(value: number) {
    this.time = Math.min(Math.max(value, 0), Math.max(0, this.count - 1));
    this.show();
  }

  get isPlaying(): boolean {
    return this.playRequest !== null;
  }

  /** Whether the animation is playing now. Set it to continue from the current frame, or to stop. */
  get autoPlay(): boolean {
    return this.isPlaying;
  }
  set autoPlay(value: boolean) {
    if (value) this.play(this.index, this.loop, this.playRequest?.action);
    else this.stop();
  }

  /** Plays from a frame number or label. With `action`, plays only the frames of that action. */
  play(from: number | string = 0, loop = this.loop, action = ''): void {
    this.loop = loop;
    this.playRequest = { from, action };
    if (!this.isLoading) this.start(this.playRequest);
  }

  stop(): void {
    this.playRequest = null;
    this.clearTimer(this.advance);
  }

  stopAt(frame: number): void {
    this.stop();
    this.index = frame;
  }

  private start({ from, action }: Wish): void {
    const [first, last] = this.file?.actions?.[action] ?? [0, this.count - 1];
    this.part = [first, last];
    const frame = typeof from === 'string' ? (this.file?.labels?.[from] ?? first) : from;
    this.index = Math.min(Math.max(frame, first), Math.max(first, last));
    this.frameLoop(1, this.advance);
  }

  private advance(): void {
    const [first, last] = this.part;
    const before = this.time;
    const length = last + 1 - first;
    if (length <= 0) {
      this.stop();
      this.event('complete');
      return;
    }
    const next = before + clock.delta / this.interval;
    const isOver = next >= last + 1;
    if (!isOver) this.time = next;
    else if (this.loop) this.time = first + ((next - first) % length);
    else {
      this.stop();
      this.time = last;
    }
    this.show();
    this.tellLabels(before, Math.min(next, last + 1));
    if (!isOver) return;
    this.event('complete');
    if (this.isPlaying) this.tellLabels(first, this.time);
  }

  private tellLabels(from: number, to: number): void {
    if (!this.hasListener('label')) return;
    for (const [name, frame] of Object.entries(this.file?.labels ?? {})) {
      if (frame >= from && frame < to) this.event('label', name);
    }
  }

  private take(file: AniFile | null): void {
    for (const sprite of this.sprites) {
      if (sprite?.parent === this.view) this.removeOwn(sprite);
    }
    for (const sprite of this.sprites) if (!sprite?.destroyed) sprite?.destroy();
    for (const path of this.file ? picturesOf(this.file) : []) hooks.skinDropped(path, this);
    this.file = file;
    this.time = 0;
    this.sprites = (file?.layers ?? []).map((layer) => this.makeSprite(layer));
    for (const [index, sprite] of this.sprites.entries()) {
      const parent = this.sprites[file!.layers[index]!.parent ?? -1];
      if (sprite && parent) parent.addChild(sprite);
      else if (sprite) this.addOwn(sprite);
    }
    for (const path of file ? picturesOf(file) : []) {
      hooks.skinTaken(path, this);
      if (!loader.texture(path))
        loader.loadTexture(
          path,
          () => this.show(),
          () => this.file === file && !this.destroyed,
        );
    }
    this.sizeChanged();
    if (this.playRequest && !this.isLoading) this.start(this.playRequest);
    else this.show();
  }

  /**
   * Creates a layer's display object. A layer without a picture gets an empty container, which moves its child layers.
   */
  private makeSprite(layer: AniLayer): Container | null {
    const { node, anchorX = 0, anchorY = 0 } = layer;
    if (node) return null;
    if (picturesOf({ layers: [layer] }).length === 0) return new Container();
    return new Sprite({ texture: Texture.EMPTY, anchor: { x: anchorX, y: anchorY } });
  }

  private show(): void {
    if (this.destroyed || !this.file) return;
    for (const [index, layer] of this.file.layers.entries()) {
      const values = valuesAt(layer.keys, this.time);
      const sprite = this.sprites[index];
      if (sprite) {
        if (sprite instanceof Sprite) sprite.texture = loader.texture(pictureAt(layer, this.index)) ?? Texture.EMPTY;
        sprite.position.set(values.x, values.y);
        sprite.scale.set(values.scaleX, values.scaleY);
        sprite.angle = values.rotation;
        sprite.alpha = values.alpha;
      } else this.move(layer, values);
    }
  }

  /**
   * Applies a layer's values to the scene node that the layer animates. Properties without keyframes aren't changed.
   */
  private move({ node = '', keys }: AniLayer, values: AniValues): void {
    const moved = this.parent && findNamed(this.parent, node);
    if (!moved) return;
    for (const name of Object.keys(values) as (keyof AniValues)[]) {
      if (keys.some((key) => key[name] !== undefined)) moved[name] = values[name];
    }
  }
}

/** Finds a descendant by its name in the layout (`$varName`) or by `name`. */
function findNamed(parent: Node, name: string): Node | null {
  for (const child of parent.children) {
    const found = child.$varName === name || child.name === name ? child : findNamed(child, name);
    if (found) return found;
  }
  return null;
}
