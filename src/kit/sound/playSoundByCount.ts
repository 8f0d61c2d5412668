import { type Callback, call } from '#engine/Handler';
import { MusicManager } from './MusicManager';

/** Plays a sound effect several times in a row. If `times` is 0, repeats it until `stopSound` is called. */
export function playSoundByCount(name: string, times = 1, ended?: Callback): void {
  MusicManager.ins().playSound(name, times === 0, (wasHeard) => {
    if (wasHeard && times > 1) playSoundByCount(name, times - 1, ended);
    else call(ended);
  });
}
