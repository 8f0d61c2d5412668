import { vi } from 'vitest';
import { loader } from '../load/Loader';

interface Source {
  buffer: { name: string } | null;
  loop: boolean;
  onended: (() => void) | null;
}

/** A page with loudspeakers, and files that hold nothing but their own path. */
export class FakeSound {
  private readonly playing = new Set<Source>();
  private readonly listeners: Record<string, () => void> = {};

  constructor(files: readonly string[]) {
    const listen = (type: string, listener: () => void): void => void (this.listeners[type] = listener);
    const { playing } = this;
    class Context {
      state = 'running';
      destination = {};
      resume = (): Promise<void> => Promise.resolve();
      suspend = (): Promise<void> => Promise.resolve();
      createGain = () => ({ gain: { value: 1 }, connect() {}, disconnect() {} });
      createBufferSource = () => ({
        buffer: null,
        loop: false,
        onended: null,
        connect() {},
        start(): void {
          playing.add(this);
        },
        stop(): void {
          playing.delete(this);
        },
      });
      decodeAudioData = async (bytes: ArrayBuffer) => ({ name: new TextDecoder().decode(bytes) });
    }
    vi.stubGlobal('AudioContext', Context);
    vi.stubGlobal('OfflineAudioContext', Context);
    vi.stubGlobal('window', { addEventListener: listen });
    vi.stubGlobal('document', { hidden: false, addEventListener: listen });
    loader.requests.fetch = async (url) => (files.includes(url) ? new TextEncoder().encode(url) : null);
  }

  /** The player's first touch. */
  touch(): void {
    this.listeners.pointerup!();
  }

  /** What can be heard; "…" behind what never ends. */
  get heard(): string[] {
    return [...this.playing].map(({ buffer, loop }) => buffer!.name + (loop ? '…' : ''));
  }

  /** Everything that plays comes to its end. */
  end(): void {
    for (const source of [...this.playing]) {
      this.playing.delete(source);
      source.onended?.();
    }
  }
}
