/*
 * Answers the farm requests in the simulated world and keeps each player's plots. Handlers first
 * check that the request is allowed, then take the cost, and only then store the changed plot, so
 * a refusal leaves the farm as it was. Plots are replaced by new objects through `storePlot`,
 * which also returns them for the answer. Bots' farms are calculated on request. The first seeds
 * come from world events, not from a request.
 */
import { isFeatureOpen, requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { HOUR, SECOND } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, grant, mergeGoods, resolveGoods } from '#world/kit/goods';
import { requirePlayer } from '#world/kit/people';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { canUnlockPlot, type FarmLandVO, findNextPlot, isGrowing, isRipe } from '../FarmRules';
import { farmFoodRef, farmSeedRef, farmUnlockRef } from '../tables';

const plots = loadRows(farmUnlockRef);
const seeds = loadRows(farmSeedRef);
const foods = loadRows(farmFoodRef);

/** Seeds that the player gets once, when the farm is unlocked. */
const FIRST_SEEDS = [{ id: 212502, count: 6 }];
/** How long bots leave a ripe plant on its plot. */
const BOT_HARVEST_DELAY = HOUR;

/**
 * Seed id 0 marks a plot as unlocked but empty, while a locked plot has no entry in `lands`.
 */
const emptyPlot = (index: number): FarmLandVO => ({ index, seedRefId: 0, harvestTime: 0 });

interface Farm {
  /** Whether the player has received the first seeds. */
  isBegun: boolean;
  /** Unlocked plots by plot number. */
  readonly lands: Record<number, FarmLandVO>;
}

/**
 * A new farm starts with the plots that have no cost; all others are added by `FarmUnlockIndex`.
 */
const farms = definePlayerState<Farm>('farm', () => ({
  isBegun: false,
  lands: Object.fromEntries(plots.filter(({ cost }) => !cost).map(({ refId }) => [refId, emptyPlot(refId)])),
}));

/** Plots of a bot. They aren't stored but calculated from the time: each plot grows the same seed again and again. */
function botPlots({ id, record, world }: Player): FarmLandVO[] {
  const now = world.clock.now();
  return plots
    .filter((row) => canUnlockPlot(row, record))
    .map(({ refId: index }) => {
      // Neighbouring plots get successive seeds: with 4 seeds, bot 10 grows the one at position 3
      // on plot 1 and the one at position 0 on plot 2.
      const { refId: seedRefId, time } = seeds[(id + index) % seeds.length]!;
      const growth = time * SECOND;
      // Time since the current cycle began, shifted for each bot and plot. With one hour of growth
      // the cycle lasts two hours: at 30 minutes the harvest is 30 minutes ahead, at 90 minutes it
      // is 30 minutes past and the plant is ripe. `now` and `since` rise together, so the harvest
      // time stays fixed within a cycle.
      const since = (now + id * index * SECOND) % (growth + BOT_HARVEST_DELAY);
      return { index, seedRefId, harvestTime: now - since + growth };
    });
}

/**
 * Refuses the request if the farm isn't open yet. `FarmInfo` reads `farms` directly and so works
 * without this check.
 */
function requireFarm(player: Player): Farm {
  requireFeatureOpen(player, eOpenRefId.farm);
  return farms(player);
}

function requirePlot(player: Player, index: number): FarmLandVO {
  const land = requireFarm(player).lands[index];
  if (!land) throw new Refusal('这块田还没有开垦');
  return land;
}

function storePlot(player: Player, land: FarmLandVO): FarmLandVO {
  farms(player).lands[land.index] = land;
  return land;
}

/** Grants the first seeds if the farm is unlocked and the player hasn't received them yet. */
function grantFirstSeeds(player: Player): void {
  const farm = farms(player);
  if (farm.isBegun || !isFeatureOpen(player, eOpenRefId.farm)) return;
  // Set before the grant, so that a call arriving during the grant would already stop at the check
  // above.
  farm.isBegun = true;
  grant(player, FIRST_SEEDS);
}

export const requestHandlers: Handlers = {
  [CmdCode.FarmInfo]: (player, { playerId }) => {
    // Without a player id, the player's own farm is returned.
    const farmer = requirePlayer(player.world, playerId || player.id);
    return {
      playerId: farmer.id,
      farmland: farmer.isNeighbour ? botPlots(farmer) : Object.values(farms(farmer).lands),
    };
  },
  [CmdCode.FarmPlantTree]: (player, { index, seedRefId }) => {
    const seed = seeds.get(seedRefId);
    // `requirePlot` runs first, so a closed farm or a locked plot is refused before the seed is
    // considered.
    if (requirePlot(player, index).seedRefId || !seed) throw new Refusal('这块田现在不能播种');
    deduct(player, [{ id: seedRefId, count: 1 }]);
    recordAction(player, 'plant', 1, seedRefId);
    const harvestTime = player.world.clock.now() + seed.time * SECOND;
    return { farmland: storePlot(player, { index, seedRefId, harvestTime }) };
  },
  [CmdCode.FarmUseFood]: (player, { index, foodRefId }) => {
    const [food, land, now] = [foods.get(foodRefId), requirePlot(player, index), player.world.clock.now()];
    if (!food || !isGrowing(land, now)) throw new Refusal('这块田现在不用施肥');
    deduct(player, [{ id: foodRefId, count: 1 }]);
    // Never earlier than now: with 5 minutes left, a fertilizer worth 10 minutes makes the plant
    // ripe at once and the rest is lost.
    const harvestTime = Math.max(now, land.harvestTime - food.seconds * SECOND);
    return { farmland: storePlot(player, { ...land, harvestTime }) };
  },
  [CmdCode.FarmHarvest]: (player, { quick, index }) => {
    if (quick && !isFeatureOpen(player, eOpenRefId.FarmAuto)) throw new Refusal('还不能全部收成');
    const lands = quick ? Object.values(requireFarm(player).lands) : [requirePlot(player, index)];
    // Harvesting everything passes over unripe plots silently and is refused only if none is ripe.
    // For a single plot the same check refuses an unripe or empty one.
    const ripe = lands.filter((land) => isRipe(land, player.world.clock.now()));
    if (ripe.length === 0) throw new Refusal('还没有熟，再等等');
    // `ripe` still holds the old plot objects, because the next step stores new empty ones instead
    // of changing them.
    const won = ripe.flatMap(({ seedRefId }) => resolveGoods(seeds.get(seedRefId)?.reward ?? ''));
    const farmland = ripe.map((land) => storePlot(player, emptyPlot(land.index)));
    const reward = grant(player, mergeGoods(won));
    // Counts plants, so a quick harvest of three plots adds 3.
    recordAction(player, 'harvest', ripe.length);
    return { farmland, reward };
  },
  [CmdCode.FarmUnlockIndex]: (player, { index }) => {
    const { lands } = requireFarm(player);
    // Only the plot found here is accepted, which enforces the order. If none can be unlocked,
    // `next` is undefined and the check below refuses any number.
    const next = findNextPlot(plots, player.record, (plot) => plot in lands);
    if (next?.refId !== index) throw new Refusal('还不能开垦这块田');
    deduct(player, resolveGoods(next.cost));
    return { farmland: storePlot(player, emptyPlot(index)) };
  },
};

export function start(world: World): void {
  // Listens to both events, since the farm may already be open on entering or may open at a later
  // level. `isBegun` keeps the grant from happening twice.
  world.events.on('entered', grantFirstSeeds).on('rose', grantFirstSeeds);
}
