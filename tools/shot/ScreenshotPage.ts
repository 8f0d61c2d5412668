import type { Page } from 'playwright-core';
import type { Camera } from '#boot/Camera';
import { enter } from '#tests/driver/enter';
import { enterFromHost, type HostKind } from '#tests/driver/hosts/host';
import { onPageError } from '#tests/driver/pageErrors';
import { type Remote, remoteDriver } from '#tests/driver/remoteDriver';
import { closeGreetings, returnToCity } from '#tests/driver/returnToCity';
import { UserError } from '../lib/UserError';
import type { SpecimenShot } from './frames/sheet';
import type { Specimen } from './frames/specimens';
import type { ShotRequest } from './wishes';

export const PHONE = { viewport: { width: 375, height: 667 }, deviceScaleFactor: 2 };
/** Phone with a tall screen. Without a phone's user agent, the game would use the aspect ratio for desktops. */
export const TALL_PHONE = { ...PHONE, viewport: { width: 375, height: 812 }, userAgent: 'Android Mobile' };
/** Milliseconds: `TIMEOUT` includes drawing all images and fonts, `TIP_MS` is how long login messages are shown. */
const TIMEOUT = 120_000;
const TIP_MS = 3000;

/** Runs the game in a browser page, opens views and takes screenshots of them. */
export class ScreenshotPage {
  private readonly camera: Remote<Camera>;
  /** Errors on the page since `picture` was last called. */
  errors: string[] = [];

  private constructor(private readonly page: Page) {
    this.camera = remoteDriver<Camera>(page);
    onPageError(page, (text) => this.errors.push(text));
  }

  static async open(page: Page, url: string, host?: HostKind): Promise<ScreenshotPage> {
    page.setDefaultTimeout(TIMEOUT);
    const studio = new ScreenshotPage(page);
    // If the game can't start, it shows an alert and tries again. Stop at the first alert or error instead.
    const failed = new Promise<never>((_, reject) => {
      for (const event of ['pageerror', 'dialog'] as const)
        page.once(event as 'dialog', () => reject(new Error('The game did not start.')));
    });
    failed.catch(() => {});
    try {
      await page.goto(`${url}?camera=1&guide=1${host && host !== 'mini' ? '&native=1' : ''}`, { waitUntil: 'commit' });
      await Promise.race([page.waitForFunction(() => window.camera, null, { polling: 50 }), failed]);
      await (host ? enterFromHost(host, studio.camera) : enter(studio.camera));
      await closeGreetings(studio.camera);
      // Wait until the messages that appear after the login are gone.
      await studio.camera.advance(TIP_MS);
    } catch (error) {
      throw new UserError([(error as Error).message, ...studio.errors].join('\n'));
    }
    return studio;
  }

  /** Opens a view and taps its controls. Returns a PNG screenshot, with the errors that occurred. */
  async picture({ view, taps }: ShotRequest): Promise<{ png: Buffer; errors: readonly string[] }> {
    const { camera } = this;
    this.errors = [];
    try {
      await returnToCity(camera);
      if (!(await camera.views()).includes(view)) await camera.open(view);
      for (const control of taps) await camera.tap(control);
    } catch (error) {
      this.errors.push((error as Error).message);
    }
    return { png: await this.shoot(), errors: this.errors };
  }

  async portrait({ scene: _, ...specimen }: Specimen): Promise<SpecimenShot> {
    const posed = await this.page.evaluate((name) => window.pose!(name), specimen.name);
    return { ...specimen, ...posed, png: await this.shoot() };
  }

  private async shoot(): Promise<Buffer> {
    const address = await this.camera.picture();
    return Buffer.from(address.slice(address.indexOf(',') + 1), 'base64');
  }
}
