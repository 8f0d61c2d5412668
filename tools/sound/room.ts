import { keeps } from './Tone';

/** Ways from wall to wall in seconds. None is a multiple of another, or the room would hum. */
const WAYS = [0.0293, 0.0341, 0.0389, 0.0437, 0.0491, 0.0547, 0.0601, 0.0667];
/** Seconds until an echo is gone. */
const ECHO = 0.9;
const ECHO_LOUD = 0.1;

/** A small room with curtains: what comes back from a wall is softer, and goes on to all the others. */
export function inRoom(dry: Float32Array, rate: number): Float32Array {
  const wet = dry.slice();
  const ways = WAYS.map((seconds) => ({
    sound: new Float32Array(Math.round(seconds * rate)),
    keeps: keeps(ECHO, 1 / seconds),
    at: 0,
    back: 0,
  }));
  // Before a loop begins, its end still sounds in the room.
  for (let i = -Math.min(dry.length, Math.round(ECHO * rate)); i < dry.length; i++) {
    const value = dry[i < 0 ? i + dry.length : i]!;
    let all = 0;
    let heard = 0;
    for (const way of ways) {
      way.back += (way.sound[way.at]! * way.keeps - way.back) * 0.5;
      heard = way.back - heard;
      all += way.back;
    }
    for (const way of ways) {
      way.sound[way.at] = value + way.back - all / 4;
      if (++way.at === way.sound.length) way.at = 0;
    }
    if (i >= 0) wet[i]! += heard * ECHO_LOUD;
  }
  return wet;
}
