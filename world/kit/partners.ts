import { playerLevelRef } from '#data/ref/tables/tables';
import { shopUnlockLevel } from '#features/business/building/BuildingRules';
import { type AttributeTriple, mergeTriples } from '#features/partners/fight/AttributeRules';
import * as skills from '#features/partners/talent/SkillRules';
import * as strength from '#features/partners/talent/StrengthRules';
import { type Talent, vipLineUpPositions } from '#features/partners/talent/TalentRules';
import * as tables from '#features/partners/talent/tables';
import { vipLevelRef } from '#features/payments/vip/tables';
import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eAttributeType } from '#framework/enums/talents';
import { CmdCode } from '#protocol/codes';
import { CmdItemType } from '#protocol/net';
import type { Player } from '../Player';
import { definePlayerState } from './defineState';
import { items, ownedCount, resolveGoods, rewardHandlers, tryDeduct } from './goods';
import { recordAction } from './recordAction';
import { loadRows } from './tables';

const TRAINING = 7;
const FIRST_AUREOLE_LEVEL = 60;

const partnerRows = loadRows(tables.talentRef);
const aureoles = loadRows(tables.talentAureoleRef);
const playerLevels = loadRows(playerLevelRef);
const vipLevels = loadRows(vipLevelRef);

/** Items that players use to train their partners. */
export const trainingItems = items.filter(({ effectType }) => effectType === TRAINING);

interface PartnerState {
  readonly talents: Talent[];
  /**
   * Partners at work, by shop id: each list contains the partner's id for every seat of the shop, or 0 for an empty
   * seat.
   */
  readonly seats: Record<number, number[]>;
}

const memory = definePlayerState<PartnerState>(
  'partners',
  () => ({ talents: [], seats: {} }),
  ({ record: { level }, isNeighbour }) => {
    const talents = partnersOfBot(level);
    return isNeighbour ? seatBotPartners(talents, level) : { talents };
  },
);

/** All partners of a player or bot: characters who work and fight for the player. */
export const talentsOf = (player: Player): readonly Talent[] => memory(player).talents;
/** The player's partner with this id, or undefined if the player doesn't have the partner. */
export const talentOf = (player: Player, id: number): Talent | undefined =>
  talentsOf(player).find(({ talentRefId }) => talentRefId === id);

/** Creates a partner with the initial levels and skills. Also used to reset a partner. */
export const createPartner = (id: number): Talent => ({
  talentRefId: id,
  level: 1,
  star: 0,
  starRefId: 0,
  qualification: partnerRows.get(id)!.qualification,
  onBattle: false,
  buildingRefId: 0,
  proficiencyLevel: 0,
  order: 0,
  trainingInfo: [],
  skillInfos: [1, 2, 3, 4, 5, 6]
    .filter((type) => skills.skillIdOf(id, type))
    .map((skillType) => ({ skillType, level: 1 })),
  aureole: [],
  bookLevel: -1,
});

/**
 * Creates the partners of a bot: one for every two levels of the bot, each as strong as those of an active player on
 * the same level.
 */
function partnersOfBot(level: number): Talent[] {
  const places = playerLevels.get(level)?.maxTalentNum ?? 0;
  const friends = partnerRows.filter(({ available }) => available);
  return friends.slice(0, Math.floor(level / 2)).map((row, i) => {
    const star = Math.floor(level / 6);
    const talent = {
      ...createPartner(row.talentId),
      level: 8 * level,
      star,
      starRefId: 5 * star,
      onBattle: i < places,
    };
    unlockAureoles(talent);
    return talent;
  });
}

/** Assigns one partner to each of a bot's shops. */
function seatBotPartners(talents: readonly Talent[], level: number): Partial<PartnerState> {
  const seats: Record<number, number[]> = {};
  for (const [i, talent] of talents.entries()) {
    const shop = i + 1;
    if (shopUnlockLevel(shop) >= level) break;
    talent.buildingRefId = shop;
    seats[shop] = [talent.talentRefId!, ...Array(SEATS_PER_SHOP - 1).fill(0)];
  }
  return { talents: [...talents], seats };
}

/** Unlocks a partner's next aureole (a set of attribute bonuses) if the previous one has its highest level. */
export function unlockAureoles(talent: Talent): void {
  const { order } = partnerRows.get(talent.talentRefId!)!;
  const rows = aureoles.filter((row) => row.order === order);
  const own = (talent.aureole ??= []);
  const last = own.at(-1);
  const isFull = !last || !rows.some(({ refId, level }) => refId === last.refId && level === last.level! + 1);
  const next = (last?.refId ?? 0) + 1;
  if (talent.level! >= FIRST_AUREOLE_LEVEL && isFull && rows.some(({ refId }) => refId === next)) {
    own.push({ refId: next, level: 1 });
  }
}

/**
 * Delays the broadcast about a new partner until the current request is answered: the client shows the response first,
 * which explains where the partner comes from.
 */
const afterResponse = (tell: () => void): void => void setImmediate(tell);

/** Gives the player a new partner. Returns false if the player already has the partner or the id is unknown. */
export function addPartner(player: Player, id: number, announce = afterResponse): boolean {
  if (!partnerRows.get(id) || talentOf(player, id)) return false;
  const newTalent = createPartner(id);
  // New players aren't told to fill their line-up, so add the partner if the line-up is unlocked and not full.
  newTalent.onBattle =
    isFeatureOpen(player, eOpenRefId.talentFormation) && lineUpOf(player).length < maxLineUpSize(player);
  memory(player).talents.push(newTalent);
  recalculatePower(player);
  announce(() => player.tell(CmdCode.TalentActiveBc, { newTalent }));
  recordAction(player, 'partner', 1, id);
  recordAction(player, 'talentLevel', 1, id);
  if (newTalent.onBattle) recordAction(player, 'lineUp', 1, id);
  return true;
}

/** Reward items that bring a partner. If the player already has the partner, the reward is replaced by tokens. */
rewardHandlers.set(CmdItemType.talentReward, (player, { id, count }) => {
  const extra = count - (addPartner(player, id) ? 1 : 0);
  return extra > 0 ? resolveGoods(partnerRows.get(id)?.activeCost ?? '', extra) : [];
});

/** Exchanges tokens for new partners if the player has enough. `token` limits this to one token's item id. */
export function redeemPartnerTokens(player: Player, token?: number): void {
  for (const { talentId, activeCost } of partnerRows) {
    const [cost] = resolveGoods(activeCost);
    if (!cost || (token && cost.id !== token) || talentOf(player, talentId)) continue;
    if (ownedCount(player, cost.id) >= cost.count && tryDeduct(player, [cost])) addPartner(player, talentId);
  }
}

interface Strength {
  readonly power: number;
  readonly attributes: ReadonlyMap<number, number>;
}

/** Functions that return attribute bonuses for all partners. Call `recalculatePower` when the bonuses change. */
export const commonBonusProviders: ((player: Player) => readonly AttributeTriple[])[] = [];
/** Functions that return attribute bonuses for one partner. Call `recalculatePower` when the bonuses change. */
export const partnerBonusProviders: ((player: Player, talent: Talent) => readonly AttributeTriple[])[] = [];

const strengthCache = new WeakMap<Player, ReadonlyMap<number, Strength>>();

function strengthsOf(player: Player): ReadonlyMap<number, Strength> {
  const known = strengthCache.get(player);
  if (known) return known;
  const everybody = talentsOf(player);
  const forAll = mergeTriples(commonBonusProviders.flatMap((strengthen) => strengthen(player)));
  const strengths = new Map(
    everybody.map((talent) => {
      const added = partnerBonusProviders.flatMap((strengthen) => strengthen(player, talent));
      const attributes = strength.partnerAttributes(talent, [
        ...strength.partnerFeatureBonuses(talent, everybody),
        ...forAll,
        ...added,
      ]);
      return [talent.talentRefId!, { attributes, power: strength.power(talent, attributes) }];
    }),
  );
  strengthCache.set(player, strengths);
  return strengths;
}

/** Recalculates the power and attributes of all partners after a change, and sends them to the client. */
export function recalculatePower(player: Player): void {
  strengthCache.delete(player);
  if (!player.isOnline) return;
  player.tell(CmdCode.TalentPowerBc, {
    power: powerOf(player),
    talentPowers: [...strengthsOf(player)].map(([talentRefId, { power, attributes }]) => ({
      talentRefId,
      power,
      attr: [...attributes].map(([attr, value]) => ({ attr, value })),
    })),
  });
  records(player).power = highestPower(player);
  // Contests compare the power, and notify the player of newly reached rewards.
  recordAction(player, 'power', 0);
}

/** Power of the partner with the id `talent`, or of the whole line-up if no id is given. */
export function powerOf(player: Player, talent?: number): number {
  const strengths = strengthsOf(player);
  if (talent) return strengths.get(talent)?.power ?? 0;
  return lineUpOf(player).reduce((sum, { talentRefId }) => sum + (strengths.get(talentRefId!)?.power ?? 0), 0);
}

/** Power of all partners, including those outside the line-up. */
export const powerOfAllPartners = (player: Player): number =>
  [...strengthsOf(player).values()].reduce((sum, { power }) => sum + power, 0);

const records = definePlayerState('highestPower', () => ({ power: 0 }));

/**
 * Highest power that all partners ever had together. Contests compare its growth. Otherwise players could reset their
 * partners just before a contest, and win by restoring them.
 */
export const highestPower = (player: Player): number => Math.max(records(player).power, powerOfAllPartners(player));

/** Maximum number of partners in the player's line-up, which depends on the player's level and VIP level. */
export function maxLineUpSize({ record }: Player): number {
  const own = playerLevels.get(record.level)?.maxTalentNum ?? 0;
  const most = Math.max(...playerLevels.map(({ maxTalentNum }) => maxTalentNum));
  return own + vipLineUpPositions(own, most, record.vipLevel, vipLevels)[0];
}

/** Partners who fight for a player or bot. */
export const lineUpOf = (player: Player): Talent[] => talentsOf(player).filter(({ onBattle }) => onBattle);

/** Attributes of a partner with all bonuses, by type; empty if the player doesn't have the partner. */
export const partnerAttributesOf = (player: Player, talent: number): ReadonlyMap<number, number> =>
  strengthsOf(player).get(talent)?.attributes ?? new Map();

export const partnerAttributeOf = (player: Player, talent: number, type: eAttributeType): number =>
  partnerAttributesOf(player, talent).get(type) ?? 0;

/** Number of partners who can work in a shop. */
export const SEATS_PER_SHOP = 4;

/** Ids of the partners who work in a shop, by seat. 0 means that the seat is empty. */
export const seatsOf = (player: Player, shop: number): number[] =>
  (memory(player).seats[shop] ??= Array(SEATS_PER_SHOP).fill(0));

/** Moves a partner to seat number `place` of a shop. With -1, the partner only leaves the previous seat. */
export function assignSeat(player: Player, talent: number, shop = 0, place = -1): void {
  for (const places of Object.values(memory(player).seats)) {
    const at = places.indexOf(talent);
    if (at >= 0) places[at] = 0;
  }
  if (place >= 0) seatsOf(player, shop)[place] = talent;
  for (const one of talentsOf(player)) {
    const at = Object.entries(memory(player).seats).find(([, places]) => places.includes(one.talentRefId!));
    one.buildingRefId = Number(at?.[0] ?? 0);
  }
}

/** Shop bonuses from the partners who work there: `ratio` in ten-thousandths, `partners` in gold per minute. */
export function shopPartnerBonus(player: Player, shop: number): { readonly ratio: number; readonly partners: number } {
  const there = talentsOf(player).filter(({ buildingRefId }) => buildingRefId === shop);
  return {
    ratio: there.reduce((sum, talent) => sum + skills.shopSkillBonus(talent, shop), 0),
    partners: there.reduce(
      (sum, { talentRefId }) => sum + partnerAttributeOf(player, talentRefId!, eAttributeType.operate),
      0,
    ),
  };
}
