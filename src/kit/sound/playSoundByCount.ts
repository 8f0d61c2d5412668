import { type Callback, call } from '#engine/Handler';
import { MusicManager } from './MusicManager';

/** Plays a sound effect so many times in a row. With 0, it repeats until `stopSound`. */
export function playSoundByCount(name: string, times = 1, ended?: Callback): void {
  MusicManager.ins().playSound(name, times === 0, (wasHeard) => {
    if (wasHeard && times > 1) playSoundByCount(name, times - 1, ended);
    else call(ended);
  });
}
