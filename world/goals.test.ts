import { describe, expect, it } from 'vitest';
import { type ActionGoal, type ActionName, countedActions } from '#data/ref/countedActions';
import { columnKind, fullRow, type Table, value2Key } from '#data/ref/table';
import { functionOpenRef, getAwayRef, itemRef, playerIdentityRefTask, playerLevelRef } from '#data/ref/tables/tables';
import { ACTIVITY_OF_FEATURE, RELATED_ACTIVITY } from '#features/activities/activity/activityOfFunction';
import {
  easyPassDailyTaskRef,
  easyPassLevelRewardRef,
  easyPassWeeklyTaskRef,
} from '#features/activities/easyPass/tables';
import { LimitTimeActivityTypeEnum } from '#features/activities/limitReward/LimitRewardRules';
import { dyLimitRewardActivityGiftRef, dyLimitRewardActivityTypeRef } from '#features/activities/limitReward/tables';
import { COUNTED_ACTIONS } from '#features/activities/limitReward/world/limitRewards';
import { buildingFurnitureSlotRef, industryLevelRef } from '#features/business/building/tables';
import { parseUnlockLevel } from '#features/business/industry/IndustryRules';
import { fiveGodsRef } from '#features/business/temple/tables';
import { rankSortRef } from '#features/contests/rank/tables';
import { rankStageRef } from '#features/contests/rankContest/tables';
import { buyerConditions } from '#features/goods/shop/ShopRules';
import { shopItemRef, shopRef } from '#features/goods/shop/tables';
import { guildConstructionRef, guildLevelRef } from '#features/guilds/guild/tables';
import { globalTalentLevelRef, globalTalentRef } from '#features/partners/globalTalent/tables';
import { petLevelRef, petSoulRef } from '#features/partners/pet/tables';
import { fettersSkillRef, talentStarMapRef } from '#features/partners/talent/tables';
import { talentTaskRef } from '#features/partners/talentRecruit/tables';
import { zodiacCountryRef, zodiacRef } from '#features/partners/zodiac/tables';
import { growFundTaskRef, growFundTypeRef } from '#features/payments/growFund/tables';
import { vipLevelRef } from '#features/payments/vip/tables';
import { stageRef } from '#features/story/mainline/tables';
import { buildingStarPlayDifficultyRef } from '#features/theatre/buildingStar/tables';
import { achievementTaskRef, activeRewardRef, dailyTaskRef } from '#features/town/task/tables';
import { GRADE_TASK_ACTIONS } from '#features/town/task/world/tasks';
import { dreamRef } from '#features/wardrobe/dream/tables';
import { starThresholds } from '#features/wardrobe/dress/DressRules';
import { clothingStageRef } from '#features/wardrobe/dress/tables';
import { OBSERVATORY_FEATURES } from '#framework/enums/activities';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdEnumActivityType } from '#protocol/net';
import { rowGoals } from '../tools/tables/check';
import { maxContestScore } from '../tools/tables/contests';
import { tableForFile as declarationOf, declaredTables } from '../tools/tables/pack';
import { activityFiles, rowsIn } from './kit/activity/files';
import { calendar } from './kit/calendar';
import { type Goods, resolveGoods } from './kit/goods';
import { powerOf, talentOf, talentsOf } from './kit/partners';
import { purchaseConditions } from './kit/purchaseConditions';
import { exhaustedActions, pastActionCounts } from './kit/recordAction';
import { loadRows } from './kit/tables';
import { finishAllContent } from './testing/finishAllContent';
import { setUpPlayer } from './testing/setUpPlayer';

const gameFeatures = loadRows(functionOpenRef);
const ways = loadRows(getAwayRef);
const levels = loadRows(playerLevelRef);

/**
 * Level that all players reach within their first two days. Goals may need game features that unlock up to this level.
 */
const EARLY_LEVEL = 12;

/** Game feature in which players meet an unlock condition, by the condition's type. Levels aren't listed. */
const FEATURE_OF_CONDITION: Readonly<Record<string, eOpenRefId>> = {
  pet: eOpenRefId.petLottery,
  recruit: eOpenRefId.talentRecruit,
};

function unlockLevelOf(fnId: number): number {
  const { type, target } = gameFeatures.get(fnId)?.openCondition || { type: 'targetLevel', target: 0 };
  if (type === 'targetLevel') return target;
  return type in FEATURE_OF_CONDITION ? unlockLevelOf(FEATURE_OF_CONDITION[type]!) : Number.POSITIVE_INFINITY;
}

/** Game features that show the goals of an activity. */
function featuresOfActivity(type: CmdEnumActivityType): number[] {
  if (type === CmdEnumActivityType.observatory) return [...OBSERVATORY_FEATURES];
  return Object.entries({ ...ACTIVITY_OF_FEATURE, ...RELATED_ACTIVITY }).flatMap(([fnId, kind]) =>
    kind === type ? +fnId : [],
  );
}

interface Cells {
  readonly targetLocation?: number | string;
  readonly fnId?: number;
  readonly count?: number;
  readonly targetValue?: number;
}

/** Row of a design table. It may set a goal for players, such as hiring 10 workers. */
interface Row {
  readonly name: string;
  readonly table: Table;
  readonly cells: Cells;
  /** Id of the game feature in which players see this table row. */
  readonly fnId: number;
  /** Number of days in which players can reach the goal. */
  readonly days: number;
}

/**
 * Game feature that shows the rows of a table, by table name. Rows of other tables are shown from the start. `days` is
 * the time limit for the goals in these rows.
 */
const SHOWN_IN: Readonly<Record<string, (cells: Cells) => readonly [fnId: number, days?: number]>> = {
  // A main task appears once the game feature that it leads to is unlocked.
  MainTaskRef: ({ targetLocation = 0 }) => [ways.get(targetLocation)?.jumpClass ?? 0],
  DailyTaskRef: ({ fnId = 0 }) => [fnId, 1],
  // Achievements are long-term goals: they may need game features that unlock at a high level.
  AchievementTaskRef: () => [eOpenRefId.spokesman],
  TalentTaskRef: () => [eOpenRefId.talentRecruitTask],
  InteractTargetRef: () => [eOpenRefId.interactTarget],
  ClothesTargetRef: () => [eOpenRefId.clothesTarget],
  BuildingStarTaskRef: () => [eOpenRefId.BuildingStar],
  InvestmentRef: () => [eOpenRefId.investor],
};

/** Number of days on which an activity can be played: the shortest period in the calendar. */
const daysOf = (name: string): number =>
  Math.min(...calendar.lines.flatMap(({ activity, runs }) => (activity === name ? runs : [])));

const declared = await declaredTables();
const rowsOf = (file: string, table: Table, rows: readonly object[], shown: (typeof SHOWN_IN)[string]): Row[] =>
  rows.map((cells) => {
    const [fnId, days = Number.POSITIVE_INFINITY] = shown(cells);
    return { name: `${file} ${value2Key(cells, table.key)}`, table, cells, fnId, days };
  });
const asks = ({ columns }: Table): boolean =>
  Object.values(columns).some((column) => ['goal', 'deed'].includes(columnKind(column)));
const rows: readonly Row[] = [
  ...[...declared.values()]
    .filter(asks)
    .flatMap((table) => rowsOf(table.name, table, loadRows(table), SHOWN_IN[table.name] ?? (() => [0]))),
  ...[...activityFiles].flatMap(([name, { tables, type }]) => {
    const [first = 0] = featuresOfActivity(CmdEnumActivityType[type]).sort(
      (a, b) => unlockLevelOf(a) - unlockLevelOf(b),
    );
    return Object.entries(tables).flatMap(([table, own]) =>
      rowsOf(`${table} of ${name},`, declarationOf(table, declared), own, () => [first, daysOf(name)]),
    );
  }),
];

interface Asked extends Pick<Row, 'name' | 'fnId' | 'days'> {
  readonly goal: ActionGoal;
  readonly way: number | string;
}

const asked: readonly Asked[] = [
  ...rows.flatMap(({ table, cells, ...row }) =>
    rowGoals(table, cells as never).map(([, goal]) => ({
      ...row,
      goal: { target: cells.count ?? cells.targetValue ?? 1, ...goal },
      way: cells.targetLocation ?? 0,
    })),
  ),
  ...loadRows(playerIdentityRefTask).map(({ id, sort, count: target, targetLocation: way }) => ({
    name: `PlayerIdentityRefTask ${id}`,
    fnId: eOpenRefId.industryLevel,
    days: Number.POSITIVE_INFINITY,
    goal: { type: GRADE_TASK_ACTIONS[sort - 1]!, target },
    way,
  })),
];

const namesOf = (some: readonly { readonly name: string }[]): string[] => some.map(({ name }) => name);
const isOpenFor = ({ fnId }: Pick<Row, 'fnId'>, place: number): boolean =>
  unlockLevelOf(place) <= Math.max(EARLY_LEVEL, unlockLevelOf(fnId));

it('links goals only to game features that are already unlocked', () => {
  const closed = rows.filter((row) => {
    const way = row.cells.targetLocation && ways.get(row.cells.targetLocation);
    return way && !(way.showJump && isOpenFor(row, way.jumpClass));
  });
  expect(namesOf(closed)).toEqual([]);
});

it('links a goal to a certain shop only if the goal requires that shop', () => {
  const isOneShop = (way: number): boolean => way > 10_100 && way < 10_110;
  const narrow = asked.filter(
    ({ goal, way }) => countedActions[goal.type] === 'BuildingRef' && !goal.condition && isOneShop(Number(way)),
  );
  expect(namesOf(narrow)).toEqual([]);
});

it('links goals to change outfits to the dressing room, not to the catalogue of clothes', () => {
  const DRESSING_ROOM = [4, 11_203];
  const lost = asked.filter(({ goal, way }) => goal.type === 'outfit' && !DRESSING_ROOM.includes(Number(way)));
  expect(namesOf(lost)).toEqual([]);
});

/** Game feature that players must unlock for an action. Actions that aren't listed are available from the start. */
const FEATURE_OF_ACTION: Readonly<Partial<Record<ActionName, eOpenRefId>>> = {
  factory: eOpenRefId.supper,
  raid: eOpenRefId.supper,
  fashionEntry: eOpenRefId.FashionCompetition,
  fashionLike: eOpenRefId.FashionCompetition,
  cityGift: eOpenRefId.globalTalent,
  cityGiftsBought: eOpenRefId.globalTalent,
  cityFriendLevel: eOpenRefId.globalTalent,
  soulmateNearer: eOpenRefId.globalTalent,
  zodiac: eOpenRefId.Zodiac,
  vehicle: eOpenRefId.vehicle,
  vehicleLevel: eOpenRefId.vehicle,
  arena: eOpenRefId.arena,
  worship: eOpenRefId.rank,
  stall: eOpenRefId.stall,
  listing: eOpenRefId.investor,
  hatch: eOpenRefId.petLottery,
  petLevel: eOpenRefId.petLottery,
  trade: eOpenRefId.SilkRoad,
  audition: eOpenRefId.BuildingStar,
  show: eOpenRefId.BuildingStar,
  troupeRest: eOpenRefId.BuildingStar,
  suitShow: eOpenRefId.fashionShow,
  wish: eOpenRefId.wishTree,
  plant: eOpenRefId.farm,
  harvest: eOpenRefId.farm,
  occupy: eOpenRefId.Invest,
  sendPacket: eOpenRefId.Redpacket,
  takePacket: eOpenRefId.Redpacket,
};

it('sets no goal whose action is still locked', () => {
  // Skip goals of guilds, the only ones with `daily`: members with a higher level can reach them.
  const early = asked.filter((row) => !row.goal.daily && !isOpenFor(row, FEATURE_OF_ACTION[row.goal.type] ?? 0));
  expect(namesOf(early)).toEqual([]);
});

/** Maximum number of times that an action can be done in a day. */
const MAX_PER_DAY: Readonly<Partial<Record<ActionName, number>>> = {
  login: 1,
  loginTotalDay: 1,
  pay: 1,
  worship: loadRows(rankSortRef).length,
  guildBuild: loadRows(guildConstructionRef).reduce((sum, { count }) => sum + count, 0),
};

it('sets no goal that needs more days than it allows', () => {
  const often = asked.filter(
    ({ days, goal: { daily, target, type } }) =>
      !daily && target > days * (MAX_PER_DAY[type] ?? Number.POSITIVE_INFINITY),
  );
  expect(namesOf(often)).toEqual([]);
});

it('sets only reachable goals in limited-time rewards and growth funds', () => {
  const { MAKEMAONEY, POWER } = LimitTimeActivityTypeEnum;
  const counted = [...Object.keys(COUNTED_ACTIONS).map(Number), POWER, MAKEMAONEY];
  const BY_LEVEL = 1;
  const vain = [...activityFiles].flatMap(([name, file]) => {
    const kinds = rowsIn(file, dyLimitRewardActivityTypeRef).filter(({ refId }) => !counted.includes(refId));
    const [kind] = rowsIn(file, dyLimitRewardActivityTypeRef);
    const [deed] = COUNTED_ACTIONS[kind?.refId ?? 0] ?? [];
    const most = daysOf(name) * ((deed && MAX_PER_DAY[deed]) ?? Number.POSITIVE_INFINITY);
    const gifts = rowsIn(file, dyLimitRewardActivityGiftRef).filter(({ target }) => target > most);
    const funds = rowsIn(file, growFundTypeRef).filter(({ type }) => type !== BY_LEVEL);
    const steps = rowsIn(file, growFundTaskRef).filter(({ count }) => !levels.get(count));
    return [...kinds, ...gifts, ...funds, ...steps].map((row) => `${name}: ${JSON.stringify(row)}`);
  });
  expect(vain).toEqual([]);
});

const sumOf = (goods: readonly Goods[], thing: number): number =>
  goods.reduce((sum, { count, id }) => sum + (id === thing ? count : 0), 0);

/** Tokens of outfit events that players mostly have to buy: tasks alone don't give enough for a whole outfit. */
const MOSTLY_SOLD_TOKENS = [207009, 207014];
/** Columns with a price or a payment condition. Rows in which one of them is filled give nothing for free. */
const PAID_COLUMNS = ['cost', 'price', 'realPrice', 'productId', 'vipExp', 'chargeVipExp', 'targetCharge'];

it('gives enough free tokens for the most expensive item of each activity', () => {
  const short = [...activityFiles].flatMap(([name, { tables, tokens = [] }]) => {
    const own = Object.values(tables).flat() as readonly Readonly<Record<string, string>>[];
    const given = own
      .filter((row) => !PAID_COLUMNS.some((column) => row[column]))
      .flatMap(({ baseReward = '', reward = baseReward }) => resolveGoods(`${reward}`));
    const asksTooMuch = ({ count, id }: Goods): boolean =>
      tokens.includes(id) && !MOSTLY_SOLD_TOKENS.includes(id) && sumOf(given, id) > 0 && count > sumOf(given, id);
    return own
      .filter(({ cost = '', needActive = cost }) => resolveGoods(`${needActive}`).some(asksTooMuch))
      .map((row) => [name, row]);
  });
  expect(short).toEqual([]);
});

it('names a shop in an item description only if the shop accepts the item', () => {
  const takers = (id: number) => loadRows(shopItemRef).filter(({ price }) => price.startsWith(`1_${id}_`));
  const shops = new Map(loadRows(shopRef).map(({ id, name }) => [id, name]));
  const lost = loadRows(itemRef).filter(({ refId, desc }) => {
    const place = /可在(.+?)(?:兑换|买|换)/.exec(desc)?.[1];
    return place && !takers(refId).some(({ shopId }) => shops.get(shopId) === place);
  });
  expect(lost.map(({ name, desc }) => `${name}: ${desc}`)).toEqual([]);
});

it('makes the last level of each season pass reachable with its tasks', () => {
  const total = (some: readonly number[]): number => some.reduce((sum, one) => sum + one, 0);
  const tooLong = [...activityFiles].filter(([name, file]) => {
    const days = daysOf(name);
    const daily = total(rowsIn(file, easyPassDailyTaskRef).map(({ reward }) => reward));
    const weekly = total(rowsIn(file, easyPassWeeklyTaskRef).map(({ reward }) => reward));
    const needed = total(rowsIn(file, easyPassLevelRewardRef).map(({ needExp }) => needExp));
    return needed > daily * days + weekly * Math.ceil(days / 7);
  });
  expect(tooLong.map(([name]) => name)).toEqual([]);
});

/** Highest score that a very active player can reach, as a multiple of the score of a bot that plays daily. */
const MAX_PACE_FACTOR = 3;

it('rewards only contest scores that players can reach in time', () => {
  const tooHigh = [...activityFiles].flatMap(([name, file]) => {
    const most = MAX_PACE_FACTOR * (file.score?.pace ?? 0) * daysOf(name);
    return rowsIn(file, rankStageRef).flatMap(({ desc, process }) => (process > most ? `${name}: ${desc}` : []));
  });
  expect(tooHigh).toEqual([]);
});

it('gives every enabled game feature a reachable unlock condition', () => {
  const closed = [...gameFeatures, ...loadRows(fiveGodsRef)].filter(({ openCondition }) => {
    const { type, target } = openCondition || {};
    return type === 'targetLevel' ? !levels.get(target) : type && type !== 'never' && !(type in FEATURE_OF_CONDITION);
  });
  expect(namesOf(closed)).toEqual([]);
});

it('lets a player with all clothes earn every star of each outfit contest', () => {
  const inActivities = rows.filter(({ cells }) => 'targetScoreRanges' in cells);
  const stages = [
    ...loadRows(clothingStageRef),
    ...inActivities.map(({ cells }) => fullRow(clothingStageRef, cells as object)),
  ];
  const tooHard = stages.filter((stage) => Math.max(...starThresholds(stage)) > maxContestScore(stage));
  const roles = loadRows(buildingStarPlayDifficultyRef).filter(
    ({ clothingStageRefId: id, minPassScore }) => minPassScore > maxContestScore(loadRows(clothingStageRef).get(id)!),
  );
  expect([...tooHard, ...roles].map(({ refId }) => refId)).toEqual([]);
});

describe('player who has finished everything', () => {
  const game = setUpPlayer();

  /** Actions that can be repeated without end. */
  const ENDLESS: readonly ActionName[] = ['earn', 'lineUp', 'seat'];

  it('has done limited actions, such as story levels, often enough for every goal', () => {
    finishAllContent(game.player);
    const members = Math.max(...loadRows(guildLevelRef).map(({ memberLimit }) => memberLimit));
    const more = asked.flatMap(({ name, goal: { condition = 0, daily, target, type } }) => {
      const done = ENDLESS.includes(type) ? undefined : pastActionCounts.get(type)?.(game.player, condition);
      const most = (done ?? Number.POSITIVE_INFINITY) * (daily ? members : 1);
      return target > most ? `${name}: ${target} times "${type}", of ${most}` : [];
    });
    expect(more).toEqual([]);
  });

  it("completes time-limited goals with past actions that can't be repeated", () => {
    finishAllContent(game.player);
    const again = asked.filter(
      ({ days, goal: { type } }) => days < Number.POSITIVE_INFINITY && pastActionCounts.has(type),
    );
    const vain = again.filter(
      ({ goal: { type } }) => !ENDLESS.includes(type) && !exhaustedActions.get(type)?.(game.player),
    );
    expect(namesOf(vain)).toEqual([]);
  });

  it('can unlock all furniture, pets, cities, story levels and other content', () => {
    const { player } = game;
    finishAllContent(player);
    const stars = Math.max(...talentsOf(player).map(({ star }) => star!));
    const shopLevels = loadRows(industryLevelRef).length;
    const constellations = (sign: number): number => loadRows(zodiacCountryRef).by('zodiacId', sign).length;
    const points = [dailyTaskRef, achievementTaskRef, talentTaskRef].flatMap((table) =>
      [...loadRows<typeof table.columns>(table)].flatMap(({ reward }) => resolveGoods(reward)),
    );
    const power = Math.max(...talentsOf(player).map(({ talentRefId }) => powerOf(player, talentRefId!)));
    const strangers = loadRows(globalTalentRef);
    const isKnown = ({ soulMateIntimacy }: (typeof strangers)[number]): boolean => soulMateIntimacy === 0;
    const closed = {
      zodiac: loadRows(zodiacRef).filter(({ refId, unlock }) => unlock > constellations(refId - 1)),
      bonds: loadRows(fettersSkillRef).filter(({ condition }) => !condition.every((id) => talentOf(player, id))),
      starMaps: loadRows(talentStarMapRef).filter(({ unlockStar }) => unlockStar > stars),
      furniture: loadRows(buildingFurnitureSlotRef).filter(({ condition }) => parseUnlockLevel(condition) > shopLevels),
      pets: loadRows(petSoulRef).filter(({ needLevel, refId }) => !loadRows(petLevelRef).get(refId, needLevel)),
      dreams: loadRows(dreamRef).filter(
        ({ suitIdNum, type }) => suitIdNum >= loadRows(dreamRef).by('type', type).length,
      ),
      boxes: loadRows(activeRewardRef).filter(({ needActive }) =>
        resolveGoods(needActive).some(({ count, id }) => sumOf(points, id) < count),
      ),
      errands: loadRows(stageRef).filter(({ powerRequire }) => powerRequire > power),
      // Each city needs a character that players can befriend without intimacy with the city's soulmate.
      cities: strangers.filter(({ cityRefId }) => !strangers.by('cityRefId', cityRefId).some(isKnown)),
      gifts: loadRows(globalTalentLevelRef).filter(({ strengthLimit }) => strengthLimit <= 0),
    };
    expect(Object.entries(closed).filter(([, list]) => list.length > 0)).toEqual([]);
  });

  it('has a high enough level, VIP level and rank to buy every shop item', () => {
    const best = {
      level: levels.length,
      vipLevel: loadRows(vipLevelRef).at(-1)!.refId,
      guildLevel: loadRows(guildLevelRef).length,
      arenaMaxRank: 1,
    };
    const never = loadRows(shopItemRef).filter(
      // Treat conditions in `purchaseConditions` as met: they need a rank or a stall area that any player can reach.
      ({ parameter, purchaseAuthority: kind }) =>
        !(buyerConditions[kind]?.(best, parameter) ?? kind in purchaseConditions),
    );
    expect(never.map(({ id }) => id)).toEqual([]);
  });
});
