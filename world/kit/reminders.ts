import { isOfficer, MAX_REMINDERS } from '#features/guilds/guild/GuildRules';
import type { eGameServerMsgRefId } from '#framework/enums/chat';
import { ChatChannel } from '#protocol/net';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import { createTemplateMessage, sendChat } from './chat';
import { type Guild, jobIn, membersOf } from './guilds';

/** Number of chat reminders that officers have sent to each guild member, by member id. */
export type ReminderCounts = Record<number, number>;

/** Sends a chat reminder to guild members who haven't done something yet. `id` is one member, or 0 for all. */
export function remindMembers(
  officer: Player,
  guild: Guild,
  {
    id,
    kind,
    given,
    isDone,
  }: { id: number; kind: eGameServerMsgRefId; given: ReminderCounts; isDone(who: Player): boolean },
): Player[] {
  if (!isOfficer(jobIn(guild, officer))) throw new Refusal('只有会长和副会长能提醒大家');
  const meant = membersOf(officer.world, guild).filter(
    (member) =>
      member !== officer && (!id || member.id === id) && !isDone(member) && (given[member.id] ?? 0) < MAX_REMINDERS,
  );
  if (meant.length === 0) throw new Refusal('现在不用提醒谁');
  for (const member of meant) given[member.id] = (given[member.id] ?? 0) + 1;
  sendChat(officer, ChatChannel.Guild, createTemplateMessage(kind));
  return meant;
}
