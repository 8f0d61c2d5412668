import { expect, it } from 'vitest';
import { deeds, type Goal } from '#data/ref/deeds';
import { functionOpenRef, getAwayRef } from '#data/ref/tables/tables';
import { GOES_WITH, KIND_OF_FUNCTION } from '#features/activities/activity/activityOfFunction';
import { interactTargetRef } from '#features/activities/interactTarget/tables';
import { buildingStarTaskRef } from '#features/theatre/buildingStar/tables';
import { achievementTaskRef, dailyTaskRef, mainTaskRef } from '#features/town/task/tables';
import { clothesTargetRef } from '#features/wardrobe/dress/tables';
import { OBSERVATORIES } from '#framework/enums/activities';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdEnumActivityType } from '#protocol/net';
import { files } from './kit/activity/files';
import { tableOf } from './kit/tables';

const functions = tableOf(functionOpenRef);
const ways = tableOf(getAwayRef);

/** Everybody gets there on her first two days: what opens until then may be asked for from the beginning. */
const SOON = 12;

const opensAt = (fnId: number): number => functions.get(fnId)?.openCondition?.target ?? 0;

/** The functions in which the goals of an activity are shown. */
function functionsOf(type: CmdEnumActivityType): number[] {
  if (type === CmdEnumActivityType.observatory) return [...OBSERVATORIES];
  return Object.entries({ ...KIND_OF_FUNCTION, ...GOES_WITH }).flatMap(([fnId, kind]) => (kind === type ? +fnId : []));
}

interface Row {
  readonly targetLocation?: number | string;
  readonly finishCondition?: Goal | null;
}

/** The rows of each table that lead somewhere, and the function in which they are shown. */
const LISTS: readonly (readonly [name: string, rows: readonly Row[], fnId: number])[] = [
  ...tableOf(dailyTaskRef).map((row) => [`the daily task ${row.id}`, [row], row.fnId] as const),
  ['InteractTargetRef', tableOf(interactTargetRef), eOpenRefId.interactTarget],
  ['ClothesTargetRef', tableOf(clothesTargetRef), eOpenRefId.clothesTarget],
  ['BuildingStarTaskRef', tableOf(buildingStarTaskRef), eOpenRefId.BuildingStar],
  ...[...files].flatMap(([name, { tables, type }]) => {
    const [first = 0] = functionsOf(CmdEnumActivityType[type]).sort((a, b) => opensAt(a) - opensAt(b));
    return Object.entries(tables).map(([table, rows]) => [`${table} of ${name}`, rows, first] as const);
  }),
];
const leading = LISTS.filter(([, rows]) => rows.some(({ targetLocation }) => targetLocation));

it.each(leading)('sends nobody from %s to a place that is still closed', (_, rows, fnId) => {
  const closed = rows.filter(({ targetLocation }) => {
    const way = targetLocation && ways.get(targetLocation);
    return way && !(way.showJump && opensAt(way.jumpClass) <= Math.max(SOON, opensAt(fnId)));
  });
  expect(closed).toEqual([]);
});

it('sends nobody to one of her shops for what she can do in each: that one may be full', () => {
  const rows = [
    ...tableOf(mainTaskRef),
    ...tableOf(achievementTaskRef),
    ...LISTS.flatMap((list): readonly Row[] => list[1]),
  ];
  const isOneShop = (way: number): boolean => way > 10_100 && way < 10_110;
  const narrow = rows.filter(
    ({ finishCondition: goal, targetLocation }) =>
      goal && deeds[goal.type] === 'BuildingRef' && !goal.condition && isOneShop(Number(targetLocation)),
  );
  expect(narrow).toEqual([]);
});
