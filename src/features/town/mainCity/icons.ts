import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { sortRows } from '#data/ref/rows';
import type { FunctionOpenRef } from '#data/ref/tables/CommonRefs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';

/** Icon in the main city for a game feature or, if `activityId` is set, for one of the feature's running activities. */
export interface IconEntry {
  readonly row: FunctionOpenRef;
  readonly activityId?: string;
}

/** Position of an icon in the main city. Icons whose position is 0 in the design table are never shown. */
export enum EIconPosition {
  right = 1,
  left = 2,
  leftColumn = 3,
  rightColumn = 4,
}

/** Functions that return the ids of a game feature's running activities, by feature id. Each activity gets an icon. */
export const iconActivities = new Map<number, () => readonly string[]>();

/** Functions that return a short text for the corner of a game feature's icon, by feature id. Called every second. */
export const iconTags = new Map<number, () => string>();

/** Groups the visible icons by position, sorted by `order`, then by feature id. */
export function iconsByPosition(
  rows: readonly FunctionOpenRef[],
  isShown: (row: FunctionOpenRef) => boolean,
  activities: (fnId: number) => readonly string[],
): Record<EIconPosition, IconEntry[]> {
  const places: Record<EIconPosition, IconEntry[]> = { 1: [], 2: [], 3: [], 4: [] };
  for (const row of sortRows(rows)) {
    const place = places[row.mainPosition as EIconPosition];
    if (row.type !== 1 || !place || !isShown(row)) continue;
    const running = activities(row.refId);
    if (running.length === 0) place.push({ row });
    else place.push(...running.map((activityId) => ({ row, activityId })));
  }
  for (const place of Object.values(places)) place.sort((a, b) => a.row.order - b.row.order);
  return places;
}

const CONSUME: readonly number[] = [
  eOpenRefId.limitTimeConsume1,
  eOpenRefId.limitTimeConsume2,
  eOpenRefId.limitTimeConsume3,
  eOpenRefId.limitTimeConsume4,
];

/** Path of the badge on an icon in the main city. */
export function getIconRPPath(fnId: number): string {
  return CONSUME.includes(fnId) ? RPPathMgr.fnId2(eOpenRefId.limitTimeConsume, fnId) : RPPathMgr.prePath(fnId);
}

/** Width and height of a grid of square cells. */
export function gridSize(count: number, columns: number, cell: number, gapX: number, gapY: number): [number, number] {
  const across = Math.min(count, columns);
  const down = Math.ceil(count / columns);
  return [cell * across + gapX * Math.max(0, across - 1), cell * down + gapY * Math.max(0, down - 1)];
}
