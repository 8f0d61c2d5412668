import { clock } from '#engine/Clock';
import type { SoundChannel } from '#engine/sound/SoundChannel';
import { MusicManager } from '#kit/sound/MusicManager';

/** Plays a scene's music or one of its sounds. The next dialogue line doesn't restart the same music or sound. */
class Track {
  private name = '';

  constructor(
    private readonly play: (name: string, loop: boolean, volume: number) => void,
    private readonly stop: () => void,
  ) {}

  set(text: string): void {
    const [name = '', loops, delay, volume = '100'] = text.split('_');
    if (name === this.name) return;
    this.clear();
    this.name = name;
    if (!name) return;
    const begin = (): void => this.play(name, loops === '1', Number(volume) / 100);
    if (Number(delay) > 0) clock.once(Number(delay), this, begin);
    else begin();
  }

  clear(): void {
    clock.clearAll(this);
    if (this.name) this.stop();
    this.name = '';
  }
}

function soundTrack(): Track {
  let playing: SoundChannel | null = null;
  return new Track(
    (name, loop, volume) => {
      playing = MusicManager.ins().playSound(name, loop);
      if (playing) playing.volume = volume;
    },
    () => playing?.stop(),
  );
}

/** Plays the music of a scene and up to two sounds at the same time. Doesn't change the player's volume settings. */
export class PlotSoundCache {
  private readonly music = new Track(
    (id, loop, volume) => {
      MusicManager.ins().musicFactor = volume;
      MusicManager.ins().playMusicById(Number(id), loop);
    },
    () => MusicManager.ins().stopMusic(false),
  );
  private readonly sounds = [soundTrack(), soundTrack()] as const;

  setBgm(text: string): void {
    this.music.set(text);
  }

  setSound(first: string, second: string): void {
    this.sounds[0].set(first);
    this.sounds[1].set(second);
  }

  dispose(): void {
    for (const track of [this.music, ...this.sounds]) track.clear();
    MusicManager.ins().musicFactor = 1;
  }
}
