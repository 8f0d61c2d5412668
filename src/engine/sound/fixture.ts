import { vi } from 'vitest';
import { loader } from '../load/Loader';

interface Source {
  buffer: { name: string } | null;
  loop: boolean;
  onended: (() => void) | null;
}

/** Simulates a browser's sound output for tests. Each sound file contains only its own path. */
export class FakeSoundOutput {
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

  /** Simulates the player's first tap, which allows sound. */
  touch(): void {
    this.listeners.pointerup!();
  }

  /** Paths of the sounds that are playing, with "…" after those that loop. */
  get heard(): string[] {
    return [...this.playing].map(({ buffer, loop }) => buffer!.name + (loop ? '…' : ''));
  }

  /** Lets all playing sounds reach their end. */
  end(): void {
    for (const source of [...this.playing]) {
      this.playing.delete(source);
      source.onended?.();
    }
  }
}
