/*
 * Adds, lists and completes the events that a caravan meets. Open events are kept in the caravan's
 * `today` values, so they disappear when `caravanOf` resets these on a new day. `rollRoadEvent`
 * stores an event, `roadEventVOs` describes the open ones for the client, and `resolveRoadEvent`
 * passes an event to the handler for its kind and then removes it.
 */
import { partnerSuccessChance } from '#features/business/building/world/matters';
import type { MessageBody } from '#protocol/message';
import type { CmdSilkRoadDealEventRspMsg, CmdSilkRoadEvent } from '#protocol/net';
import { Refusal } from '#world/handlers';
import { draw } from '#world/kit/chance';
import { constantText } from '#world/kit/constants';
import { deduct, grant, itemVO, resolveGoods } from '#world/kit/goods';
import { talentOf } from '#world/kit/partners';
import type { Player } from '#world/Player';
import { SilkRoadRefMgr } from '../../SilkRoadRefMgr';
import { eventRewardRow, isBetWon } from '../../TradeRules';
import { caravanOf, type RoadEvent, requireCaravan } from './caravan';

const refs = SilkRoadRefMgr.it;
const STAKE = constantText('SILK_ROAD_RANDOM_LUCK_EVENT_COST');

/** Kinds of caravan events. The values are ids in `SilkRoadRandomTypeRef`. */
enum eKind {
  choice = 1,
  errand = 2,
  shop = 3,
  dice = 4,
}
const FACES = 6;
const ARRIVALS_PER_EVENT = 2;

/**
 * Uses the level that was stored with the event, so a level gained later doesn't change the
 * reward.
 */
const rewardOf = ({ eventRefId, playerLevel }: RoadEvent) =>
  eventRewardRow(refs.getRewardRefs(), eventRefId, playerLevel)!;

export const roadEventVOs = (player: Player): MessageBody<CmdSilkRoadEvent>[] =>
  caravanOf(player).today.events.map((event) => ({
    ...event,
    shopReward: kindOf(event) === eKind.shop ? resolveGoods(rewardOf(event).reward).map(itemVO) : [],
  }));

const kindOf = ({ eventRefId }: RoadEvent): eKind => refs.getWeightRef(eventRefId)!.type;

/** Adds a random caravan event on every second arrival in a town. Returns whether an event was added. */
export function rollRoadEvent(player: Player): boolean {
  const { arrivals, today } = caravanOf(player);
  // `arrivals` isn't reset daily, so the rhythm continues overnight. Call this once after
  // `moveCaravan`: a second call for the same arrival would add another event with the same id.
  if (arrivals % ARRIVALS_PER_EVENT !== 0) return false;
  const { record, world } = player;
  const [row] = draw(refs.getWeightRefs(), 1);
  today.events.push({
    eventUniqueId: `${world.clock.dayOf()}-${arrivals}`,
    eventRefId: row!.eventRefId,
    playerLevel: record.level,
  });
  return true;
}

type Answer = Pick<
  MessageBody<CmdSilkRoadDealEventRspMsg>,
  'reward' | 'selectEventReward' | 'index' | 'dice' | 'dispatchSuccess'
>;

/**
 * The player's decisions. Each handler reads just the field that it needs: `index` for a choice,
 * `talentRefId` for an errand, `moreAndLess` for a bet on the dice.
 */
interface Deal {
  readonly index: number;
  readonly talentRefId: number;
  readonly moreAndLess: boolean;
}

/**
 * Handlers that complete an event and grant its reward, by kind of event. If a handler refuses the request, the event
 * stays open.
 */
const EVENT_ACTIONS: Readonly<Record<eKind, (player: Player, event: RoadEvent, deal: Deal) => Answer>> = {
  [eKind.choice](player, event, { index }) {
    const { reward, reward1, reward2 } = rewardOf(event);
    const options = [reward, reward1, reward2].map((text) => resolveGoods(text));
    const chosen = options[index];
    // The index comes from the request. Any value other than 0, 1 or 2 finds no option and is
    // refused.
    if (!chosen) throw new Refusal('先选一条路吧');
    const selectEventReward = options.map((goods, at) => ({ index: at, reward: goods.map(itemVO) }));
    return { index, selectEventReward, reward: grant(player, chosen) };
  },
  [eKind.errand](player, event, { talentRefId }) {
    if (!talentOf(player, talentRefId)) throw new Refusal('这位伙伴还没有入伙');
    const { reward, reward1 } = rewardOf(event);
    const dispatchSuccess =
      100 * Math.random() < partnerSuccessChance(player, refs.getWeightRef(event.eventRefId)!, talentRefId);
    return { dispatchSuccess, reward: grant(player, resolveGoods(dispatchSuccess ? reward : reward1)) };
  },
  [eKind.shop](player, event) {
    const { reward, cost } = rewardOf(event);
    deduct(player, resolveGoods(cost));
    return { reward: grant(player, resolveGoods(reward)) };
  },
  [eKind.dice](player, event, { moreAndLess }) {
    // The stake is deducted before the roll, so a player who can't pay never sees a result.
    deduct(player, resolveGoods(STAKE));
    const [left, right] = [roll(), roll()];
    const { reward, reward1 } = rewardOf(event);
    return {
      dice: { left, right },
      reward: grant(player, resolveGoods(isBetWon(moreAndLess, { left, right }) ? reward : reward1)),
    };
  },
};

/**
 * `Math.random()` stays below 1, so the result ranges from 1 to 6.
 */
const roll = (): number => 1 + Math.floor(Math.random() * FACES);

/** Completes an event on the road and grants its reward, or removes the event if the player gives it up. */
export function resolveRoadEvent(
  player: Player,
  id: string,
  giveUp: boolean,
  choice: Deal,
): MessageBody<CmdSilkRoadDealEventRspMsg> {
  const { today } = requireCaravan(player);
  const event = today.events.find(({ eventUniqueId }) => eventUniqueId === id);
  if (!event) throw new Refusal('这件事已经过去了');
  const answer = giveUp ? {} : EVENT_ACTIONS[kindOf(event)](player, event, choice);
  // This must come after the handler, whose refusal would otherwise cost the player the event, and
  // before `roadEventVOs`, which lists the events that are still open.
  today.events = today.events.filter((one) => one !== event);
  return { type: kindOf(event), giveUp, ...answer, event: roadEventVOs(player) };
}
