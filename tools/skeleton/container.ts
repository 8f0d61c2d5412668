import { zlibSync } from 'fflate';
import type { SkeletonFileJson, SkeletonJson } from '#engine/skeleton/format';
import { type Picture, packTexturePage } from './pictures';

/** A finished skeleton file, and the texture page with its images. */
export interface SkeletonFiles {
  readonly skeleton: Uint8Array;
  readonly page: Buffer;
}

export async function encodeSkeleton(
  json: SkeletonJson,
  pictures: readonly Picture[],
  page = 'sk.png',
  order?: Readonly<Record<string, number>>,
): Promise<SkeletonFiles> {
  const { atlas, image } = await packTexturePage(page, pictures);
  const rest: SkeletonFileJson = { tex: [page], json, ...(order && { order }) };
  const text = `${atlas}@@@${JSON.stringify(rest, (_, value) => (typeof value === 'number' ? short(value) : value))}`;
  return { skeleton: zlibSync(new TextEncoder().encode(text), { level: 9 }), page: image };
}

const short = (value: number): number => Math.round(value * 1e4) / 1e4;
