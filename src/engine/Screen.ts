import 'pixi.js/filters';
import 'pixi.js/unsafe-eval';
import { Rectangle, WebGLRenderer } from 'pixi.js';
import { clock } from './Clock';
import { device } from './load/pictures';
import type { Size } from './Node';
import { NodeSnapshot } from './NodeSnapshot';
import { isTooSoon } from './pace';
import type { PointerAction } from './Stage';
import { stage } from './Stage';

/** How the stage fills the page: stretched, by its height, or whole with margins. */
export type ScaleMode = 'exactfit' | 'fixedheight' | 'showall';

/** Points that a mouse wheel scrolls where it counts in lines. */
const LINE = 40;
/** More pixels to a point cost memory and show nothing. */
const MOST_RESOLUTION = 2;

export interface ScreenOptions {
  canvas: HTMLCanvasElement;
  width: number;
  height: number;
  /** The width of the game on it. Where it is shown whole, bands beside the game may leave the page. */
  gameWidth: number;
  scaleMode: ScaleMode;
}

/** What the canvas may fill of the window: the page's styles can keep its foot clear. */
export function roomOf(canvas: HTMLCanvasElement): Size {
  const foot = Number.parseFloat(canvas.style.bottom || getComputedStyle(canvas).bottom) || 0;
  return { width: window.innerWidth, height: window.innerHeight - foot };
}

/** The canvas on the page: draws the stage, drives the clock and hands pointer input on. */
export class Screen {
  readonly renderer = new WebGLRenderer();
  /** Half as many frames. */
  slow = false;
  /** At least so many milliseconds lie between two frames that are drawn. Time and input go on between them. */
  pause = 0;
  /** Something lies over all of it: time goes on, and nothing is drawn. */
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
      // Its input and accessibility parts stay out.
      skipExtensionImports: true,
    } as Parameters<WebGLRenderer['init']>[0]);
    device.renderer = this.renderer;
    NodeSnapshot.draw = ({ view: target, width, height }) =>
      this.renderer.textureGenerator.generateTexture({
        target,
        frame: new Rectangle(0, 0, width, height),
        resolution: 1,
      });
    this.fit();
    window.addEventListener('resize', () => this.fit());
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
      if (isTooSoon(now - this.last, this.slow)) return;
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

  private measure(): { width: number; height: number; shown: { width: number; height: number }; resolution: number } {
    const { canvas, height, gameWidth, scaleMode } = this.options;
    const room = roomOf(canvas);
    let { width } = this.options;
    if (scaleMode === 'fixedheight') width = (height * room.width) / room.height;
    const whole = Math.min(room.width / gameWidth, room.height / height);
    const shown = scaleMode === 'showall' ? { width: width * whole, height: height * whole } : { ...room };
    const resolution = Math.min(MOST_RESOLUTION, (shown.height / height) * (window.devicePixelRatio || 1));
    return { width, height, shown, resolution: Math.max(0.5, resolution) };
  }

  private fit(): void {
    const { canvas } = this.options;
    const { width, height, shown, resolution } = this.measure();
    stage.resolution = resolution;
    this.renderer.resize(width, height, resolution);
    canvas.style.width = `${shown.width}px`;
    canvas.style.height = `${shown.height}px`;
    // Nothing else would centre what is wider than the page, as after she has folded her phone.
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
        const unit = event.deltaMode === event.DOM_DELTA_LINE ? LINE : scale;
        const x = ((event.clientX - box.left) / box.width) * stage.width;
        stage.wheel(x, (event.clientY - box.top) * scale, event.deltaX * unit, event.deltaY * unit);
      },
      { passive: true },
    );
    canvas.addEventListener('contextmenu', (event) => event.preventDefault());
  }
}
