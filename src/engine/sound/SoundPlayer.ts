import { Dispatcher } from '../Dispatcher';
import { SoundChannel, type SoundOptions } from './SoundChannel';

/** Plays sound files. `play` does nothing before the first tap or key press, which enables sound (event 'opened'). */
export class SoundPlayer extends Dispatcher {
  private context: AudioContext | null = null;
  private channels: SoundChannel[] = [];

  /** Enables sound on the first tap or key press, and pauses all sound while the page is hidden. */
  init(): void {
    if (typeof AudioContext === 'undefined') return;
    for (const type of ['pointerup', 'keydown']) window.addEventListener(type, () => this.open());
    document.addEventListener('visibilitychange', () => this.suspendOrResume());
  }

  get isOpen(): boolean {
    return this.context !== null;
  }

  play(path: string, options: SoundOptions = {}): SoundChannel | null {
    if (!this.context) return null;
    const channel = new SoundChannel(this.context, path, options, (over) => {
      this.channels = this.channels.filter((one) => one !== over);
    });
    this.channels.push(channel);
    return channel;
  }

  stop(path?: string): void {
    for (const channel of this.channels) if (path === undefined || channel.path === path) channel.stop();
  }

  private open(): void {
    if (this.context) {
      // Resume the context: phone calls and other apps interrupt it.
      if (this.context.state !== 'running') this.suspendOrResume();
      return;
    }
    this.context = new AudioContext();
    this.suspendOrResume();
    this.event('opened');
  }

  private suspendOrResume(): void {
    const { context } = this;
    // Ignore errors: if the device doesn't allow sound, the game stays silent.
    (document.hidden ? context?.suspend() : context?.resume())?.catch(() => {});
  }
}

export const soundPlayer = new SoundPlayer();
