import { clothingSuitRef } from '#features/wardrobe/dress/tables';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { ChatChannel, type CmdObservatoryFeastInfo } from '#protocol/net';
import { DAY, MINUTE } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { defineRoundState } from '#world/kit/activity/memory';
import { createTemplateMessage, sendChat } from '#world/kit/chat';
import { suitOutfit } from '#world/kit/clothes';
import { grant, ownedCount, resolveGoods } from '#world/kit/goods';
import { defineBotHabit } from '#world/kit/habits';
import { requireOwnedOutfit } from '#world/kit/judge';
import { playersOnServer, requirePlayer } from '#world/kit/people';
import { profileWithPresence } from '#world/kit/person';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { type Observatory, observatory, observatoryConfig } from './observatoryKit';

const GIFT = '1_200067_10,1_200011_1';
/** Milliseconds between two gifts that bots take at a feast, and number of gifts that they take per invitation. */
const [BOT_VISIT_INTERVAL, BOTS_PER_INVITATION] = [3 * MINUTE, 3];
const suits = loadRows(clothingSuitRef);
const OVER = '宴席已经散了';

interface Feast {
  readonly openTime: number;
  readonly clothes: readonly number[];
  /** Ids of the players who took a gift. */
  readonly guests: number[];
  invitations: number;
  lastInvited: number;
}

/** Feasts of each observatory, by the host's id. */
const feasts = defineRoundState('observatoryFeasts', () => ({}) as Record<number, Feast>);
const feastsOf = (run: Observatory): Record<number, Feast> => feasts(run.player, run);

const endOf = ({ rows }: Observatory, { openTime }: Feast): number =>
  openTime + observatoryConfig(rows).duration * MINUTE;
const isOn = (run: Observatory, feast: Feast): boolean => run.player.world.clock.now() < endOf(run, feast);

function countTakenGifts(run: Observatory, feast: Feast): number {
  const { clock } = run.player.world;
  const time = Math.min(clock.now(), endOf(run, feast)) - feast.openTime;
  const neighbours = Math.floor(time / BOT_VISIT_INTERVAL) + BOTS_PER_INVITATION * feast.invitations;
  return Math.min(observatoryConfig(run.rows).giftCount, feast.guests.length + neighbours);
}

const hasGift = (run: Observatory, feast: Feast): boolean =>
  isOn(run, feast) &&
  !feast.guests.includes(run.player.id) &&
  countTakenGifts(run, feast) < observatoryConfig(run.rows).giftCount;

/** Describes a host's feast for the player of `run`, including whether this player can still take a gift. */
function feastVO(run: Observatory, host: number): MessageBody<CmdObservatoryFeastInfo> {
  const feast = feastsOf(run)[host]!;
  return {
    activityId: run.activityId,
    playerId: host,
    playerDesc: profileWithPresence(requirePlayer(run.player.world, host)),
    openTime: feast.openTime,
    lastSendInvitedTime: feast.lastInvited,
    clothingRefIds: [...feast.clothes],
    giftCount: countTakenGifts(run, feast),
    canReward: hasGift(run, feast),
  };
}

const runOf = (player: Player, { activityId }: Observatory): Observatory | undefined =>
  observatory.run(player, activityId);

function startFeast(run: Observatory, clothes: readonly number[]): void {
  const { id, world } = run.player;
  const openTime = world.clock.now();
  feastsOf(run)[id] = { openTime, clothes, guests: [], invitations: 0, lastInvited: 0 };
  // Don't announce a feast that is already over: after a downtime, the server processes past events.
  if (world.clock.present >= endOf(run, feastsOf(run)[id]!)) return;
  for (const player of playersOnServer(run.player)) {
    const own = player.id === id ? undefined : runOf(player, run);
    if (own) player.tell(CmdCode.ObservatoryFeastStartBc, { activityId: own.activityId, feastInfo: feastVO(own, id) });
  }
}

/** Sends the current number of guests to the host. */
function notifyHost(run: Observatory): void {
  const { activityId, player } = run;
  const own = feastsOf(run)[player.id];
  if (own && isOn(run, own))
    player.tell(CmdCode.ObservatoryFeastGetBc, { activityId, feastInfo: feastVO(run, player.id) });
}

/** Each bot holds a feast twice a day, so that there is always an open one. */
defineBotHabit('observatoryFeast', DAY / 2, (neighbour) => {
  for (const run of observatory.runs(neighbour))
    if (run.isOngoing) startFeast(run, suitOutfit(suits.get(observatoryConfig(run.rows).suitRefId)!));
});

export const requestHandlers: Handlers = {
  [CmdCode.ObservatoryFeastList]: observatory.always((player, { activityId }, run) => {
    const hosts = Object.keys(feastsOf(run)).map(Number);
    const shown = hosts.filter((host) => host === player.id || isOn(run, feastsOf(run)[host]!));
    return { activityId, feastInfos: shown.map((host) => feastVO(run, host)) };
  }),
  [CmdCode.ObservatoryFeastStart]: observatory.play((player, { activityId, clothingRefIds }, run) => {
    const { clothingRefIds: pieces } = suits.get(observatoryConfig(run.rows).suitRefId)!;
    if (pieces.some((piece) => ownedCount(player, piece) === 0)) throw new Refusal('集齐整套华裳，才能设宴');
    if (run.feast.isHeld) throw new Refusal('这一季的宴席已经办过了');
    requireOwnedOutfit(player, clothingRefIds);
    run.feast.isHeld = true;
    startFeast(run, [...clothingRefIds]);
    return { activityId, feastInfo: feastVO(run, player.id) };
  }),
  [CmdCode.ObservatoryFeastInvite]: observatory.play((player, { activityId }, run) => {
    const feast = feastsOf(run)[player.id];
    const now = player.world.clock.now();
    if (!feast) throw new Refusal('还没有设宴');
    if (!isOn(run, feast)) throw new Refusal(OVER);
    if (now < feast.lastInvited + observatoryConfig(run.rows).inviteCd * MINUTE) throw new Refusal('刚刚才邀请过大家');
    Object.assign(feast, { lastInvited: now, invitations: feast.invitations + 1 });
    notifyHost(run);
    const link = { activityId: run.activityId, playerId: player.id };
    sendChat(player, ChatChannel.World, createTemplateMessage(eGameServerMsgRefId.observatoryFeast, link));
    return { activityId, lastSendInvitedTime: now };
  }),
  [CmdCode.ObservatoryFeastGetGift]: observatory.play((player, { activityId, targetPlayerId: host }, run) => {
    const feast = feastsOf(run)[host];
    if (!feast || !isOn(run, feast)) throw new Refusal(OVER);
    if (!hasGift(run, feast)) throw new Refusal('这场宴席没有礼物可拿了');
    if (run.feast.gifts >= observatoryConfig(run.rows).giftGetCount) throw new Refusal('宴席的礼物已经拿够了');
    feast.guests.push(player.id);
    run.feast.gifts++;
    const hers = host === player.id ? undefined : runOf(requirePlayer(player.world, host), run);
    if (hers) notifyHost(hers);
    return { activityId, feastInfo: feastVO(run, host), rewards: grant(player, resolveGoods(GIFT)) };
  }),
};

export function start(world: World): void {
  world.clock.each('slow', () => {
    for (const player of world.online()) observatory.runs(player).forEach(notifyHost);
  });
}
