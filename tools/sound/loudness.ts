const WINDOW = 0.1;

/** Measures the perceived loudness in decibels, similar to the LUFS of broadcasting. Pauses don't count. */
export function loudness(samples: Float32Array, rate: number): number {
  // Ears are less sensitive to the lowest frequencies, and more sensitive to high ones.
  const low = 1 - Math.exp((-2 * Math.PI * 60) / rate);
  const high = 1 - Math.exp((-2 * Math.PI * 1500) / rate);
  let [deep, soft] = [0, 0];
  const size = Math.round(WINDOW * rate);
  const parts = new Float64Array(Math.ceil(samples.length / size));
  for (let i = 0; i < samples.length; i++) {
    deep += (samples[i]! - deep) * low;
    const value = samples[i]! - deep;
    soft += (value - soft) * high;
    parts[Math.floor(i / size)]! += (value + 0.58 * (value - soft)) ** 2 / size;
  }
  const windows = parts.map((_, i) => mean(parts.subarray(i, i + 4)));
  return 10 * Math.log10(mean(windows.filter((power) => power > mean(windows) / 10))) - 0.7;
}

const mean = (values: Float64Array): number => values.reduce((sum, value) => sum + value, 0) / values.length;
