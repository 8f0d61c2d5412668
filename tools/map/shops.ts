import { rowsOf } from '#assets/rowFiles';
import type { Ground, Spot } from './ground';
import { findObstacles } from './obstacles';

interface BuildingRow {
  readonly refId: number;
  readonly map?: string;
}

/**
 * Route of a customer through a shop: positions such as "2136,244" where the customer enters (`point`), does something
 * (`eventPoint`), pays (`payment`) and leaves (`point2`).
 */
interface CustomerRow {
  readonly buildingRefId: number;
  readonly point?: string;
  readonly eventPoint?: string;
  readonly payment?: string;
  readonly point2?: string;
}

/** Floor of every shop: the room, the street behind it, and a door between them that is one cell wide. */
export const shopFloor = {
  orientation: 'isometric',
  columns: 54,
  rows: 54,
  tile: { width: 64, height: 32 },
  floor: [
    { column: 0, row: 0, columns: 54, rows: 12 },
    { column: 14, row: 12, columns: 1, rows: 1 },
    { column: 5, row: 13, columns: 43, rows: 40 },
  ],
  low: 80,
} as const satisfies Partial<Ground>;

/** Position where the first customers appear. Later customers appear at the `point` of their `CustomerRow`. */
const ENTRANCE: Spot = { x: 2136, y: 244 };
/**
 * Names of the furniture nodes in a shop's scene. Most consist of the numbers of a slot and of a picture. Every shop
 * also has a cat and a table with flowers.
 */
const FURNITURE = /^(\d{5}_\d+|luckyCat|flowerBox)$/;

/** Lists the map name of every shop, with a function that creates the shop's ground. */
export async function shopGrounds(): Promise<(readonly [map: string, () => Promise<Ground>])[]> {
  return rowsOf<BuildingRow>('BuildingRef').flatMap(({ refId, map }) =>
    map ? [[map, () => groundOf(refId)] as const] : [],
  );
}

async function groundOf(building: number): Promise<Ground> {
  const places = rowsOf<CustomerRow>('BuildingCustomerEventRef')
    .filter((row) => row.buildingRefId === building)
    .flatMap(({ point, eventPoint, payment, point2 }) => [point, eventPoint, payment, point2].flatMap(spotOf));
  const obstacles = findObstacles(`industry/scene/IndustryScene${building}`, FURNITURE);
  return { ...shopFloor, places: [ENTRANCE, ...places], obstacles };
}

function spotOf(text: string | undefined): Spot[] {
  const [x, y] = (text ?? '').split(',').map(Number);
  return x && y ? [{ x, y }] : [];
}
