import { expect } from 'vitest';
import { BrowserDriver } from '../driver/browser';
import { enter, logInAgain } from '../driver/enter';
import { pastGreetings } from '../driver/toCity';

/** A busy machine takes its time. */
const PATIENCE = { timeout: 30_000 };

/** Somebody whom a journey tells of: what she does, and what she waits to see. */
export class Visitor extends BrowserDriver {
  private name = '';

  /** Into her city, as somebody who was never here. */
  async enters(name: string): Promise<void> {
    this.name = name;
    await enter(this, name);
    await pastGreetings(this);
  }

  /** Into her city again, once the page is loaded anew. */
  async returns(): Promise<void> {
    await this.reload();
    await logInAgain(this, this.name);
    await pastGreetings(this);
  }

  /** One after the other, each when it stands still. */
  async taps(...controls: string[]): Promise<void> {
    for (const control of controls) {
      await this.place(control);
      await this.settle();
      await this.tap(control);
    }
  }

  /** Each tap leads on to a view. */
  async goes(...steps: readonly (readonly [control: string, view: string])[]): Promise<void> {
    for (const [control, view] of steps) {
      await this.taps(control);
      await this.sees(view);
    }
  }

  /** Taps, until she sees what she won by it, and puts that away. */
  async wins(...controls: string[]): Promise<void> {
    await this.taps(...controls);
    await expect.poll(() => this.views(), PATIENCE).toContain('ItemRewardDialog');
    await this.closeView('ItemRewardDialog');
  }

  /** A view on top of all others. */
  sees(view: string): Promise<void> {
    return expect.poll(async () => (await this.views()).at(-1), PATIENCE).toBe(view);
  }

  /** The whole text of a control. */
  reads(control: string, text: string): Promise<void> {
    return expect.poll(() => this.text(control), PATIENCE).toBe(text);
  }

  /** Something in the text of a control. */
  finds(control: string, text: string | RegExp): Promise<void> {
    return expect.poll(() => this.text(control), PATIENCE).toMatch(text);
  }
}
