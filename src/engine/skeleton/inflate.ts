import { Unzlib } from 'fflate';
import { concatBytes } from '../load/concatBytes';

const STEP = 65_536;

/** Decompresses zlib data. Throws if the result exceeds `limit` bytes, to protect the memory from malformed files. */
export function inflate(bytes: Uint8Array, limit: number): Uint8Array {
  const chunks: Uint8Array[] = [];
  let size = 0;
  const stream = new Unzlib((chunk) => {
    size += chunk.length;
    if (size > limit) throw new Error(`the decompressed data is larger than ${limit} bytes`);
    chunks.push(chunk);
  });
  for (let at = 0; at < bytes.length; at += STEP) stream.push(bytes.subarray(at, at + STEP), at + STEP >= bytes.length);
  return concatBytes(chunks);
}
