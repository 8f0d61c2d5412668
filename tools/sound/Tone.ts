import { seededRandom } from '#assets/art/svg';

/** Returns the volume factor per step, if a sound fades by 60 dB in `seconds`. `rate` is in steps per second. */
export const decayPerStep = (seconds: number, rate: number): number => 10 ** (-3 / (seconds * rate));

/** Samples of one note. Instruments compose them from sine waves and noise. */
export class Tone {
  readonly samples: Float32Array;

  constructor(
    seconds: number,
    private readonly rate: number,
  ) {
    this.samples = new Float32Array(Math.ceil(seconds * rate));
  }

  /** Adds a sine wave that fades out within `fades` seconds. */
  ring(hertz: number, loud: number, fades: number): void {
    const { samples, rate } = this;
    if (hertz > rate * 0.45) return;
    const shrink = decayPerStep(fades, rate);
    const turn = (2 * Math.PI * hertz) / rate;
    const onward = 2 * shrink * Math.cos(turn);
    const back = shrink * shrink;
    let last = 0;
    let now = loud * shrink * Math.sin(turn);
    for (let i = 1, end = Math.min(samples.length, fades * rate); i < end; i++) {
      samples[i]! += now;
      const next = onward * now - back * last;
      last = now;
      now = next;
    }
  }

  /** Adds noise around a frequency, for breath, plucking or shaking. */
  hiss(hertz: number, width: number, loud: number, fades: number): void {
    const { samples, rate } = this;
    const roll = seededRandom('hiss');
    const sharp = Math.exp((-Math.PI * width) / rate);
    const onward = 2 * sharp * Math.cos((2 * Math.PI * hertz) / rate);
    const shrink = decayPerStep(fades, rate);
    let strength = loud * (1 - sharp);
    let last = 0;
    let now = 0;
    for (let i = 0, end = Math.min(samples.length, fades * rate); i < end; i++) {
      const next = onward * now - sharp * sharp * last + roll.between(-1, 1);
      last = now;
      now = next;
      samples[i]! += next * strength;
      strength *= shrink;
    }
  }

  /** Fades the beginning in, to avoid a click. */
  rise(seconds: number): void {
    const length = seconds * this.rate;
    for (let i = 0; i < length; i++) this.samples[i]! *= 0.5 - 0.5 * Math.cos((Math.PI * i) / length);
  }

  /** Fades the tone out from second `from` on, by 60 dB within `fades` seconds. */
  damp(from: number, fades: number): void {
    const shrink = decayPerStep(fades, this.rate);
    let strength = 1;
    for (let i = Math.round(from * this.rate); i < this.samples.length; i++) this.samples[i]! *= strength *= shrink;
  }
}
