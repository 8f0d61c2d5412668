import { readFile } from 'node:fs/promises';
import { pictureOf } from '#assets/art/catalogue';
import type { NodeDescription } from '#engine/scene/description';
import { PathUtil } from '#framework/util/PathUtil';
import { asJson, type Files } from '../resources/files';
import { expandScene, readScenes } from '../ui/scenes';
import { barrierMap, type Furniture, type Spot } from './barrier';

interface BuildingRow {
  readonly refId: number;
  readonly map?: string;
}

/** Where customers come from, do something, pay and leave: "x,y" each. */
interface CustomerRow {
  readonly buildingRefId: number;
  readonly point?: string;
  readonly eventPoint?: string;
  readonly payment?: string;
  readonly point2?: string;
}

/** The first customers after a shop was opened come in here. */
const ENTRANCE: Spot = { x: 2136, y: 244 };
/** Furniture is named by its slot and the number of the picture; a cat and a table with flowers stand in every shop. */
const FURNITURE = /^(\d{5}_\d+|luckyCat|flowerBox)$/;

const rows = <T>(name: string): Promise<T[]> =>
  readFile(`assets/tables/${name}.json`, 'utf8').then(JSON.parse, () => [] as T[]);

/** The floor of every shop. */
export async function mapFiles(): Promise<Files> {
  const files: Files = new Map();
  for (const { refId, map } of await rows<BuildingRow>('BuildingRef')) {
    if (map) files.set(PathUtil.getMapPath(map), async () => asJson(await floorOf(refId, map)));
  }
  return files;
}

async function floorOf(building: number, map: string): Promise<ReturnType<typeof barrierMap>> {
  const customers = await rows<CustomerRow>('BuildingCustomerEventRef');
  const places = customers
    .filter((row) => row.buildingRefId === building)
    .flatMap(({ point, eventPoint, payment, point2 }) => [point, eventPoint, payment, point2].flatMap(spotOf));
  const scene = expandScene(await readScenes(), `industry/scene/IndustryScene${building}`);
  return barrierMap(map, [ENTRANCE, ...places], scene ? furnitureIn(scene) : []);
}

function spotOf(text: string | undefined): Spot[] {
  const [x, y] = (text ?? '').split(',').map(Number);
  return x && y ? [{ x, y }] : [];
}

function furnitureIn({ props = {}, children = [] }: NodeDescription, left = 0, top = 0): Furniture[] {
  const value = (name: string): number => Number(props[name] ?? 0);
  const [x, y] = [left + value('x'), top + value('y')];
  if (FURNITURE.test(String(props.name ?? props.var ?? ''))) {
    const picture = typeof props.skin === 'string' ? pictureOf(props.skin) : { width: 0, height: 0 };
    return [{ x, y, width: value('width') || picture.width, height: value('height') || picture.height }];
  }
  return children.flatMap((child) => furnitureIn(child, x, y));
}
