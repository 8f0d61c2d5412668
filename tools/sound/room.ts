import { decayPerStep } from './Tone';

/** Delays of the echoes in seconds. None is a multiple of another one, which would cause a hum. */
const ECHO_DELAYS = [0.0293, 0.0341, 0.0389, 0.0437, 0.0491, 0.0547, 0.0601, 0.0667];
/** Seconds in which the echo fades by 60 dB. */
const ECHO = 0.9;
const ECHO_LOUD = 0.1;

/** Adds reverb like that of a small room with curtains. Each echo is damped, and feeds into all others. */
export function addReverb(dry: Float32Array, rate: number): Float32Array {
  const wet = dry.slice();
  const ways = ECHO_DELAYS.map((seconds) => ({
    sound: new Float32Array(Math.round(seconds * rate)),
    keeps: decayPerStep(ECHO, 1 / seconds),
    at: 0,
    back: 0,
  }));
  // Start with the end of the sound: in a loop, its echo continues at the beginning. Otherwise the end is silent.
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
