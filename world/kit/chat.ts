import { constantRef } from '#data/ref/tables/tables';
import { type eNews, fillTemplate } from '#features/chat/ChatRules';
import { gameServerMsgRef } from '#features/chat/tables';
import type { eGameServerMsgRefId } from '#framework/enums/chat';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import { ChatChannel, ChatType, type CmdChatPlayer, type CmdChatVO } from '#protocol/net';
import { MINUTE } from '../Clock';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import { type Guild, guildOf, jobIn, membersOf, rememberGuild } from './guilds';
import { cardOf, eldersOf } from './people';
import { rememberTogether } from './remember';
import { tableOf } from './tables';

/** As long as the client keeps them, too. */
export const KEPT = Number(tableOf(constantRef).get('chatMaxNum')!.value);

export type Line = Body<CmdChatVO> & { readonly sendTime: number };

const templates = tableOf(gameServerMsgRef);

const street = rememberTogether('chat', () => ({ lines: {} as Record<number, Line[]>, last: 0 }));
const hall = rememberGuild('chat', () => ({ lines: [] as Line[] }));

/** What is said between servers is kept in one place. */
const placeOf = (player: Player, channel: ChatChannel): Player =>
  channel === ChatChannel.kuaFu ? eldersOf(player.world)[0]! : player;

/** No two lines of a place have one time: the client tells them apart by it. */
export function ownMoment(player: Player, time = player.world.clock.now()): number {
  const own = street(player);
  own.last = Math.max(time, own.last + 1);
  return own.last;
}

export function linesOf(player: Player, channel: ChatChannel): Line[] {
  if (channel !== ChatChannel.Guild) return street(placeOf(player, channel)).lines[channel] ?? [];
  const guild = guildOf(player);
  return guild ? hall(guild).lines : [];
}

/** Somebody as her lines show her. */
export function speakerOf(player: Player): Body<CmdChatPlayer> {
  const { playerId, serverId, nickname, level, vipLevel, identityRefId, playerPersonality, guildName } = cardOf(player);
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
    const { lines } = street(placeOf(player, line.channel!));
    lines[line.channel!] = [...(lines[line.channel!] ?? []), line].slice(-KEPT);
  }
}

function listeners({ world, record }: Player, guild: Guild | undefined, channel: ChatChannel): Player[] {
  if (channel === ChatChannel.Guild) return guild ? membersOf(world, guild) : [];
  return [...world.online()].filter(
    (player) => channel === ChatChannel.kuaFu || player.record.serverId === record.serverId,
  );
}

/** What is older was said while the world stood still: it is found, not heard. */
const HEARD_FOR = 2 * MINUTE;

/** Says something where others hear it, and keeps it for who comes later. */
export function say(player: Player, channel: ChatChannel, words: Body<CmdChatVO>, time?: number): Line {
  const guild = guildOf(player);
  const sendTime = ownMoment(placeOf(player, channel), time);
  const line = { type: ChatType.NormalMsg, ...words, channel, sender: speakerOf(player), sendTime };
  keepLine(player, guild, line);
  if (sendTime < player.world.clock.now() - HEARD_FOR) return line;
  for (const listener of listeners(player, guild, channel)) listener.tell(CmdCode.ChatBc, { chat: line });
  return line;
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
export function announce(player: Player, template: eNews, parameters: readonly string[], time?: number): void {
  const sendTime = ownMoment(player, time);
  const { System, RollingAndSystem } = ChatChannel;
  const msg = fillTemplate(templates.get(template)?.msg ?? '', parameters);
  keepLine(player, undefined, { channel: System, type: ChatType.GameServerMsg, msg, data: '', sendTime });
  if (sendTime < player.world.clock.now() - HEARD_FOR) return;
  // "&" stands between the parameters.
  const data = parameters.map((text) => text.replaceAll('&', '＆')).join('&');
  const chat = { channel: RollingAndSystem, type: ChatType.GameServerMsg, msg: `${template}`, data, sendTime };
  for (const listener of listeners(player, undefined, System)) listener.tell(CmdCode.ChatBc, { chat });
}
