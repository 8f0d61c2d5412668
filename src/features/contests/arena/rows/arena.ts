import { item, items } from '#tools/tables/cells';
import { writeRows } from '#tools/tables/rowFile';

/** Writes the arena's design tables for `PLACES` ranks. Run: `npx tsx src/features/contests/arena/rows/arena.ts`. */

const PLACES = 300;
const [DIAMONDS, COIN, INCOME_CARD, BROCADE, BOX] = [100002, 100027, 200012, 200068, 211302];
/** Coins per hour at the last rank. The income rises by one coin for every `STEP` ranks above the last one. */
const LEAST = 10;
const STEP = 6;

/** Ranges of arena ranks (galleries), best first: name, last rank, and one-time reward for reaching the gallery. */
const GALLERIES = [
  ['状元台', 3, items([DIAMONDS, 120], [BOX, 3])],
  ['金声楼', 10, items([DIAMONDS, 80], [BOX, 2])],
  ['玉振楼', 25, items([DIAMONDS, 60], [BOX, 2])],
  ['锦心阁', 50, items([DIAMONDS, 50], [BOX, 1])],
  ['绣口阁', 90, items([DIAMONDS, 40], [BROCADE, 5])],
  ['妙语廊', 140, items([DIAMONDS, 30], [BROCADE, 3])],
  ['清谈廊', 210, items([DIAMONDS, 20], [COIN, 200])],
  ['茶话厅', PLACES, ''],
] as const;

writeRows(
  'ArenaRankRef',
  Array.from({ length: PLACES }, (_, i) => ({
    rank: i + 1,
    minRwd: item(COIN, LEAST + Math.floor((PLACES - i - 1) / STEP)),
  })),
);

writeRows(
  'ArenaPartitionRef',
  GALLERIES.map(([buildingName, rankLowLimit, reward], i) => ({
    refId: i + 1,
    rankUpperLimit: (GALLERIES[i - 1]?.[1] ?? 0) + 1,
    rankLowLimit,
    buildingName,
    ...(reward && { reward }),
  })),
);

/** Weekly rewards: range of ranks, and the numbers of three items: arena coins, income cards and brocades. */
const WEEKS = [
  ['1_1', 1500, 5, 5],
  ['2_2', 1200, 4, 4],
  ['3_3', 1000, 4, 4],
  ['4_25', 800, 3, 3],
  ['26_140', 500, 2, 2],
  [`141_${PLACES}`, 300, 1, 1],
] as const;
/** Server ages in days at which the weekly rewards change. From day 30 on, they contain 50% more coins. */
const AGES = [1, 30];

writeRows(
  'ArenaRankRewardRef',
  WEEKS.flatMap(([rank, coins, cards, cloth], i) =>
    AGES.map((serverOpenDays, age) => {
      const more = 1 + age / 2;
      const places = [...new Set(rank.split('_'))].join('-');
      return {
        refId: i + 1,
        serverOpenDays,
        sort: i + 1,
        rank,
        desc: `第${places}名`,
        reward: items([COIN, coins * more], [INCOME_CARD, cards + age], [BROCADE, cloth + age]),
      };
    }),
  ),
);
