import 'pixi.js/filters';
import 'pixi.js/unsafe-eval';
import { Rectangle, Texture, WebGLRenderer } from 'pixi.js';
import { clock } from './Clock';
import { loader } from './load/Loader';
import { webgl } from './load/pictures';
import type { Node, Size } from './Node';
import { NodeSnapshot } from './NodeSnapshot';
import { shouldSkipFrame } from './pace';
import type { PointerAction } from './Stage';
import { stage } from './Stage';

/** How the stage fills the page: stretched, with a variable width, or scaled with margins. */
export type ScaleMode = 'exactfit' | 'fixedheight' | 'showall';

/** Pixels per line, for mouse wheels that scroll by lines. */
const WHEEL_LINE_HEIGHT = 40;
/** Number of texture units that PixiJS resets after the GPU has lost its textures. */
const RESET_TEXTURE_UNITS = 16;
/** Maximum number of device pixels per stage pixel. More would cost memory without a visible difference. */
const MAX_RESOLUTION = 2;

export interface ScreenOptions {
  canvas: HTMLCanvasElement;
  width: number;
  height: number;
  /**
   * Width of the stage without the decoration at its left and right edges. In 'showall' mode, only this part has to fit
   * on the page.
   */
  gameWidth: number;
  scaleMode: ScaleMode;
}

/** Largest size of the canvas in the window. The page's styles can keep a strip at the bottom free. */
export function maxCanvasSize(canvas: HTMLCanvasElement): Size {
  const foot = Number.parseFloat(canvas.style.bottom || getComputedStyle(canvas).bottom) || 0;
  return { width: window.innerWidth, height: window.innerHeight - foot };
}

/** Draws all nodes directly again, because the GPU has lost their cached pictures (`cacheAsBitmap`). */
function stopCaching(node: Node): void {
  node.cacheAsBitmap = false;
  for (const child of node.children) stopCaching(child);
}

/** The canvas on the page. Renders the stage, advances the clock and forwards pointer input. */
export class Screen {
  readonly renderer = new WebGLRenderer();
  /** Limits the frame rate to 30 instead of 60 per second. */
  slow = false;
  /** Minimum time between two rendered frames in milliseconds. Doesn't slow down the clock or pointer input. */
  pause = 0;
  /** Stops rendering while another element covers the canvas. The clock continues. */
  isCovered = false;
  private last = 0;
  private drawn = Number.NEGATIVE_INFINITY;
  private running = false;

  constructor(private readonly options: ScreenOptions) {}

  async open(): Promise<this> {
    const { canvas } = this.options;
    const { width, height, resolution } = this.measure();
    await this.renderer.init({
      canvas,
      width,
      height,
      resolution,
      antialias: false,
      background: '#f9c9c0',
      preference: 'webgl',
      // Leave out PixiJS's input and accessibility extensions.
      skipExtensionImports: true,
    } as Parameters<WebGLRenderer['init']>[0]);
    webgl.renderer = this.renderer;
    NodeSnapshot.draw = ({ view: target, width, height }) =>
      this.renderer.textureGenerator.generateTexture({
        target,
        frame: new Rectangle(0, 0, width, height),
        resolution: 1,
      });
    this.fit();
    window.addEventListener('resize', () => this.fit());
    // PixiJS has its own listener, which runs before this one.
    canvas.addEventListener('webglcontextrestored', () => void this.restore());
    this.listen(canvas);
    return this;
  }

  start(): void {
    if (this.running) return;
    this.running = true;
    this.last = performance.now();
    const frame = (now: number): void => {
      if (!this.running) return;
      requestAnimationFrame(frame);
      if (shouldSkipFrame(now - this.last, this.slow)) return;
      clock.step(Math.max(0, now - this.last));
      this.last = now;
      if (this.isCovered || now - this.drawn < this.pause) return;
      this.drawn = now;
      this.render();
    };
    requestAnimationFrame(frame);
  }

  stop(): void {
    this.running = false;
  }

  render(): void {
    this.renderer.render(stage.view);
  }

  /** Restores all that the GPU has lost, for example while the player used another app. */
  private async restore(): Promise<void> {
    this.resetTextureUnits();
    stopCaching(stage);
    await loader.restorePictures();
    // Nodes that were cached meanwhile may lack pictures.
    stopCaching(stage);
    stage.event('picturesrestored');
  }

  /** Resets the texture units that PixiJS leaves out. Otherwise, GPUs that have them would draw some pictures black. */
  private resetTextureUnits(): void {
    const { limits, texture } = this.renderer;
    for (let unit = RESET_TEXTURE_UNITS; unit < limits.maxTextures; unit++) texture.bind(Texture.EMPTY, unit);
  }

  private measure(): { width: number; height: number; shown: { width: number; height: number }; resolution: number } {
    const { canvas, height, gameWidth, scaleMode } = this.options;
    const room = maxCanvasSize(canvas);
    let { width } = this.options;
    if (scaleMode === 'fixedheight') width = (height * room.width) / room.height;
    const whole = Math.min(room.width / gameWidth, room.height / height);
    const shown = scaleMode === 'showall' ? { width: width * whole, height: height * whole } : { ...room };
    const resolution = Math.min(MAX_RESOLUTION, (shown.height / height) * (window.devicePixelRatio || 1));
    return { width, height, shown, resolution: Math.max(0.5, resolution) };
  }

  private fit(): void {
    const { canvas } = this.options;
    const { width, height, shown, resolution } = this.measure();
    stage.resolution = resolution;
    this.renderer.resize(width, height, resolution);
    canvas.style.width = `${shown.width}px`;
    canvas.style.height = `${shown.height}px`;
    // CSS doesn't centre a canvas that is wider than the page, for example after a phone was folded.
    canvas.style.marginLeft = shown.width > window.innerWidth ? `${(window.innerWidth - shown.width) / 2}px` : '';
    stage.size(width, height);
    stage.event('stageresize');
  }

  private listen(canvas: HTMLCanvasElement): void {
    const actions: Readonly<Record<string, PointerAction>> = {
      pointerdown: 'down',
      pointermove: 'move',
      pointerup: 'up',
      pointercancel: 'cancel',
    };
    for (const [type, action] of Object.entries(actions)) {
      const target = action === 'down' ? canvas : window;
      target.addEventListener(type, (event) => {
        const e = event as globalThis.PointerEvent;
        const box = canvas.getBoundingClientRect();
        const x = ((e.clientX - box.left) / box.width) * stage.width;
        const y = ((e.clientY - box.top) / box.height) * stage.height;
        stage.pointer(action, x, y, { touchId: e.pointerId, right: e.button === 2 });
      });
    }
    canvas.addEventListener(
      'wheel',
      (event) => {
        const box = canvas.getBoundingClientRect();
        const scale = stage.height / box.height;
        const unit = event.deltaMode === event.DOM_DELTA_LINE ? WHEEL_LINE_HEIGHT : scale;
        const x = ((event.clientX - box.left) / box.width) * stage.width;
        stage.wheel(x, (event.clientY - box.top) * scale, event.deltaX * unit, event.deltaY * unit);
      },
      { passive: true },
    );
    canvas.addEventListener('contextmenu', (event) => event.preventDefault());
  }
}
