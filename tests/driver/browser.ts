import type { Page } from 'playwright-core';
import type { XY } from '#engine/Node';
import type { BcCode, ReqCode } from '#protocol/pairs';
import type { Counts, Drawn } from '../../src/boot/counts';
import type { Driver } from '../../src/boot/driver';

type Remote<T> = {
  [K in keyof T]: T[K] extends (...args: infer A) => infer R ? (...args: A) => Promise<Awaited<R>> : never;
};

type Result<K extends keyof Driver> = Awaited<ReturnType<Driver[K]>>;

/** Plays the game on the page, with a real finger and real keys. */
export class BrowserDriver implements Remote<Omit<Driver, 'nextFrame' | 'until'>> {
  /** What went wrong on the page. */
  readonly errors: string[] = [];

  private constructor(readonly page: Page) {
    page.on('pageerror', (error) => this.errors.push(error.stack ?? error.message));
    page.on('console', (message) => {
      if (message.type() === 'error') this.errors.push(`${message.text()} ${message.location().url}`);
    });
  }

  /** Nobody shows her around, unless the address asks for it. */
  static async on(page: Page, address: string): Promise<BrowserDriver> {
    const driver = new BrowserDriver(page);
    const url = new URL(address);
    if (!url.searchParams.has('guide')) url.searchParams.set('guide', '1');
    // The first page after a change waits until its pictures and fonts are made.
    page.setDefaultTimeout(120_000);
    await page.goto(url.href);
    await page.waitForFunction(() => window.driver);
    return driver;
  }

  views = (): Promise<string[]> => this.call('views');
  open = (...args: Parameters<Driver['open']>): Promise<void> => this.call('open', ...args);
  closeView = (view: string): Promise<void> => this.call('closeView', view);
  allViews = (): Promise<string[]> => this.call('allViews');
  drawn = (view: string): Promise<Drawn | null> => this.call('drawn', view);
  textureMB = (): Promise<number> => this.call('textureMB');
  counts = (): Promise<Counts> => this.call('counts');
  answer = (code: ReqCode | BcCode, body: object): Promise<void> => this.call('answer', code, body);
  askAgain = (code: ReqCode): Promise<void> => this.call('askAgain', code);
  text = (name: string): Promise<string> => this.call('text', name);
  skin = (name: string): Promise<string> => this.call('skin', name);
  settle = (): Promise<void> => this.call('settle');
  draw = (): Promise<void> => this.call('draw');
  advance = (ms: number): Promise<void> => this.call('advance', ms);

  async tap(name: string): Promise<void> {
    const { x, y } = await this.place(name);
    await this.page.touchscreen.tap(x, y);
  }

  async scroll(name: string, x: number, y: number): Promise<void> {
    const { mouse } = this.page;
    const start = await this.place(name);
    const end = await this.place(name, x, y);
    await mouse.move(start.x, start.y);
    await mouse.down();
    await mouse.move(end.x, end.y, { steps: 10 });
    await mouse.up();
  }

  async type(name: string, text: string): Promise<void> {
    await this.tap(name);
    await this.page.keyboard.press('ControlOrMeta+A');
    await this.page.keyboard.insertText(text);
  }

  /** The same as a point of the page. */
  async place(name: string, x = 0, y = 0): Promise<XY> {
    const at = await this.call('place', name, x, y);
    const box = (await this.page.locator('#game').boundingBox())!;
    return { x: box.x + at.x * box.width, y: box.y + at.y * box.height };
  }

  /** Saves what the page shows. */
  async picture(file: string): Promise<Buffer> {
    await this.settle();
    return this.page.screenshot({ path: file });
  }

  async close(): Promise<void> {
    await this.page.context().browser()?.close();
  }

  private call<K extends keyof Driver>(method: K, ...args: unknown[]): Promise<Result<K>> {
    return this.page.evaluate<Result<K>, [string, unknown[]]>(
      ([method, args]) => (window.driver as unknown as Record<string, (...args: unknown[]) => never>)[method]!(...args),
      [method, args],
    );
  }
}
