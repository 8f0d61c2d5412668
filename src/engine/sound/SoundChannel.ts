import { loader } from '../load/Loader';
import type { Sound } from './Sound';

export interface SoundOptions {
  /** Volume from 0 (silent) to 1 (full volume, the default). */
  readonly volume?: number;
  readonly loop?: boolean;
  /**
   * Called at the end of the sound, but not after `stop`. `wasHeard` is false if the file is missing or can't be
   * played.
   */
  readonly done?: (wasHeard: boolean) => void;
}

/** Playback of one sound file, from its request to its end. */
export class SoundChannel {
  private readonly gain: GainNode;
  private source: AudioBufferSourceNode | null = null;
  private sound: Sound | null = null;
  private isOver = false;

  constructor(
    private readonly context: AudioContext,
    readonly path: string,
    private readonly options: SoundOptions,
    private readonly left: (channel: SoundChannel) => void,
  ) {
    this.gain = context.createGain();
    this.gain.connect(context.destination);
    this.volume = options.volume ?? 1;
    loader.load(path, { type: 'sound' }, (sound: Sound | null) => this.start(sound));
  }

  get volume(): number {
    return this.gain.gain.value;
  }
  set volume(value: number) {
    this.gain.gain.value = value;
  }

  stop(): void {
    if (this.isOver) return;
    this.isOver = true;
    this.source?.stop();
    this.gain.disconnect();
    if (this.sound) this.sound.users--;
    this.left(this);
  }

  private start(sound: Sound | null): void {
    if (this.isOver) return;
    if (!sound) {
      this.end(false);
      return;
    }
    sound.users++;
    this.sound = sound;
    const source = this.context.createBufferSource();
    this.source = source;
    source.buffer = sound.buffer;
    source.loop = this.options.loop ?? false;
    source.onended = () => this.end(true);
    source.connect(this.gain);
    source.start();
  }

  private end(wasHeard: boolean): void {
    if (this.isOver) return;
    this.stop();
    this.options.done?.(wasHeard);
  }
}
