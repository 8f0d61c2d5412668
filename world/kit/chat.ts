import { type eNews, fillTemplate } from '#features/people/chat/ChatRules';
import { gameServerMsgRef } from '#features/people/chat/tables';
import type { eGameServerMsgRefId } from '#framework/enums/chat';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import { ChatChannel, ChatType, type CmdChatPlayer, type CmdChatVO, CmdEnumActivityType } from '#protocol/net';
import { HOUR, MINUTE } from '../Clock';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import { serversInArea } from '../servers';
import { ofRound } from './activity/memory';
import { runningFor } from './activity/rounds';
import { constantNumber } from './constants';
import { defineAreaState, defineServerState } from './defineState';
import { defineGuildState, type Guild, guildOf, jobIn } from './guilds';
import { publicProfile } from './people';
import { loadRows } from './tables';

/** As long as the client keeps them, too. */
export const KEPT = constantNumber('chatMaxNum');
/** Lines that were said before are gone by now, on a street that talks. */
export const KEPT_FOR = 6 * HOUR;

/** `to` is whom it answers, if anybody. */
type Words = Body<CmdChatVO> & { readonly to?: number | undefined };
/** Of who said it only her id is kept. */
export type Line = Words & { readonly sendTime: number };

const templates = loadRows(gameServerMsgRef);

const silence = () => ({ lines: {} as Record<number, Line[]>, last: 0 });
const street = defineServerState('chat', silence);
const between = defineAreaState('chatBetween', silence);
const hall = defineGuildState('chat', () => ({ lines: [] as Line[] }));
const contests = ofRound('contestChat', silence, defineAreaState);

/** Contests between servers that run for somebody: each has a room of its own. */
export const contestRooms = (player: Player) =>
  [CmdEnumActivityType.kfRankActivity, CmdEnumActivityType.kfGuildRankActivity].flatMap((type) =>
    runningFor(player, type),
  );

function placeOf(player: Player, channel: ChatChannel, activityId?: string | null) {
  if (channel === ChatChannel.kuaFu) return between(player);
  if (channel !== ChatChannel.kuaFuRankActivity) return street(player);
  const contest = contestRooms(player).find((one) => one.activityId === activityId);
  if (!contest) throw new Refusal('这场比赛已经散场了');
  return contests(player, contest);
}

/** No two lines of a place have one time: the client tells them apart by it. */
export function ownMoment(player: Player, channel: ChatChannel, activityId?: string | null): number {
  const place = placeOf(player, channel, activityId);
  place.last = Math.max(player.world.clock.now(), place.last + 1);
  return place.last;
}

export function linesOf(player: Player, channel: ChatChannel, activityId?: string | null): Line[] {
  if (channel !== ChatChannel.Guild) return placeOf(player, channel, activityId).lines[channel] ?? [];
  const guild = guildOf(player);
  return guild ? hall(guild).lines : [];
}

/** Somebody as her lines show her. */
export function speakerOf(player: Player): Body<CmdChatPlayer> {
  const { playerId, serverId, nickname, level, vipLevel, identityRefId, playerPersonality, guildName } =
    publicProfile(player);
  const guild = guildOf(player);
  const type = guild ? jobIn(guild, player) : 0;
  return {
    playerId,
    serverId,
    playerName: nickname,
    level,
    vipLevel,
    identityRefId,
    playerPersonality,
    guildName,
    type,
  };
}

function keepLine(player: Player, guild: Guild | undefined, line: Line): void {
  if (line.channel === ChatChannel.Guild) {
    if (!guild) throw new Refusal('还没有加入商会');
    hall(guild).lines = [...hall(guild).lines, line].slice(-KEPT);
  } else {
    const { lines } = placeOf(player, line.channel!, line.activityId);
    lines[line.channel!] = [...(lines[line.channel!] ?? []), line].slice(-KEPT);
  }
}

/** Heard on all servers of an area. */
const FAR: readonly ChatChannel[] = [ChatChannel.kuaFu, ChatChannel.kuaFuRankActivity];

/** Nobody hears what was said while the world stood still: it is found later. */
function listeners({ world, record }: Player, guild: Guild | undefined, channel: ChatChannel): Player[] {
  if (world.clock.present > world.clock.now() + 2 * MINUTE) return [];
  return [...world.online()].filter((player) => {
    if (channel === ChatChannel.Guild) return guild && player.id in guild.members;
    const places = FAR.includes(channel) ? serversInArea(record.serverId) : [record.serverId];
    return places.includes(player.record.serverId);
  });
}

/** Says something where others hear it, and keeps it for who comes later. */
export function say(player: Player, channel: ChatChannel, words: Words): void {
  const guild = guildOf(player);
  const sendTime = ownMoment(player, channel, words.activityId);
  const line = { type: ChatType.NormalMsg, ...words, channel, sender: { playerId: player.id }, sendTime };
  keepLine(player, guild, line);
  const heardBy = listeners(player, guild, channel);
  const chat = heardBy.length > 0 ? { ...line, sender: speakerOf(player) } : line;
  for (const listener of heardBy) listener.tell(CmdCode.ChatBc, { chat });
}

/**
 * What the game writes for somebody, with a link of its kind. `data` is what the link needs; parameters fill the
 * template, whatever players wrote in them.
 */
export const message = (kind: eGameServerMsgRefId, data: object = {}, ...parameters: readonly string[]) => ({
  type: ChatType.GameServerMsg,
  msg: fillTemplate(templates.get(kind)?.msg ?? '', parameters),
  data: JSON.stringify({ type: kind, ...data }),
});

/** News that roll over everybody's screen, and stay under "system": `announce(player, eNews.grade, [name, grade])`. */
export function announce(player: Player, template: eNews, parameters: readonly string[]): void {
  const { System, RollingAndSystem } = ChatChannel;
  const sendTime = ownMoment(player, System);
  const msg = fillTemplate(templates.get(template)?.msg ?? '', parameters);
  keepLine(player, undefined, { channel: System, type: ChatType.GameServerMsg, msg, data: '', sendTime });
  // "&" stands between the parameters.
  const data = parameters.map((text) => text.replaceAll('&', '＆')).join('&');
  const chat = { channel: RollingAndSystem, type: ChatType.GameServerMsg, msg: `${template}`, data, sendTime };
  for (const listener of listeners(player, undefined, System)) listener.tell(CmdCode.ChatBc, { chat });
}
