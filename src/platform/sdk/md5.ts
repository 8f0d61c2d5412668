const SHIFTS = [
  [7, 12, 17, 22],
  [5, 9, 14, 20],
  [4, 11, 16, 23],
  [6, 10, 15, 21],
] as const;
const SINES = Array.from({ length: 64 }, (_, i) => Math.floor(Math.abs(Math.sin(i + 1)) * 2 ** 32) | 0);
const START = [0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476] as const;

/** MD5 digest of a text, in hex. Used for signatures that services expect; it offers no security. */
export function md5(text: string): string {
  const data = new TextEncoder().encode(text);
  const blocks = new Uint8Array(((data.length + 8) >> 6) * 64 + 64);
  blocks.set(data);
  blocks[data.length] = 0x80;
  const view = new DataView(blocks.buffer);
  view.setUint32(blocks.length - 8, data.length * 8, true);
  let sum: number[] = [...START];
  for (let at = 0; at < blocks.length; at += 64) {
    const mixed = mix(sum, (word) => view.getInt32(at + word * 4, true));
    sum = sum.map((value, i) => (value + mixed[i]!) | 0);
  }
  const digest = new DataView(new ArrayBuffer(16));
  for (const [i, value] of sum.entries()) digest.setInt32(i * 4, value, true);
  return Array.from(new Uint8Array(digest.buffer), (byte) => byte.toString(16).padStart(2, '0')).join('');
}

function mix(sum: readonly number[], word: (index: number) => number): number[] {
  let [a, b, c, d] = sum as [number, number, number, number];
  for (let i = 0; i < 64; i++) {
    const round = i >> 4;
    const [f, index] = [
      [(b & c) | (~b & d), i],
      [(d & b) | (~d & c), 5 * i + 1],
      [b ^ c ^ d, 3 * i + 5],
      [c ^ (b | ~d), 7 * i],
    ][round] as [number, number];
    const turned = (a + f + SINES[i]! + word(index & 15)) | 0;
    const shift = SHIFTS[round]![i & 3]!;
    [a, d, c, b] = [d, c, b, (b + ((turned << shift) | (turned >>> (32 - shift)))) | 0];
  }
  return [a, b, c, d];
}
