import { zlibSync } from 'fflate';
import { TextureSource } from 'pixi.js';
import { loader } from '../load/Loader';
import { readAtlas } from './atlas';
import type { SkeletonData } from './data';
import type { SkeletonJson } from './format';
import { Pose } from './Pose';
import { readSkeleton } from './readSkeleton';

/** Atlas text for tests: a page of 100 x 100 pixels with a region of 10 x 10 for each name. */
const atlasText = (...regions: string[]): string =>
  `\nsk.png\nsize: 100, 100\n${regions.map((name) => `${name}\n  xy: 10, 20\n  size: 10, 10\n`).join('')}`;

/** Reads a skeleton for a test. A warning makes the test fail. */
export const readTestSkeleton = (
  json: SkeletonJson,
  regions: string[] = [],
  order?: Record<string, number>,
): SkeletonData =>
  readSkeleton(json, readAtlas(atlasText(...regions)), order ?? null, (warning) => {
    throw new Error(warning);
  });

export function createPose(json: SkeletonJson, regions: string[] = []): Pose {
  const pose = new Pose(readTestSkeleton(json, regions));
  pose.update();
  return pose;
}

export function packSkeleton(json: unknown, regions: string[] = [], order?: Record<string, number>): Uint8Array {
  const text = `${atlasText(...regions)}@@@${JSON.stringify({ tex: ['sk.png'], order, json })}`;
  return zlibSync(new TextEncoder().encode(text));
}

/** Makes the loader read skeleton files from memory. A file given as a promise loads when the promise resolves. */
export function serveSkeletons(files: Record<string, Uint8Array | Promise<Uint8Array | null>>): void {
  loader.decode = async () => new TextureSource({ width: 100, height: 100 });
  loader.requests.fetch = async (url) => (url.endsWith('.png') ? new Uint8Array(1) : ((await files[url]) ?? null));
}
