import { expect } from 'vitest';
import { BrowserDriver } from '../driver/browser';
import { enter, logInAgain } from '../driver/enter';
import { closeGreetings } from '../driver/returnToCity';

/** Maximum wait for a condition. Long, because the machine may be busy with other tests. */
const TIMEOUT = { timeout: 30_000 };

/** Plays the game in a browser. Methods such as `sees` and `reads` wait until their condition is met. */
export class TestPlayer extends BrowserDriver {
  private name = '';

  /** Registers a new account and enters the main city. */
  async enters(name: string): Promise<void> {
    this.name = name;
    await enter(this, name);
    await closeGreetings(this);
  }

  /** Reloads the page, logs in again and returns to the main city. */
  async returns(): Promise<void> {
    await this.reload();
    await logInAgain(this, this.name);
    await closeGreetings(this);
  }

  /** Taps the controls in this order. Waits for running animations to end before each tap. */
  async taps(...controls: string[]): Promise<void> {
    for (const control of controls) {
      await this.place(control);
      await this.settle();
      await this.tap(control);
    }
  }

  /** Taps each control and waits for the view that it opens. */
  async goes(...steps: readonly (readonly [control: string, view: string])[]): Promise<void> {
    for (const [control, view] of steps) {
      await this.taps(control);
      await this.sees(view);
    }
  }

  /** Taps controls that bring a reward, then waits for the reward dialog and closes it. */
  async wins(...controls: string[]): Promise<void> {
    await this.taps(...controls);
    await expect.poll(() => this.views(), TIMEOUT).toContain('ItemRewardDialog');
    await this.closeView('ItemRewardDialog');
  }

  /** Waits until the view is on top of all others. */
  sees(view: string): Promise<void> {
    return expect.poll(async () => (await this.views()).at(-1), TIMEOUT).toBe(view);
  }

  /** Waits until the whole text of a control equals `text`. */
  reads(control: string, text: string): Promise<void> {
    return expect.poll(() => this.text(control), TIMEOUT).toBe(text);
  }

  /** Waits until the text of a control contains or matches `text`. */
  finds(control: string, text: string | RegExp): Promise<void> {
    return expect.poll(() => this.text(control), TIMEOUT).toMatch(text);
  }
}
