import { Dispatcher } from '../Dispatcher';
import { Channel, type PlayOptions } from './Channel';

/**
 * Browsers keep silent until the player touches the page: until then `play` does nothing. Raises 'opened' when the
 * silence is over.
 */
export class SoundPlayer extends Dispatcher {
  private context: AudioContext | null = null;
  private channels: Channel[] = [];

  /** Waits for the first touch. Nobody hears a page that is hidden. */
  init(): void {
    if (typeof AudioContext === 'undefined') return;
    for (const type of ['pointerup', 'keydown']) window.addEventListener(type, () => this.open());
    document.addEventListener('visibilitychange', () => this.rest());
  }

  get isOpen(): boolean {
    return this.context !== null;
  }

  play(path: string, options: PlayOptions = {}): Channel | null {
    if (!this.context) return null;
    const channel = new Channel(this.context, path, options, (over) => {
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
      // Calls and other apps interrupt it.
      if (this.context.state !== 'running') this.rest();
      return;
    }
    this.context = new AudioContext();
    this.rest();
    this.event('opened');
  }

  private rest(): void {
    const { context } = this;
    // A device that refuses stays silent.
    (document.hidden ? context?.suspend() : context?.resume())?.catch(() => {});
  }
}

export const soundPlayer = new SoundPlayer();
