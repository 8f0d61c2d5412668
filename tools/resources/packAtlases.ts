import { createCanvas, type SKRSContext2D } from '@napi-rs/canvas';
import { draw, pictureOf } from '#assets/art/catalogue';
import { mirrored, toSvg } from '#assets/art/svg';
import type { Atlas } from '#engine/load/pictures';
import { BigResPathUtils } from '#kit/assets/BigResPathUtils';
import { encode, PICTURE_VERSION } from '../art/encode';
import { rasterize } from '../art/renderPicture';
import { cachedFileContent, cachedResult, hashOf } from '../lib/cached';
import { hashFolders } from '../lib/files';
import { earlyAtlases } from './early';
import { asJson, type ResourceFiles } from './files';

const MAX_PAGE_SIZE = 2048;
/** Maximum area of a packed picture, in pixels. Larger pictures have their own files. */
const MAX_PICTURE_AREA = 160_000;
/**
 * Whether a picture is a wide banner. Banners have their own files, because only one view shows each of them. Pictures
 * in `ui/kit/` don't count as banners, because every screen uses them.
 */
const isBanner = (path: string, width: number, height: number): boolean =>
  width > 3 * height && width * height > 100_000 && !path.startsWith('ui/kit/');
/** Minimum number of pictures in an atlas. Smaller groups of pictures stay separate files. */
const MIN_PICTURES = 4;
/** Folder with the people on the street. All of them are in one atlas, so that a crowd takes a single draw call. */
const CROWD = 'effect/mainLittlePeople/';
/** Pictures of the street. They have their own atlas, because new players see the street first. */
const STREET = new Set([
  ...[1, 2, 3, 4, 5, 6, 7, 8].map(BigResPathUtils.getMainHallShop),
  BigResPathUtils.getMainHallBoat(),
]);
/** Suffix of night pictures. They have an atlas of their own, which isn't loaded by day. */
const EVENING = '-evening';
/** Large walking characters. A screen shows only three or four of them, so they aren't packed. */
const WALKERS = 'ui/kit/nearWalker/';
/**
 * Logo, which the HTML page shows while the game loads. It isn't packed, so that the game can reuse the file that the
 * browser has already loaded.
 */
const LOGO = 'ui/login/logo.png';
/** Distance between two packed pictures, in pixels. The outermost pixels of each picture are repeated in this gap. */
const GAP = 4;
/** Step between the page widths that are tried to find the smallest atlas, in pixels. */
const WIDTH_STEP = 64;

interface Placed {
  /** Paths of all files with this same picture, which is packed only once. Walking characters repeat many frames. */
  readonly paths: readonly string[];
  /** Paths of pictures that are mirror images of this one. They share its position in the atlas. */
  readonly flipped: readonly string[];
  readonly width: number;
  readonly height: number;
  x: number;
  y: number;
  page: number;
}

/** Packs interface pictures by folder: "ui/bag/…" is in "res/atlas/ui/bag.atlas". */
export async function packAtlases(
  pictures: readonly string[],
): Promise<{ files: ResourceFiles; index: Record<string, string[]> }> {
  const files: ResourceFiles = new Map();
  const index: Record<string, string[]> = {};
  // Cache the arrangement: a picture must be drawn to know its size, and thousands of them take seconds.
  const state = hashOf(...pictures) + hashFolders(['assets/ani', 'assets/art', 'tools/resources']);
  for (const { atlas, paths, placed, pages } of await cachedResult('atlases', state, async () =>
    planAtlases(pictures),
  )) {
    const pageFiles = pages.map((_, i) => `${atlas}${i || ''}.png`);
    files.set(`${atlas}.atlas`, async () => asJson(describe(placed, pageFiles)));
    for (const [i, size] of pages.entries()) {
      const onPage = placed.filter(({ page }) => page === i);
      files.set(pageFiles[i]!, () => renderPage(onPage, size));
    }
    index[`${atlas}.atlas`] = paths;
  }
  return { files, index };
}

interface Plan extends Arrangement {
  readonly atlas: string;
  readonly paths: string[];
}

const planAtlases = (pictures: readonly string[]): Plan[] =>
  [...groupByAtlas(pictures)]
    .filter(([, paths]) => paths.length >= MIN_PICTURES)
    .map(([name, paths]) => ({ atlas: `res/atlas/${name}`, paths, ...arrange(mergeIdentical(paths)) }));

function groupByAtlas(pictures: readonly string[]): Map<string, string[]> {
  const found = new Map<string, string[]>();
  for (const path of pictures) {
    if ((!path.startsWith('ui/') && !path.startsWith(CROWD)) || path.startsWith(WALKERS)) continue;
    if (path === LOGO) continue;
    const { width, height } = pictureOf(path);
    if (width * height > MAX_PICTURE_AREA || isBanner(path, width, height)) continue;
    const atlas = atlasOf(path);
    found.set(atlas, [...(found.get(atlas) ?? []), path]);
  }
  return found;
}

function atlasOf(path: string): string {
  if (path.startsWith(CROWD)) return CROWD.slice(0, -1);
  const early = earlyAtlases.get(path);
  if (early) return early;
  const folder = path.slice(0, path.lastIndexOf('/'));
  if (folder !== 'ui/bg') return folder;
  const byDay = path.replace(EVENING, '');
  return folder + (STREET.has(byDay) ? '/street' : '') + (byDay === path ? '' : EVENING);
}

function mergeIdentical(paths: readonly string[]): Placed[] {
  const alike = new Map<string, string[]>();
  for (const path of paths) {
    const drawing = draw(path);
    alike.set(drawing, [...(alike.get(drawing) ?? []), path]);
  }
  const all = [...alike.values()].map((paths) => {
    const picture = pictureOf(paths[0]!);
    const flipped = alike.get(toSvg(mirrored(picture))) ?? [];
    return { paths, flipped, width: Math.ceil(picture.width), height: Math.ceil(picture.height), x: 0, y: 0, page: 0 };
  });
  const shownFlipped = new Set(all.flatMap(({ flipped }) => flipped));
  return all.filter(({ paths }) => !shownFlipped.has(paths[0]!));
}

interface Page {
  width: number;
  height: number;
}

interface Arrangement {
  readonly placed: readonly Placed[];
  readonly pages: readonly Page[];
}

/** Arranges pictures on as few pages as possible, with the page width that wastes the least area. */
function arrange(pictures: readonly Placed[]): Arrangement {
  const sorted = [...pictures].sort((a, b) => b.height - a.height || b.width - a.width);
  const widest = Math.max(...sorted.map(({ width }) => width)) + GAP;
  let best = fillPages(MAX_PAGE_SIZE, sorted);
  for (let width = widest; width < MAX_PAGE_SIZE; width += WIDTH_STEP) {
    const other = fillPages(width, sorted);
    if (other.pages.length <= best.pages.length && areaOf(other) < areaOf(best)) best = other;
  }
  return best;
}

const areaOf = ({ pages }: Arrangement): number => pages.reduce((sum, { width, height }) => sum + width * height, 0);

function fillPages(width: number, pictures: readonly Placed[]): Arrangement {
  const placed = pictures.map((one) => ({ ...one }));
  const pages: Page[] = [];
  let left: readonly Placed[] = placed;
  while (left.length > 0) {
    const page = { width: 0, height: 0 };
    left = fillPage(page, width, pages.length, left);
    pages.push(page);
  }
  return { placed, pages };
}

/** Places each picture as high on the page as possible. Returns those that don't fit. */
function fillPage(page: Page, room: number, index: number, pictures: readonly Placed[]): Placed[] {
  // Used height of each pixel column.
  const taken = new Uint16Array(room);
  return pictures.filter((one) => {
    const [width, height] = [one.width + GAP, one.height + GAP];
    let [x, y] = [0, MAX_PAGE_SIZE];
    for (let at = 0; at + width <= room; at += GAP) {
      let top = 0;
      for (let i = at; i < at + width && top < y; i++) top = Math.max(top, taken[i]!);
      if (top < y) [x, y] = [at, top];
    }
    if (y + height > MAX_PAGE_SIZE) return true;
    taken.fill(y + height, x, x + width);
    one.x = x + GAP / 2;
    one.y = y + GAP / 2;
    one.page = index;
    page.width = Math.max(page.width, x + width);
    page.height = Math.max(page.height, y + height);
    return false;
  });
}

function describe(placed: readonly Placed[], pages: readonly string[]): Atlas {
  const frames = placed.flatMap(({ paths, flipped, x, y, width: w, height: h, page }) => {
    const frame = { x, y, w, h, ...(page && { idx: page }) };
    const shown = { frame, spriteSourceSize: { x: 0, y: 0 }, sourceSize: { w, h } };
    return [...paths.map((path) => [path, shown]), ...flipped.map((path) => [path, { ...shown, flip: true }])];
  });
  const image = pages.map((page) => page.slice(page.lastIndexOf('/') + 1)).join(',');
  return { frames: Object.fromEntries(frames), meta: { image, prefix: '' } };
}

function renderPage(placed: readonly Placed[], size: Page): Promise<Buffer> {
  const drawings = placed.map(({ paths }) => draw(paths[0]!));
  const [first = ''] = placed[0]!.paths;
  const isAwaited = earlyAtlases.has(first) || STREET.has(first) || first.startsWith(CROWD);
  const key = hashOf(PICTURE_VERSION + (isAwaited ? ' early' : ''), JSON.stringify(placed), ...drawings);
  return cachedFileContent(`art/${key}.webp`, async () => {
    const canvas = createCanvas(size.width, size.height);
    const pen = canvas.getContext('2d');
    const images = await Promise.all(drawings.map(rasterize));
    for (const [i, one] of placed.entries()) drawWithEdge(pen, images[i]!, one);
    return encode(canvas, isAwaited);
  });
}

/**
 * Draws a picture and repeats its outermost pixels around it. Otherwise, a scaled picture would blend with its
 * surroundings in the atlas.
 */
function drawWithEdge(
  pen: SKRSContext2D,
  image: Awaited<ReturnType<typeof rasterize>>,
  { x, y, width, height }: Placed,
): void {
  pen.drawImage(image, 0, 0, width, 1, x, y - 1, width, 1);
  pen.drawImage(image, 0, height - 1, width, 1, x, y + height, width, 1);
  pen.drawImage(image, 0, 0, 1, height, x - 1, y, 1, height);
  pen.drawImage(image, width - 1, 0, 1, height, x + width, y, 1, height);
  pen.drawImage(image, x, y);
}
