import {
  countryBonuses,
  eGuildLog,
  type eGuildSkill,
  findGuildLevel,
  jobAuthority,
  skillEffect,
} from '#features/guilds/guild/GuildRules';
import {
  guildLevelRef,
  guildSkillLevelLimitRef,
  guildSkillLevelRef,
  guildSkillRef,
} from '#features/guilds/guild/tables';
import { talentRef } from '#features/partners/talent/tables';
import { escapePlayerText } from '#features/people/chat/ChatRules';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { ChatChannel, type CmdGuildInfo, type CmdGuildOptionalInfo, CmdMemberType } from '#protocol/net';
import type { Bc, BcCode } from '#protocol/pairs';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import { serversInArea } from '../servers';
import type { World } from '../world';
import { createFirstGuilds } from './createFirstGuilds';
import { defineServerState, defineState } from './defineState';
import { partnerBonusProviders, recalculatePower } from './partners';
import { everyoneOnServer } from './people';
import { resetDaily } from './resetDaily';
import { loadRows } from './tables';

interface Membership {
  job: CmdMemberType;
  /** Contribution points that the member has earned in this guild. */
  contribution: number;
  /** Time of joining. Missing for the bots that were members when the guild was created with the server. */
  readonly since?: number;
}

export interface Guild {
  readonly id: number;
  name: string;
  badge: number;
  declaration: string;
  bulletin: string;
  autoApply: boolean;
  exp: number;
  supplies: number;
  /** Values that are reset every day. */
  today: { readonly day: number; exp: number; supplies: number; recruits: number; readonly builders: number[] };
  readonly members: Record<number, Membership>;
  applicants: number[];
  log: { readonly refId: number; readonly time: number; readonly content: string }[];
  readonly skills: Record<number, number>;
  /** Data that other features save for the guild. They access it with `defineGuildState`. */
  readonly features: Record<string, object>;
}

const LOG_LENGTH = 60;

const guildLevels = loadRows(guildLevelRef);
const talents = loadRows(talentRef);

/** Functions that find rows in the design tables of guild skills, such as `guildSkillRows.skill(refId)`. */
export const guildSkillRows = {
  skill: loadRows(guildSkillRef).get,
  level: loadRows(guildSkillLevelRef).get,
  limit: loadRows(guildSkillLevelLimitRef).get,
};

const guildsState = defineServerState('guilds', (player) => ({ guilds: createFirstGuilds(player), lastId: 0 }));

/** Declares data that a feature saves for each guild. The data is deleted with the guild. */
export const defineGuildState = <T extends object>(name: string, fresh: (guild: Guild) => T): ((guild: Guild) => T) =>
  defineState(`guild ${name}`, ({ features }) => features, fresh);

export const guildsOnServer = (player: Player): Guild[] => guildsState(player).guilds;

/** Guilds on all servers of the player's area (a group of servers that compete with each other). */
export const guildsInArea = ({ world, record }: Player): Guild[] =>
  serversInArea(record.serverId).flatMap((id) => everyoneOnServer(world, id).slice(0, 1).flatMap(guildsOnServer));

/** Returns the id for a new guild. Ids of deleted guilds aren't reused: old chat messages can link to them. */
export function nextGuildId(player: Player): number {
  const own = guildsState(player);
  own.lastId = Math.max(own.lastId, ...own.guilds.map(({ id }) => id)) + 1;
  return own.lastId;
}

export const guildOf = (player: Player): Guild | undefined =>
  guildsOnServer(player).find(({ members }) => player.id in members);

/** Whether two players are in the same guild. False if neither is in a guild. */
export const areGuildMates = (a: Player, b: Player): boolean => guildOf(a) !== undefined && guildOf(a) === guildOf(b);

/** Returns the player's guild. Refuses the request if the player isn't in a guild. */
export function requireGuild(player: Player): Guild {
  const guild = guildOf(player);
  if (!guild) throw new Refusal('还没有加入商会');
  return guild;
}

/** The player's job in a guild; 0 for players who aren't members. */
export const jobIn = (guild: Guild, player: Player): CmdMemberType | 0 => guild.members[player.id]?.job ?? 0;

/** Members sorted by job, then by contribution; the highest first. */
export const membersOf = (world: World, { members }: Guild): Player[] =>
  Object.entries(members)
    .sort(([, a], [, b]) => jobAuthority(b.job) - jobAuthority(a.job) || b.contribution - a.contribution)
    .flatMap(([id]) => world.players.get(Number(id)) ?? []);

export const presidentOf = (world: World, guild: Guild): Player => membersOf(world, guild)[0]!;

/** Table row of a guild's level, which results from the guild's experience. */
export const guildLevelOf = (guild: Guild) => findGuildLevel(guildLevels, guild.exp);
/** Number of a guild's members, including bots. */
export const memberCountOf = ({ members }: Guild): number => Object.keys(members).length;
export const isGuildFull = (guild: Guild): boolean => memberCountOf(guild) >= guildLevelOf(guild).memberLimit;
/** Members who are real players, not bots. */
export const playersInGuild = (world: World, { members }: Guild): Player[] =>
  world.played.filter(({ id }) => id in members);
/** Players (without bots) who joined the guild before `end`: only they get rewards for an event that ended then. */
export const playersJoinedBefore = (world: World, guild: Guild, end: number): Player[] =>
  playersInGuild(world, guild).filter(({ id }) => (guild.members[id]!.since ?? 0) < end);
/** Whether any member is a real player, not a bot. */
export const guildHasPlayers = (world: World, guild: Guild): boolean => playersInGuild(world, guild).length > 0;

/** Counters of a guild that are reset every day, such as the experience gained by construction. */
export const guildDailyCounts = (world: World, guild: Guild): Guild['today'] =>
  resetDaily(guild.today, world, { exp: 0, supplies: 0, recruits: 0, builders: [] });

export function broadcastToGuild<C extends BcCode>(
  world: World,
  guild: Guild,
  code: C,
  body: MessageBody<Bc<C>>,
): void {
  for (const member of membersOf(world, guild)) member.tell(code, body);
}

/** Sends new guild data to all members but `except`. Can't set a value to 0 or empty: the client ignores these. */
export function broadcastGuildChange(
  world: World,
  guild: Guild,
  guildOptInfo: MessageBody<CmdGuildOptionalInfo>,
  except?: Player,
): void {
  for (const member of membersOf(world, guild)) {
    if (member !== except) member.tell(CmdCode.GuildChangeBaseInfoBc, { guildOptInfo });
  }
}

/** Adds an entry to the guild's log. `content` is markup: pass player names through `escapePlayerText`. */
export function writeGuildLog(world: World, guild: Guild, refId: eGuildLog, content: string): void {
  const entry = { refId, time: world.clock.now(), content };
  guild.log = [entry, ...guild.log].slice(0, LOG_LENGTH);
  broadcastToGuild(world, guild, CmdCode.GuildLogInfoBc, { logInfo: { refId, createTime: entry.time, content } });
}

/** Adds experience to a guild. Only experience with `byBuilding` counts towards today's construction rewards. */
export function addGuildExp(world: World, guild: Guild, exp: number, byBuilding = false): void {
  const before = guildLevelOf(guild).refId;
  guild.exp += exp;
  if (byBuilding) guildDailyCounts(world, guild).exp += exp;
  const level = guildLevelOf(guild).refId;
  broadcastGuildChange(world, guild, { guildExp: guild.exp, dailyGuildExp: guildDailyCounts(world, guild).exp, level });
  if (level === before) return;
  writeGuildLog(world, guild, eGuildLog.level, `商会升到了${level}级`);
  recalculateMembersPower(world, guild);
}

/** Adds an ordinary member. `by` is an officer whose client raises the member count without a broadcast. */
export function addGuildMember(guild: Guild, player: Player, by?: Player): void {
  const { world } = player;
  guild.members[player.id] = { job: CmdMemberType.MEMBER, contribution: 0, since: world.clock.now() };
  const type = CmdMemberType.MEMBER;
  broadcastToGuild(world, guild, CmdCode.GuildMemberTypeBc, { guildId: guild.id, targetId: player.id, type });
  player.tell(CmdCode.ChatAllBc, { channel: ChatChannel.Guild });
  broadcastGuildChange(world, guild, { memberCount: memberCountOf(guild) }, by);
  writeGuildLog(world, guild, eGuildLog.joined, `${escapePlayerText(player.record.nickname)}加入了商会`);
  recalculatePower(player);
  world.events.emit('joinedGuild', player, guild);
}

/** Removes a member, or dissolves the guild if the member is the president. Returns all removed players. */
export function removeGuildMember(guild: Guild, player: Player, refId = eGuildLog.left): readonly Player[] {
  const { world } = player;
  const isEnd = jobIn(guild, player) === CmdMemberType.PRESIDENT;
  const gone = isEnd ? membersOf(world, guild) : [player];
  for (const one of gone) world.events.emit('leavesGuild', one);
  if (isEnd) guildsState(player).guilds = guildsOnServer(player).filter((other) => other !== guild);
  for (const one of gone) {
    delete guild.members[one.id];
    if (one !== player || refId === eGuildLog.expelled) one.tell(CmdCode.GuildExitBc, { playerId: one.id });
    one.tell(CmdCode.ChatAllBc, { channel: ChatChannel.Guild });
    recalculatePower(one);
  }
  if (!isEnd) {
    broadcastToGuild(world, guild, CmdCode.GuildExitBc, { playerId: player.id });
    broadcastGuildChange(world, guild, { memberCount: memberCountOf(guild) });
    const name = escapePlayerText(player.record.nickname);
    writeGuildLog(world, guild, refId, refId === eGuildLog.expelled ? `${name}被请出了商会` : `${name}离开了商会`);
  }
  for (const one of gone) world.events.emit('leftGuild', one, guild);
  return gone;
}

/** Changes a member's job, and notifies all members. Doesn't check whether the job is free. */
export function setMemberJob(guild: Guild, player: Player, job: CmdMemberType): void {
  guild.members[player.id]!.job = job;
  const { world } = player;
  broadcastToGuild(world, guild, CmdCode.GuildMemberTypeBc, { guildId: guild.id, targetId: player.id, type: job });
}

export const guildSkillsOf = ({ skills }: Guild) =>
  Object.entries(skills).map(([refId, level]) => ({ refId: Number(refId), level }));

/** Raises a guild skill by one level, updates the power of all members' partners, and notifies the members. */
export function raiseGuildSkill(player: Player, guild: Guild, refId: number): void {
  const level = (guild.skills[refId] ?? 0) + 1;
  guild.skills[refId] = level;
  recalculateMembersPower(player.world, guild);
  const name = escapePlayerText(player.record.nickname);
  writeGuildLog(player.world, guild, eGuildLog.skill, `${name}把${guildSkillRows.skill(refId)?.name}升到了${level}级`);
}

/** Bonus from a guild skill, in ten-thousandths; 0 without a guild. For hiring discounts, `target` is the shop. */
export function guildSkillEffect(player: Player, type: eGuildSkill, target = 0): number {
  const guild = guildOf(player);
  return guild ? skillEffect(guildSkillRows, guildSkillsOf(guild), type, target) : 0;
}

/** Attribute bonuses that the guild's skills give to the partners whose home country has the id `country`. */
function guildBonuses(player: Player, country: number): readonly (readonly number[])[] {
  const guild = guildOf(player);
  return guild ? countryBonuses(guildSkillRows, guildSkillsOf(guild), country, guildLevelOf(guild).refId) : [];
}

partnerBonusProviders.push((player, { talentRefId }) => guildBonuses(player, talents.get(talentRefId!)?.country ?? 0));

function recalculateMembersPower(world: World, guild: Guild): void {
  for (const member of membersOf(world, guild)) recalculatePower(member);
}

/** Guild data for members: the public profile, the bulletin, and values such as today's experience. */
export function guildInfoOf(player: Player, guild: Guild): MessageBody<CmdGuildInfo> {
  const { world } = player;
  const { exp, supplies, recruits, builders } = guildDailyCounts(world, guild);
  return {
    baseInfo: guildProfile(world, guild),
    bulletin: guild.bulletin,
    recruitCount: recruits,
    dailyGuildExp: exp,
    guildSupplies: guild.supplies,
    dailyGuildSupplies: supplies,
    constructPeopleNum: builders.length,
    isConstruct: builders.includes(player.id),
  };
}

/** Guild data that all players can see. */
export function guildProfile(world: World, guild: Guild) {
  const president = presidentOf(world, guild);
  return {
    guildId: guild.id,
    name: guild.name,
    level: guildLevelOf(guild).refId,
    guildExp: guild.exp,
    badgeRefId: guild.badge,
    memberCount: memberCountOf(guild),
    declaration: guild.declaration,
    autoApply: guild.autoApply,
    presidentId: president.id,
    presidentName: president.record.nickname,
  };
}
