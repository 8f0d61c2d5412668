import { Tone } from './Tone';

interface ToneOptions {
  readonly hertz: number;
  /** Time until the string is damped or the breath ends. The tone fades out after that. */
  readonly seconds: number;
}

interface Instrument {
  /** Octave in which the instrument plays. In octave 0, the note "1" of a score is the D above middle C. */
  readonly octave: number;
  /** Volume in the mix, as a factor. */
  readonly loud: number;
  /** Creates the samples of a tone, including the fade-out after its end. */
  readonly play: (touch: ToneOptions, rate: number) => Tone;
}

interface Strings {
  /** Seconds in which an undamped D above middle C fades out. Higher notes fade faster, and lower ones more slowly. */
  readonly rings: number;
  /** Position at which the string is plucked, as a share of its length. Close to the end it sounds brighter. */
  readonly at: number;
  /** How much softer the overtones are: the volume of partial n is divided by n ** `dark`. */
  readonly dark: number;
  /** Seconds in which a damped string fades out. */
  readonly damp: number;
}

/** Frequency response of a wooden body: emphasises middle frequencies, and reduces high ones. */
const bodyResponse = (hertz: number): number =>
  (1 + 0.6 * Math.exp(-(((hertz - 420) / 260) ** 2))) / (1 + (hertz / 3600) ** 2);

const plucked =
  ({ rings, at, dark, damp }: Strings): Instrument['play'] =>
  ({ hertz, seconds }, rate) => {
    const tone = new Tone(seconds + damp, rate);
    const partials = Array.from({ length: 16 }, (_, i) => {
      const n = i + 1;
      // Strings are stiff, so their overtones are a little sharp.
      const pitch = n * hertz * Math.sqrt(1 + 0.00012 * n * n);
      const loud = (Math.sin(n * Math.PI * at) / n ** dark) * bodyResponse(pitch);
      return { pitch, loud, fades: (rings * Math.sqrt(294 / hertz)) / (1 + 0.3 * i) };
    });
    const whole = Math.hypot(...partials.map(({ loud }) => loud));
    for (const { pitch, loud, fades } of partials) {
      // A string vibrates in two directions. The vibration towards the body fades out twice as fast.
      tone.ring(pitch, (0.6 * loud) / whole, fades / 2);
      tone.ring(pitch + 0.3, (0.4 * loud) / whole, fades);
    }
    // Add the noise of the fingertip, and the knock on the wooden body.
    tone.hiss(3800, 2600, 0.5, 0.03);
    tone.ring(196, 0.08, 0.11);
    tone.ring(337, 0.06, 0.07);
    tone.rise(0.003);
    tone.damp(seconds, damp);
    return tone;
  };

/**
 * Creates the sound of a bell, a drum or another struck instrument. Each partial has its frequency relative to the
 * first one, its volume, and the seconds in which it fades out.
 */
const struck =
  (...partials: readonly (readonly [ratio: number, loud: number, fades: number])[]): Instrument['play'] =>
  ({ hertz }, rate) => {
    const tone = new Tone(Math.max(...partials.map(([, , fades]) => fades)), rate);
    for (const [ratio, loud, fades] of partials) tone.ring(hertz * ratio, loud, fades);
    tone.rise(0.004);
    return tone;
  };

const blown: Instrument['play'] = ({ hertz, seconds }, rate) => {
  const tone = new Tone(seconds + 0.2, rate);
  const overtones = [0.3, 0.16, 0.05].map((loud) => loud * Math.sqrt(520 / hertz));
  let phase = 0;
  for (let i = 0; i < tone.samples.length; i++) {
    const time = i / rate;
    // The pitch starts slightly too low, and long tones get a vibrato.
    const begins = Math.exp(-time / 0.028);
    const trembles = Math.min(1, Math.max(0, time * 2 - 0.6)) * Math.sin(2 * Math.PI * 4.9 * time);
    phase += (2 * Math.PI * hertz * (1 + 0.0035 * trembles - 0.017 * begins)) / rate;
    const swell = 0.85 + 0.15 * Math.sin((Math.PI * time) / (seconds + 0.2));
    const breath = swell * (1 - begins) * (1 + 0.07 * trembles);
    let value = Math.sin(phase);
    for (let n = 0; n < overtones.length; n++) value += breath * overtones[n]! * Math.sin(phase * (n + 2));
    tone.samples[i] = breath * value;
  }
  tone.hiss(hertz * 2, hertz, 0.3, 0.24);
  tone.hiss(hertz * 2, hertz, 0.03, 60);
  tone.rise(0.015);
  tone.damp(seconds, 0.25);
  return tone;
};

const skin = struck([1, 1, 0.34], [1.59, 0.5, 0.22], [2.14, 0.34, 0.16], [2.3, 0.2, 0.14], [3.6, 0.12, 0.07]);

const patted: Instrument['play'] = (touch, rate) => {
  const tone = skin(touch, rate);
  tone.hiss(1100, 1200, 0.7, 0.07);
  return tone;
};

const shaken: Instrument['play'] = (_, rate) => {
  const tone = new Tone(0.12, rate);
  tone.hiss(5200, 3000, 2, 0.12);
  tone.rise(0.015);
  return tone;
};

export const instruments = {
  zither: { octave: 1, loud: 0.5, play: plucked({ rings: 9, at: 0.18, dark: 1.15, damp: 1.6 }) },
  lute: { octave: 0, loud: 0.26, play: plucked({ rings: 8, at: 0.31, dark: 1.6, damp: 1.1 }) },
  bass: { octave: -1, loud: 0.42, play: plucked({ rings: 4.5, at: 0.36, dark: 1.25, damp: 0.5 }) },
  flute: { octave: 1, loud: 0.22, play: blown },
  bell: {
    octave: 1,
    loud: 0.25,
    play: struck([1, 0.7, 2.6], [1.0012, 0.3, 2], [2.005, 0.2, 1.1], [2.76, 0.2, 0.55], [5.4, 0.12, 0.25]),
  },
  wood: { octave: 1, loud: 0.6, play: struck([1, 1, 0.35], [3.93, 0.16, 0.08], [9.2, 0.03, 0.03]) },
  drum: { octave: -1, loud: 0.35, play: patted },
  shaker: { octave: 0, loud: 0.4, play: shaken },
} as const satisfies Record<string, Instrument>;

export type InstrumentName = keyof typeof instruments;
