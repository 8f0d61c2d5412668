import type { Page } from 'playwright-core';
import type { Driver } from '#boot/driver';
import type { XY } from '#engine/Node';
import { onPageError } from './pageErrors';
import { type Remote, remoteDriver } from './remoteDriver';

/**
 * Pause before the finger lifts after a drag. Without it, lists would glide on by a distance that depends on the
 * machine's speed.
 */
const REST_MS = 200;

/** Plays the game in a browser page, with real touch, mouse and keyboard input. */
export class BrowserDriver implements Remote<Omit<Driver, 'nextFrame' | 'sees' | 'until'>> {
  /** Uncaught errors and console errors of the page. */
  readonly errors: string[] = [];
  private readonly game = remoteDriver<Driver>(this.page);

  constructor(readonly page: Page) {
    onPageError(page, (text) => this.errors.push(text));
  }

  /** Opens the game in a page. Turns off the beginner's guide, unless the address sets the parameter `guide`. */
  static async on<T extends BrowserDriver>(this: new (page: Page) => T, page: Page, address: string): Promise<T> {
    const driver = new this(page);
    const url = new URL(address);
    if (!url.searchParams.has('guide')) url.searchParams.set('guide', '1');
    // Long timeout: after a code change, the first page waits until its pictures and fonts have been generated.
    page.setDefaultTimeout(120_000);
    await page.goto(url.href);
    await page.waitForFunction(() => window.driver);
    return driver;
  }

  async reload(): Promise<void> {
    await this.page.reload();
    await this.page.waitForFunction(() => window.driver);
  }

  readonly views = this.game.views;
  readonly open = this.game.open;
  readonly closeView = this.game.closeView;
  readonly allViews = this.game.allViews;
  readonly drawn = this.game.drawn;
  readonly textureMB = this.game.textureMB;
  readonly counts = this.game.counts;
  readonly answer = this.game.answer;
  readonly askAgain = this.game.askAgain;
  readonly text = this.game.text;
  readonly skin = this.game.skin;
  readonly isGreeted = this.game.isGreeted;
  readonly settle = this.game.settle;
  readonly draw = this.game.draw;
  readonly advance = this.game.advance;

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
    await this.advance(REST_MS);
    await mouse.up();
  }

  async type(name: string, text: string): Promise<void> {
    await this.tap(name);
    await this.page.keyboard.press('ControlOrMeta+A');
    await this.page.keyboard.insertText(text);
  }

  /** Waits until a control can be tapped. Returns its position in CSS pixels, shifted by `x` and `y` game pixels. */
  async place(name: string, x = 0, y = 0): Promise<XY> {
    const at = await this.game.place(name, x, y);
    const box = (await this.page.locator('#game').boundingBox())!;
    return { x: box.x + at.x * box.width, y: box.y + at.y * box.height };
  }

  async close(): Promise<void> {
    await this.page.context().browser()?.close();
  }
}
