import { totalIncome } from '#features/business/building/world/buildings';
import { eNews, escapePlayerText } from '#features/people/chat/ChatRules';
import { sendMail } from '#features/people/email/world/email';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { isTextLengthValid } from '#framework/util/textLength';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, CmdApplyAction, CmdMemberType } from '#protocol/net';
import { HOUR, MINUTE, SECOND } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { announce, createTemplateMessage, sendChat } from '#world/kit/chat';
import { constantNumber, constantText } from '#world/kit/constants';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, ownedCount, resolveGoods } from '#world/kit/goods';
import {
  addGuildExp,
  addGuildMember,
  broadcastGuildChange,
  defineGuildState,
  type Guild,
  guildDailyCounts,
  guildHasPlayers,
  guildInfoOf,
  guildLevelOf,
  guildOf,
  guildProfile,
  guildSkillRows,
  guildSkillsOf,
  guildsOnServer,
  isGuildFull,
  jobIn,
  memberCountOf,
  membersOf,
  nextGuildId,
  presidentOf,
  raiseGuildSkill,
  removeGuildMember,
  requireGuild,
  setMemberJob,
  writeGuildLog,
} from '#world/kit/guilds';
import {
  everyoneOnServer,
  isBackgroundBot,
  representativeBots,
  requirePlayer,
  requireValidName,
} from '#world/kit/people';
import { profileWithPresence } from '#world/kit/person';
import { defineReaction } from '#world/kit/reactions';
import { requireAllowedText } from '#world/kit/requireAllowedText';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import {
  canBecomePresident,
  eGuildLog,
  isGuildNameValid,
  isOfficer,
  maxJobHolders,
  mayAppoint,
  mayManageMember,
} from '../GuildRules';
import { guildBadgeRef } from '../tables';

const { PRESIDENT, VICE_PRESIDENT, ELITE, MEMBER } = CmdMemberType;
const { GUILD_CONTRIBUTION: CONTRIBUTION } = eCURRENCY_INITIAL_TYPE;
const REJECTION_TIME = HOUR;
const RECRUITS = 3;
/** Guild experience that a guild without real players gains per member each day. */
const DAILY_EXP = 20;

const badges = loadRows(guildBadgeRef);

/** Time until which each guild rejects the player after an exit, by guild id. */
const rejectedUntil = definePlayerState<Record<number, number>>('guildDoors', () => ({}));

/** Time in which a new president can't leave: an exit sent before the appointment would dissolve the guild. */
const SUCCESSION_LOCK = 2 * MINUTE;
const succession = defineGuildState('succession', () => ({ at: 0 }));

// Checks and changes of the guild's profile

function checkedGuildName(player: Player, text: string): string {
  const name = requireValidName(text, text.length);
  if (!isGuildNameValid(name, constantNumber('GUILD_NAME_MIN_LEN'), constantNumber('GUILD_NAME_MAX_LEN'))) {
    throw new Refusal('商会名太短或太长了');
  }
  if (guildsOnServer(player).some((guild) => guild.name === name)) throw new Refusal('这个名字已经有商会用了');
  return name;
}

function checkedText(text: string, key: 'DECLARATION' | 'BULLETIN'): string {
  if (!isTextLengthValid(text, constantNumber(`GUILD_${key}_MIN_LEN`), constantNumber(`GUILD_${key}_MAX_LEN`))) {
    throw new Refusal('文字太短或太长了');
  }
  if (/\p{Cc}/u.test(text)) throw new Refusal('文字里不能换行');
  return requireAllowedText(text);
}

/**
 * Handlers that change the guild's profile, by `type` of the request: badge, name, declaration, announcement, and
 * whether applicants are admitted automatically.
 */
const PROFILE_CHANGES: Readonly<Record<number, (player: Player, guild: Guild, value: string) => void>> = {
  1(_, guild, value) {
    const badge = badges.get(Number(value));
    if (!badge || badge.guildLevel > guildLevelOf(guild).refId) throw new Refusal('还不能用这枚会徽');
    guild.badge = badge.refId;
  },
  2(player, guild, value) {
    const name = checkedGuildName(player, value);
    deduct(player, resolveGoods(constantText('GUILD_CHANGE_NAME_COST')));
    guild.name = name;
  },
  3(_, guild, value) {
    guild.declaration = checkedText(value, 'DECLARATION');
  },
  4(_, guild, value) {
    guild.bulletin = checkedText(value, 'BULLETIN');
  },
  5(_, guild, value) {
    guild.autoApply = value === 'true';
  },
};

// Finding and joining a guild

const guildById = (player: Player, id: number | bigint): Guild => {
  const guild = guildsOnServer(player).find((one) => one.id === Number(id));
  if (!guild) throw new Refusal('这个商会已经不在了');
  return guild;
};

const rejectionEnd = (player: Player, { id }: Guild): number => rejectedUntil(player)[id] ?? 0;
const isOpenTo = (player: Player, guild: Guild): boolean =>
  !isGuildFull(guild) && rejectionEnd(player, guild) <= player.world.clock.now();

function requireNoGuild(player: Player): void {
  if (guildOf(player)) throw new Refusal('已经有商会了');
}

/** Lets a bot who is president answer an application after a delay. Real players decide on applications themselves. */
const answerApplication = defineReaction('guildApplication', (president, { from }: { readonly from: number }) => {
  const guild = guildOf(president);
  const player = president.world.players.get(from);
  if (!player || !guild?.applicants.includes(from)) return;
  if (isGuildFull(guild)) {
    guild.applicants = guild.applicants.filter((id) => id !== from);
    if (!player.isNeighbour) sendMail(player, 1, '入会申请未通过', '商会已经满员了，再看看别家吧。');
  } else if (!guildOf(player)) addGuildMember(guild, player);
});

function applyToGuild(player: Player, guild: Guild): boolean {
  if (guild.autoApply) {
    addGuildMember(guild, player);
    return false;
  }
  if (!guild.applicants.includes(player.id)) {
    guild.applicants.push(player.id);
    writeGuildLog(player.world, guild, eGuildLog.applied, `${escapePlayerText(player.record.nickname)}想加入商会`);
  }
  answerApplication(presidentOf(player.world, guild), { from: player.id }, MINUTE + (player.id % 60) * SECOND);
  return true;
}

/** Lets a bot apply to a guild that has sent a recruitment message. */
const applyAfterRecruitment = defineReaction('guildRecruit', (neighbour, { guildId }: { readonly guildId: number }) => {
  const guild = guildsOnServer(neighbour).find(({ id }) => id === guildId);
  if (guild && !guildOf(neighbour) && isOpenTo(neighbour, guild)) applyToGuild(neighbour, guild);
});

function attractApplicants(player: Player, guild: Guild): void {
  const free = everyoneOnServer(player.world, player.record.serverId).filter(
    (one) => isBackgroundBot(one) && !guildOf(one),
  );
  for (const [i, one] of free.slice(0, RECRUITS).entries())
    applyAfterRecruitment(one, { guildId: guild.id }, (i + 1) * 3 * MINUTE);
}

// Permissions and jobs of members

/** Returns the player's guild. Throws a refusal if the player isn't an officer of the guild. */
function requireOfficerGuild(player: Player): Guild {
  const guild = requireGuild(player);
  if (!isOfficer(jobIn(guild, player))) throw new Refusal('你在商会里的职位还不能这样做');
  return guild;
}

function requireMember(guild: Guild, player: Player, id: number): Player {
  const member = requirePlayer(player.world, id);
  if (!jobIn(guild, member)) throw new Refusal('她不在这个商会里');
  return member;
}

function nominate(player: Player, member: Player, job: CmdMemberType): void {
  const guild = requireGuild(player);
  const [own, other] = [jobIn(guild, player), jobIn(guild, member)];
  if (job === PRESIDENT) {
    const { online, offlineTime } = profileWithPresence(member);
    const longest = SECOND * constantNumber('GUILD_OFFLINE_MAX_SECOND_LIMIT');
    if (
      own !== PRESIDENT ||
      !canBecomePresident({ type: other, online, offlineTime }, player.world.clock.now(), longest)
    ) {
      throw new Refusal('现在不能把会长交给她');
    }
    succession(guild).at = player.world.clock.now();
    setMemberJob(guild, player, MEMBER);
  } else {
    if (other === job || !mayAppoint(own, other, job)) throw new Refusal('你在商会里的职位还不能这样做');
    const taken = Object.values(guild.members).filter((one) => one.job === job).length;
    if (taken >= maxJobHolders(guildLevelOf(guild), job)) throw new Refusal('这个职位没有空位了');
  }
  setMemberJob(guild, member, job);
}

export const requestHandlers: Handlers = {
  [CmdCode.GuildInfoList]: (player, { searchKey }) => {
    const isExact = ({ id, name }: Guild): boolean => name === searchKey || String(id) === searchKey;
    return {
      searchKey,
      guildInfos: guildsOnServer(player)
        .filter((guild) => !searchKey || isExact(guild) || guild.name.includes(searchKey))
        // The client shows only the first guild that a search returns.
        .sort((a, b) => Number(isExact(b)) - Number(isExact(a)))
        .map((guild) => ({ ...guildProfile(player.world, guild), nextCanApplyTime: rejectionEnd(player, guild) })),
      appliedGuildIds: appliedBy(player),
    };
  },
  [CmdCode.GuildDetailedInfo]: (player, { guildId }) => {
    const guild = guildById(player, guildId);
    return {
      guildId: guild.id,
      info: { ...guildProfile(player.world, guild), nextCanApplyTime: rejectionEnd(player, guild) },
      president: profileWithPresence(presidentOf(player.world, guild)),
      appliedGuildIds: appliedBy(player),
    };
  },
  [CmdCode.GuildApply]: (player, { guildId }) => {
    requireNoGuild(player);
    const guild = guildId
      ? guildById(player, guildId)
      : guildsOnServer(player).find((one) => one.autoApply && isOpenTo(player, one));
    if (!guild) throw new Refusal('现在没有商会能随意加入');
    if (isGuildFull(guild)) throw new Refusal('商会已经满员了');
    if (!isOpenTo(player, guild)) throw new Refusal('刚离开不久，过一会儿再来吧');
    return { guildId: guild.id, applying: applyToGuild(player, guild) };
  },
  [CmdCode.GuildCancelApply]: (player, { guildId }) => {
    const guild = guildById(player, guildId);
    guild.applicants = guild.applicants.filter((id) => id !== player.id);
    return { guildId: guild.id };
  },
  [CmdCode.GuildCreate]: (player, { badgeRefId, name, declaration, autoApply }) => {
    requireNoGuild(player);
    if (player.record.vipLevel < constantNumber('GUILD_CREATE_TARGET_VIP')) throw new Refusal('贵宾等级还不够');
    if (badges.get(badgeRefId)?.guildLevel !== 1) throw new Refusal('还不能用这枚会徽');
    const signs = { name: checkedGuildName(player, name), declaration: checkedText(declaration, 'DECLARATION') };
    deduct(player, resolveGoods(constantText('GUILD_CREATE_COST')));
    const guild: Guild = {
      ...signs,
      id: nextGuildId(player),
      badge: badgeRefId,
      bulletin: '',
      autoApply,
      exp: 0,
      supplies: 0,
      today: { day: 0, exp: 0, supplies: 0, recruits: 0, builders: [] },
      members: { [player.id]: { job: PRESIDENT, contribution: 0 } },
      applicants: [],
      log: [],
      skills: {},
      features: {},
    };
    guildsOnServer(player).push(guild);
    player.world.events.emit('joinedGuild', player, guild);
    writeGuildLog(player.world, guild, eGuildLog.founded, '商会成立了');
    announce(player, eNews.guildFounded, [player.record.nickname, guild.name]);
    return { guildInfo: guildInfoOf(player, guild), type: PRESIDENT };
  },

  [CmdCode.GuildInfo]: (player) => {
    const guild = requireGuild(player);
    return { guildInfo: guildInfoOf(player, guild), type: jobIn(guild, player) || MEMBER };
  },
  [CmdCode.GuildMemberList]: (player) => {
    const guild = requireGuild(player);
    return {
      members: membersOf(player.world, guild).map((member) => ({
        baseInfo: profileWithPresence(member),
        type: guild.members[member.id]!.job,
        guildContribution: guild.members[member.id]!.contribution,
        makeMoneySpeed: totalIncome(member),
      })),
    };
  },
  [CmdCode.GuildLogInfoList]: (player) => ({
    logInfos: requireGuild(player).log.map(({ refId, time, content }) => ({ refId, createTime: time, content })),
  }),
  [CmdCode.GuildChangeBaseInfo]: (player, { type, param }) => {
    const guild = requireOfficerGuild(player);
    if (!PROFILE_CHANGES[type]) throw new Refusal('商会没有这一项');
    PROFILE_CHANGES[type](player, guild, param);
    const { badge, declaration, autoApply } = guild;
    broadcastGuildChange(player.world, guild, { badgeRefId: badge, declaration, autoApply });
    return { type, param: type === 2 ? guild.name : param };
  },
  [CmdCode.GuildRecruit]: (player) => {
    const guild = requireOfficerGuild(player);
    const today = guildDailyCounts(player.world, guild);
    if (isGuildFull(guild)) throw new Refusal('商会已经满员了');
    if (today.recruits >= constantNumber('GUILD_RECRUIT_MAX_COUNT')) throw new Refusal('今天的次数用完了');
    deduct(player, resolveGoods(constantText('GUILD_RECRUIT_COST')));
    today.recruits++;
    attractApplicants(player, guild);
    sendChat(
      player,
      ChatChannel.World,
      createTemplateMessage(eGameServerMsgRefId.guildRecruit, { guildId: guild.id }, guild.name),
    );
  },
  [CmdCode.GuildApplyList]: (player) => ({
    players: requireOfficerGuild(player).applicants.map((id) => profileWithPresence(requirePlayer(player.world, id))),
  }),
  [CmdCode.GuildProcessApply]: (player, { type, targetId }) => {
    const guild = requireOfficerGuild(player);
    const isForAll = type === CmdApplyAction.ALLOW_ALL || type === CmdApplyAction.REJECT_ALL;
    const chosen = guild.applicants.filter((id) => isForAll || id === targetId);
    if (chosen.length === 0 && !isForAll) throw new Refusal('这份申请已经处理过了');
    if (type === CmdApplyAction.ALLOW || type === CmdApplyAction.ALLOW_ALL) {
      if (memberCountOf(guild) + chosen.length > guildLevelOf(guild).memberLimit)
        throw new Refusal('商会里坐不下这么多人');
      // After admitting a single applicant, the officer's client raises the member count itself. Don't send the new
      // count to that client.
      const by = isForAll ? undefined : player;
      for (const id of chosen) addGuildMember(guild, requirePlayer(player.world, id), by);
    }
    guild.applicants = guild.applicants.filter((id) => !chosen.includes(id));
    return { type, targetId };
  },

  [CmdCode.GuildSkillList]: (player) => ({ guildSkillInfos: guildSkillsOf(requireGuild(player)) }),
  [CmdCode.GuildSkillLevelUp]: (player, { refId }) => {
    const guild = requireGuild(player);
    const level = guild.skills[refId] ?? 0;
    if (level >= (guildSkillRows.limit(guildLevelOf(guild).refId, refId)?.maxLevel ?? 0))
      throw new Refusal('商会等级还不够');
    deduct(player, resolveGoods(guildSkillRows.level(refId, level)!.cost));
    raiseGuildSkill(player, guild, refId);
    return { guildSkillInfo: { refId, level: level + 1 } };
  },

  [CmdCode.GuildNominate]: (player, { targetId, type }) => {
    nominate(player, requireMember(requireGuild(player), player, targetId), type);
    return { targetId, type };
  },
  [CmdCode.GuildKickMember]: (player, { targetPlayerId }) => {
    const guild = requireOfficerGuild(player);
    const member = requireMember(guild, player, targetPlayerId);
    if (!mayManageMember(jobIn(guild, player), jobIn(guild, member))) throw new Refusal('你在商会里的职位还不能这样做');
    removeGuildMember(guild, member, eGuildLog.expelled);
    if (!member.isNeighbour) sendMail(member, 1, '离开商会', '你被请出了商会。梅街很大，总有适合你的地方。');
    return { targetPlayerId };
  },
  [CmdCode.GuildExit]: (player) => {
    const guild = requireGuild(player);
    if (jobIn(guild, player) === PRESIDENT && player.world.clock.now() < succession(guild).at + SUCCESSION_LOCK) {
      throw new Refusal('会长之位刚交到你手里，两分钟后才能解散商会');
    }
    for (const one of removeGuildMember(guild, player)) {
      if (one !== player && !one.isNeighbour)
        sendMail(one, 1, '商会解散了', '会长解散了商会。梅街很大，总有适合你的地方。');
    }
    const lost = Math.floor((ownedCount(player, CONTRIBUTION) * constantNumber('GUILD_EXIT_COST_RATIO')) / 10_000);
    if (lost > 0) deduct(player, [{ id: CONTRIBUTION, count: lost }]);
  },
};

const appliedBy = (player: Player): number[] =>
  guildsOnServer(player)
    .filter(({ applicants }) => applicants.includes(player.id))
    .map(({ id }) => id);

/**
 * Promotes the member with the highest contribution in each job if the next higher job has a vacancy. Runs weekly in
 * guilds whose president is a bot.
 */
function promote(world: World, guild: Guild): void {
  for (const [from, to] of [
    [ELITE, VICE_PRESIDENT],
    [MEMBER, ELITE],
  ] as const) {
    const jobs = Object.values(guild.members).map(({ job }) => job);
    const best = membersOf(world, guild).find((member) => guild.members[member.id]!.job === from);
    if (best && jobs.filter((job) => job === to).length < maxJobHolders(guildLevelOf(guild), to))
      setMemberJob(guild, best, to);
  }
}

export function start(world: World): void {
  world.events.on('profile', (player, record) => {
    record.guildId = guildOf(player)?.id ?? 0;
  });
  world.events.on('card', (player, card) => {
    card.guildName = guildOf(player)?.name ?? '';
  });
  world.events.on('joinedGuild', (player) => {
    for (const guild of guildsOnServer(player)) guild.applicants = guild.applicants.filter((id) => id !== player.id);
  });
  // Reject applications from players who left the guild or were expelled less than an hour ago.
  world.events.on('leftGuild', (player, { id }) => {
    rejectedUntil(player)[id] = world.clock.now() + REJECTION_TIME;
  });
  const all = (): Guild[] => representativeBots(world).flatMap(guildsOnServer);
  world.clock.each('day', () => {
    for (const guild of all())
      if (!guildHasPlayers(world, guild)) addGuildExp(world, guild, DAILY_EXP * memberCountOf(guild));
  });
  world.clock.each('week', () => {
    // Skip guilds whose president is a real player, who appoints members personally.
    for (const guild of all()) if (presidentOf(world, guild).isNeighbour) promote(world, guild);
  });
}
