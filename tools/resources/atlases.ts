import { createCanvas, type SKRSContext2D } from '@napi-rs/canvas';
import { draw, pictureOf } from '#assets/art/catalogue';
import type { Atlas } from '#engine/load/pictures';
import { rasterize } from '../art/render';
import { cached, hashOf } from '../lib/cached';
import { asJson, type Files } from './files';

const LARGEST_PAGE = 2048;
/** Larger pictures have a file of their own. */
const LARGEST_PICTURE = 160_000;
/** Fewer pictures are no reason for an atlas. */
const FEWEST = 4;
/** A crowd is drawn at once when all its pictures lie together. */
const PEOPLE = 'effect/mainLittlePeople/';
/** Who sees the street by day needn't load it by night. */
const EVENING = /^(ui)\/bg\/.*-evening\.\w+$/;
/** Between two pictures; each repeats its edge once, as if it were alone. */
const GAP = 4;

interface Placed {
  readonly name: string;
  readonly width: number;
  readonly height: number;
  x: number;
  y: number;
  page: number;
}

/** Packs interface pictures by folder: "ui/bag/..." lies in "res/atlas/ui/bag.atlas". */
export function atlases(pictures: readonly string[]): { files: Files; index: Record<string, string[]> } {
  const files: Files = new Map();
  const index: Record<string, string[]> = {};
  for (const [folder, names] of byFolder(pictures)) {
    if (names.length < FEWEST) continue;
    const path = `res/atlas/${folder}`;
    const { placed, pages } = arrange(names.map((name) => sized(folder, name)));
    const pageFile = (page: number): string => `${path}${page || ''}.png`;
    files.set(`${path}.atlas`, async () =>
      asJson(
        describe(
          folder,
          placed,
          pages.map((_, i) => pageFile(i)),
        ),
      ),
    );
    for (const [i, size] of pages.entries()) {
      files.set(pageFile(i), () =>
        compose(
          folder,
          placed.filter((one) => one.page === i),
          size,
        ),
      );
    }
    index[`${path}.atlas`] = names.map((name) => `${folder}/${name}`);
  }
  return { files, index };
}

function byFolder(pictures: readonly string[]): Map<string, string[]> {
  const folders = new Map<string, string[]>();
  for (const path of pictures) {
    if (!path.startsWith('ui/') && !path.startsWith(PEOPLE)) continue;
    const { width, height } = pictureOf(path);
    if (width * height > LARGEST_PICTURE) continue;
    const folder = folderOf(path);
    const names = folders.get(folder) ?? [];
    names.push(path.slice(folder.length + 1));
    folders.set(folder, names);
  }
  return folders;
}

function folderOf(path: string): string {
  if (path.startsWith(PEOPLE)) return PEOPLE.slice(0, -1);
  return EVENING.exec(path)?.[1] ?? path.slice(0, path.lastIndexOf('/'));
}

function sized(folder: string, name: string): Placed {
  const { width, height } = pictureOf(`${folder}/${name}`);
  return { name, width: Math.ceil(width), height: Math.ceil(height), x: 0, y: 0, page: 0 };
}

interface Page {
  readonly width: number;
  height: number;
}

function arrange(pictures: readonly Placed[]): { placed: Placed[]; pages: Page[] } {
  const placed = [...pictures].sort((a, b) => b.height - a.height || b.width - a.width);
  const area = placed.reduce((sum, { width, height }) => sum + (width + GAP) * (height + GAP), 0);
  const widest = Math.max(...placed.map((one) => one.width)) + GAP;
  const width = Math.min(LARGEST_PAGE, 2 ** Math.ceil(Math.log2(Math.max(widest, Math.sqrt(area)))));
  const pages: Page[] = [];
  let left: readonly Placed[] = placed;
  while (left.length > 0) {
    const page = { width, height: 0 };
    left = fill(page, pages.length, left);
    pages.push(page);
  }
  return { placed, pages };
}

/** Puts each picture where its lower edge comes highest. Returns those without room. */
function fill(page: Page, index: number, pictures: readonly Placed[]): Placed[] {
  // How far down each column is taken.
  const taken = new Uint16Array(page.width);
  return pictures.filter((one) => {
    const [width, height] = [one.width + GAP, one.height + GAP];
    let [x, y] = [0, LARGEST_PAGE];
    for (let at = 0; at + width <= page.width; at += GAP) {
      let top = 0;
      for (let i = at; i < at + width && top < y; i++) top = Math.max(top, taken[i]!);
      if (top < y) [x, y] = [at, top];
    }
    if (y + height > LARGEST_PAGE) return true;
    taken.fill(y + height, x, x + width);
    one.x = x + GAP / 2;
    one.y = y + GAP / 2;
    one.page = index;
    page.height = Math.max(page.height, y + height);
    return false;
  });
}

function describe(folder: string, placed: readonly Placed[], pages: readonly string[]): Atlas {
  const frames = placed.map(({ name, x, y, width: w, height: h, page }) => [
    name,
    { frame: { x, y, w, h, ...(page && { idx: page }) }, spriteSourceSize: { x: 0, y: 0 }, sourceSize: { w, h } },
  ]);
  const image = pages.map((page) => page.slice(page.lastIndexOf('/') + 1)).join(',');
  return { frames: Object.fromEntries(frames), meta: { image, prefix: `${folder}/` } };
}

function compose(folder: string, placed: readonly Placed[], size: { width: number; height: number }): Promise<Buffer> {
  const drawings = placed.map(({ name }) => draw(`${folder}/${name}`));
  const key = hashOf(JSON.stringify(placed), ...drawings);
  return cached(`art/${key}.webp`, async () => {
    const canvas = createCanvas(size.width, size.height);
    const pen = canvas.getContext('2d');
    const images = await Promise.all(drawings.map(rasterize));
    for (const [i, one] of placed.entries()) place(pen, images[i]!, one);
    return canvas.encode('webp', 100);
  });
}

/** With its edge repeated around it: a scaled picture takes half a point from there. */
function place(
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
