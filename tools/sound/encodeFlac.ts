/** Samples per block. */
const BLOCK = 4096;
/** Number of previous samples from which the next one is predicted. */
const ORDER = 12;
/** Bits of each prediction factor. */
const PRECISION = 13;
/** Number of parts into which a block's prediction errors are split. Each part has its own bit width. */
const PARTS = 16;
const BITS = 16;
/** Number of lowest bits that are dropped from each sample: they would only hold noise that is hardly audible. */
const UNUSED = 5;

/** Encodes samples between -1 and 1 as mono FLAC. Most smaller formats add a silence that is audible in loops. */
export function encodeFlac(samples: Float32Array, rate: number): Uint8Array {
  let size = BLOCK;
  // The last block needs more than `ORDER` samples, because the first ones are stored without a prediction.
  while (samples.length % size > 0 && samples.length % size <= ORDER) size += PARTS;
  const highest = 2 ** (BITS - 1 - UNUSED) - 1;
  const numbers = new Int32Array(samples.map((value) => Math.round(value * highest)));
  const bits = new Bits();
  bits.add(0x664c6143, 32); // file signature "fLaC"
  bits.add(0x80, 8); // last metadata block
  bits.add(34, 24);
  bits.add(size, 16);
  bits.add(size, 16);
  bits.add(0, 24); // smallest and largest encoded block in bytes: unknown
  bits.add(0, 24);
  bits.add(rate, 20);
  bits.add(0, 3); // one channel
  bits.add(BITS - 1, 5);
  bits.add(0, 4);
  bits.add(samples.length, 32);
  for (let i = 0; i < 4; i++) bits.add(0, 32); // MD5 checksum: unknown
  for (let start = 0; start < numbers.length; start += size) {
    addBlock(bits, start / size, numbers.subarray(start, start + size), rate);
  }
  return bits.since(0);
}

function addBlock(bits: Bits, index: number, block: Int32Array, rate: number): void {
  const start = bits.bytes;
  bits.add(0xfff8, 16);
  // Announce that block size and sample rate follow. Some browsers ignore the rate in the file header.
  bits.add(0x7d, 8);
  bits.add(0x08, 8); // one channel of 16 bits
  // The index is encoded like a character in UTF-8.
  for (const byte of new TextEncoder().encode(String.fromCodePoint(index))) bits.add(byte, 8);
  bits.add(block.length - 1, 16);
  bits.add(rate, 16);
  bits.add(checksum(bits.since(start), 8, 0x07), 8);
  addSamples(bits, block);
  bits.fillByte();
  bits.add(checksum(bits.since(start), 16, 0x8005), 16);
}

/** Writes the first samples unchanged, and the prediction errors of all others. */
function addSamples(bits: Bits, block: Int32Array): void {
  const { factors, shift } = findPredictor(block);
  bits.add(((0x20 | (ORDER - 1)) << 1) | 1, 8);
  bits.add(1, UNUSED);
  for (const value of block.subarray(0, ORDER)) bits.add(value, BITS - UNUSED);
  bits.add(PRECISION - 1, 4);
  bits.add(shift, 5);
  for (const factor of factors) bits.add(factor, PRECISION);
  const errors = new Int32Array(block.length);
  const scale = 2 ** shift;
  for (let i = ORDER; i < block.length; i++) {
    let sum = 0;
    for (let k = 0; k < ORDER; k++) sum += factors[k]! * block[i - 1 - k]!;
    const error = block[i]! - Math.floor(sum / scale);
    // Maps 0, -1, 1, -2, 2 … to 0, 1, 2, 3, 4 …
    errors[i] = error < 0 ? -2 * error - 1 : 2 * error;
  }
  const parts = block.length < BLOCK || block.length % PARTS ? 1 : PARTS;
  bits.add(Math.log2(parts), 6);
  const size = block.length / parts;
  for (let part = 0; part < parts; part++) {
    addNumbers(bits, errors.subarray(Math.max(ORDER, part * size), (part + 1) * size));
  }
}

/** Writes numbers in Rice coding, in which small numbers take few bits. */
function addNumbers(bits: Bits, numbers: Int32Array): void {
  let sum = 0;
  for (const value of numbers) sum += value;
  const width = Math.max(0, Math.min(14, Math.round(Math.log2((0.69 * sum) / numbers.length + 0.3))));
  bits.add(width, 4);
  for (const value of numbers) {
    bits.skip(value >> width);
    bits.add(1, 1);
    bits.add(value, width);
  }
}

/** Finds the factors that best predict a sample from the previous ones (Levinson-Durbin recursion). */
function findPredictor(block: Int32Array): { factors: Int32Array; shift: number } {
  const { length } = block;
  const soft = new Float64Array(block).map((value, i) => value * Math.sin((Math.PI * (i + 0.5)) / length));
  const likeness = new Float64Array(ORDER + 1).map((_, lag) => {
    let sum = 0;
    for (let i = lag; i < length; i++) sum += soft[i]! * soft[i - lag]!;
    return sum;
  });
  // The small addition avoids a division by zero for silent blocks.
  let left = likeness[0]! * (1 + 1e-9) + 1e-9;
  let factors: number[] = [];
  for (let n = 0; n < ORDER; n++) {
    const more = factors.reduce((sum, factor, k) => sum - factor * likeness[n - k]!, likeness[n + 1]!) / left;
    factors = [...factors.map((factor, k) => factor - more * factors[n - 1 - k]!), more];
    left *= 1 - more * more;
  }
  const largest = Math.max(...factors.map(Math.abs), 0.1);
  const shift = Math.min(15, PRECISION - 2 - Math.floor(Math.log2(largest)));
  return { factors: Int32Array.from(factors, (factor) => factor * 2 ** shift), shift };
}

function checksum(bytes: Uint8Array, width: number, pattern: number): number {
  const top = 1 << (width - 1);
  let rest = 0;
  for (const byte of bytes) {
    rest ^= byte << (width - 8);
    for (let i = 0; i < 8; i++) rest = rest & top ? (rest << 1) ^ pattern : rest << 1;
  }
  return rest & (2 * top - 1);
}

class Bits {
  private data = new Uint8Array(1 << 16);
  private count = 0;

  /** Appends the lowest `width` bits of a number. */
  add(value: number, width: number): void {
    this.skip(width);
    for (let i = 0; i < width; i++) {
      if ((value >>> i) & 1) this.data[(this.count - 1 - i) >> 3]! |= 0x80 >> ((this.count - 1 - i) & 7);
    }
  }

  /** Appends zeros. */
  skip(width: number): void {
    this.count += width;
    if (this.count <= this.data.length * 8) return;
    const { data } = this;
    this.data = new Uint8Array(data.length * 2);
    this.data.set(data);
  }

  fillByte(): void {
    this.skip(-this.count & 7);
  }

  get bytes(): number {
    return this.count >> 3;
  }
  since(start: number): Uint8Array {
    return this.data.subarray(start, this.bytes);
  }
}
