import { readFile } from 'node:fs/promises';
import { heroineLook } from '#assets/art/clothes/heads';
import { heroineInSuit } from '#assets/art/clothes/suits';
import { lookOf } from '#assets/art/head';
import { hash } from '#assets/art/svg';
import { rowsOf } from '#assets/rowFiles';
import { comicFiles } from '#features/trade/investment/comic';
import { type ClothingSlot, slotNames } from '#kit/figure/slotNames';
import { PICTURE_VERSION } from '../art/encode';
import { cachedFileContent, hashOf } from '../lib/cached';
import { pathsBelow } from '../lib/files';
import type { ResourceFiles } from '../resources/files';
import { namedEffects, namedFiles } from '../resources/named';
import { caravanSkeleton } from './caravan';
import type { SkeletonFiles } from './container';
import { createEffect } from './effects';
import { figureSkeleton, manSkeleton } from './figure';
import { garmentSkeleton } from './garment';
import { echoSkeleton, vehicleSkeleton } from './vehicle';
import { walkerSkeleton } from './walker';

const wearable = slotNames.filter((name) => name !== '');

interface ClothingRow {
  readonly refId: number;
  readonly typeRefId: number;
}

let clothing: readonly ClothingRow[] | undefined;
const clothingTable = (): readonly ClothingRow[] => (clothing ??= rowsOf('ClothingRef'));

/**
 * Returns the kind of a piece of clothing. An id that is missing in the design table can start with its kind, such as
 * "hair1". Otherwise, the id's hash decides.
 */
function kindOf(id: string): ClothingSlot {
  const row = clothingTable().find((one) => String(one.refId) === id);
  const kind = slotNames[row?.typeRefId ?? 0] || wearable.find((name) => id.startsWith(name));
  return kind ?? wearable[hash(id) % wearable.length]!;
}

type Maker = (match: RegExpExecArray, page: string) => Promise<SkeletonFiles>;

/** Path of a skeleton's texture page: "x/sk.png" for "x/sk.txt", and "x/y.sk.png" for "x/y.sk". */
const pageOf = (path: string): string => path.replace(/\.txt$|$/, '.png');

/** Outfit that new players wear, as the number that `heroineInSuit` takes. */
const START_OUTFIT = 12;
const CLOTHES = /^dress\/newClothes\/([^/]+)\/sk\.txt$/;

interface VehicleRow {
  readonly id: number;
  readonly showSpine?: number;
}
interface EchoRow {
  readonly effName: string;
}

/** Paths of the skeletons of animated vehicles, and of the lights for echo stages, a bonus for vehicles. */
function vehicleSkeletons(): string[] {
  const moving = rowsOf<VehicleRow>('VehicleRef').filter(({ showSpine }) => showSpine);
  const echoes = rowsOf<EchoRow>('VehicleInscriptionRef');
  return [
    ...moving.map(({ id }) => `ui/vehicle/vehicle/spine/${id}.sk`),
    ...echoes.map(({ effName }) => `spine/vehicleEchoEff/${effName}.sk`),
  ];
}

/**
 * Functions that draw skeletons, by file path. The first matching pattern is used. The last one matches all effects.
 */
const skeletonMakers: readonly (readonly [pattern: RegExp, make: Maker])[] = [
  [/^dress\/newModelFemale\/sk\.txt$/, () => figureSkeleton(heroineLook)],
  [CLOTHES, async ([, id = '']) => garmentSkeleton(kindOf(id), id)],
  [/^dress\/modelMale\/(?:.+\/)?([^/]+)\.sk$/, ([, id = ''], page) => manSkeleton(id, page)],
  [
    /^effect\/arena\/(?:.+\/)?q_.+\.sk$/,
    (_, page) => walkerSkeleton(heroineInSuit(START_OUTFIT).look, 'heroine', page),
  ],
  [
    /(?:shopper|walker|skeleton|people|qTalent|arena)\/(?:.+\/)?([^/]+)\.sk$/,
    ([, id = ''], page) => walkerSkeleton(lookOf(id), id, page),
  ],
  [/^effect\/silkRoad\/luotuo\.sk$/, (_, page) => caravanSkeleton(page)],
  [/^ui\/vehicle\/vehicle\/spine\/(\d+)\.sk$/, ([, id = ''], page) => vehicleSkeleton(id, page)],
  [/^spine\/vehicleEchoEff\/echo(\d)\.sk$/, ([, stage], page) => echoSkeleton(Number(stage), page)],
  [/(.+)\.sk$/, ([, path = ''], page) => createEffect(path).finish(page)],
];

const made = new Map<string, Promise<SkeletonFiles>>();

/** Returns a skeleton file or its texture page, drawn on the first request. Returns null for all other paths. */
export async function skeletonResource(path: string): Promise<Buffer | null> {
  const file = path.replace(/\/sk\.png$/, '/sk.txt').replace(/\.sk\.png$/, '.sk');
  for (const [pattern, make] of skeletonMakers) {
    const match = pattern.exec(file);
    if (!match) continue;
    const draw = (): Promise<SkeletonFiles> => {
      const files = made.get(file) ?? make(match, pageOf(file).slice(file.lastIndexOf('/') + 1));
      made.set(file, files);
      return files;
    };
    const [, clothingId] = CLOTHES.exec(file) ?? [];
    const key = hashOf(await (sources ??= hashSources()), path, clothingId ? kindOf(clothingId) : '');
    return cachedFileContent(`skeletons/${key}`, async () =>
      file === path ? (await draw()).skeleton : (await draw()).page,
    );
  }
  return null;
}

let sources: Promise<string> | undefined;

/**
 * Hash of all code that draws skeletons. It is part of their cache keys, so that changes of the code clear the cache.
 */
async function hashSources(): Promise<string> {
  const paths = ['assets/art', 'tools/skeleton'].flatMap((folder) => pathsBelow(folder, /\.ts$/));
  return hashOf(PICTURE_VERSION, ...(await Promise.all(paths.map((path) => readFile(path, 'utf8')))));
}

/** Skeleton animations of a release, with their texture pages: figures, clothes, vehicles and effects. */
export async function releasedSkeletons(): Promise<ResourceFiles> {
  const clothes = clothingTable().map(({ refId }) => `dress/newClothes/${refId}/sk.txt`);
  const men = rowsOf<ClothingRow>('SoulmateClothingRef').map(({ refId }) => `dress/modelMale/${refId}/${refId}.sk`);
  const effects = (await namedEffects()).map((name) => `effect/${name}.sk`);
  const named = await namedFiles(/\.sk$|\/sk\.txt$/);
  const files: ResourceFiles = new Map();
  const comics = comicFiles.filter((file) => file.endsWith('.sk'));
  const vehicles = vehicleSkeletons();
  for (const path of new Set([...named, ...clothes, ...men, ...effects, ...comics, ...vehicles])) {
    for (const file of [path, pageOf(path)]) files.set(file, async () => (await skeletonResource(file))!);
  }
  return files;
}
