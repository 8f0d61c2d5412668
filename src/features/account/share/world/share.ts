import type { ActionName } from '#data/ref/countedActions';
import { wxRewardRef } from '#features/account/wxFunction/tables';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdSharePlayerVO, type CmdShareTaskVO, CmdShareType, TaskState } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { constantNumber, constantText } from '#world/kit/constants';
import { definePlayerState } from '#world/kit/defineState';
import { grant, resolveGoods } from '#world/kit/goods';
import { avatarLookOf, botsOf, publicProfile } from '#world/kit/people';
import { resetDaily } from '#world/kit/resetDaily';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { shareCooldown } from '../ShareRules';
import { shareConfigRef, shareTaskRef } from '../tables';

const configs = loadRows(shareConfigRef);
const tasks = loadRows(shareTaskRef);
const hostRewards = loadRows(wxRewardRef);

interface Shares {
  /** Day on which `counts` (own shares) and `cameToday` (invited friends who joined) were counted. */
  day: number;
  counts: Partial<Record<CmdShareType, number>>;
  cameToday: number;
  readonly last: Partial<Record<CmdShareType, number>>;
  readonly friends: number[];
  inviter: number;
  readonly claimed: number[];
  /** Ids of the mini-game host's rewards that the player has claimed. */
  readonly hostRewards: number[];
}

const BOT_INVITEES = 6;

const memory = definePlayerState<Shares>(
  'share',
  () => ({ day: 0, counts: {}, cameToday: 0, last: {}, friends: [], inviter: 0, claimed: [], hostRewards: [] }),
  (player) => ({
    friends: botsOf(player)
      .slice(-BOT_INVITEES)
      .map(({ id }) => id),
  }),
);

const sharesOf = (player: Player): Shares => resetDaily(memory(player), player.world, { counts: {}, cameToday: 0 });

/** Characters of invitation codes. Excludes 0, 1, I and O, which are easily confused. */
const CODE_LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
const CODE_LENGTH = 6;
/** Factor that scrambles player ids into invitation codes. Must be odd, so that each player id has a different code. */
const CODE_FACTOR = 0x2c9277b5n;

function codeOf({ id }: Player): string {
  const mixed = Number((BigInt(id) * CODE_FACTOR) % BigInt(CODE_LETTERS.length ** CODE_LENGTH));
  return Array.from({ length: CODE_LENGTH }, (_, at) => CODE_LETTERS[Math.floor(mixed / 32 ** at) % 32]).join('');
}

function findCodeOwner(world: World, code: string): Player {
  const wanted = code.trim().toUpperCase();
  const owner = world.played.find((player) => codeOf(player) === wanted);
  if (!owner) throw new Refusal('没有这个邀请码，请再看一看');
  return owner;
}

function toShareProfile(person: Player, viewer: Player): MessageBody<CmdSharePlayerVO> {
  const { playerId, serverId, nickname, identityRefId, level, vipLevel, makeMoneySpeed } = publicProfile(person);
  const selfServer = serverId === viewer.record.serverId;
  return {
    playerId,
    serverId,
    nickname,
    identityRefId,
    level,
    vipLevel,
    makeMoneySpeed,
    selfServer,
    ...avatarLookOf(person),
  };
}

const inviteesOf = (player: Player): Player[] =>
  sharesOf(player).friends.flatMap((id) => player.world.players.get(id) ?? []);

/** Amount that an invited friend adds to the progress of a task, by task type: grade, income or VIP level. */
const TASK_AMOUNTS: Readonly<Record<number, (friend: Player) => number>> = {
  1: ({ record }) => record.identityRefId,
  2: (friend) => Number(publicProfile(friend).makeMoneySpeed ?? 0),
  3: ({ record }) => record.vipLevel,
};

function taskOf(player: Player, { refId, type, count: goal }: (typeof tasks)[number]): MessageBody<CmdShareTaskVO> {
  const count = inviteesOf(player).reduce((sum, friend) => sum + TASK_AMOUNTS[type]!(friend), 0);
  const isClaimed = sharesOf(player).claimed.includes(refId);
  const reached = count >= goal ? TaskState.Achieved : TaskState.Accepted;
  return { refId, count: Math.min(count, goal), state: isClaimed ? TaskState.Finished : reached };
}

const tasksOf = (player: Player) => tasks.map((row) => taskOf(player, row));

function notifyInviter(friend: Player): void {
  const inviter = friend.world.players.get(memory(friend).inviter);
  inviter?.tell(CmdCode.ShareUpdateBc, {
    infos: [toShareProfile(friend, inviter)],
    tasks: tasksOf(inviter),
    dailyInviteCount: sharesOf(inviter).cameToday,
  });
}

/** Whether a player can be the inviter of another player: neither a bot nor a role of the same account. */
const canInvite = (inviter: Player | undefined, { record }: Player): inviter is Player =>
  !!inviter && !inviter.isNeighbour && inviter.record.account !== record.account;

function bindInviter(player: Player, inviter: Player): void {
  memory(player).inviter = inviter.id;
  const own = sharesOf(inviter);
  own.friends.push(player.id);
  own.cameToday++;
  notifyInviter(player);
}

const infoOf = (player: Player, type: CmdShareType) => {
  const { counts, last } = sharesOf(player);
  return { type, count: counts[type] ?? 0, lastShareTime: last[type] ?? 0 };
};

export const requestHandlers: Handlers = {
  [CmdCode.ShareInfo]: (player) => {
    const { cameToday, inviter: id } = sharesOf(player);
    const inviter = player.world.players.get(id);
    return {
      infos: configs.map(({ refId }) => infoOf(player, refId)),
      tasks: tasksOf(player),
      inviter: inviter && toShareProfile(inviter, player),
      invitees: inviteesOf(player).map((friend) => toShareProfile(friend, player)),
      dailyInviteCount: cameToday,
      InvitationCode: codeOf(player),
    };
  },
  [CmdCode.Share]: (player, { type }) => {
    const config = configs.get(type);
    const { count, lastShareTime } = infoOf(player, type);
    const now = player.world.clock.now();
    if (!config || shareCooldown(lastShareTime, config.CDTime, now) > 0)
      throw new Refusal('刚刚分享过，歇一会儿再来吧');
    // Don't limit invitations here: they count when a friend joins, not when the player shares.
    if (type !== CmdShareType.FriendShare && count >= config.shareCount) throw new Refusal('今天的分享次数用完了');
    const own = sharesOf(player);
    own.counts[type] = count + 1;
    own.last[type] = now;
    return { info: infoOf(player, type), reward: grant(player, resolveGoods(config.reward)) };
  },
  [CmdCode.ShareTaskReward]: (player, { taskRefId }) => {
    const row = tasks.get(taskRefId);
    if (!row || taskOf(player, row).state !== TaskState.Achieved) throw new Refusal('奖励还不能领');
    sharesOf(player).claimed.push(taskRefId);
    return { task: taskOf(player, row), reward: grant(player, resolveGoods(row.reward)) };
  },
  [CmdCode.ShareInvitationCode]: (player, { InvitationCode }) => ({
    playerId: findCodeOwner(player.world, InvitationCode).id,
  }),
  [CmdCode.ShareInvitationBinding]: (player, { targetId }) => {
    const inviter = player.world.players.get(targetId);
    if (!canInvite(inviter, player)) throw new Refusal('没有找到这位好友');
    if (sharesOf(player).inviter) throw new Refusal('你已经填写过邀请码了');
    if (player.record.level >= constantNumber('nativeInviteLv')) throw new Refusal('等级太高，不能再填写邀请码了');
    bindInviter(player, inviter);
    return { reward: grant(player, resolveGoods(constantText('nativeInviteReward'))) };
  },

  [CmdCode.WxRewardInfo]: (player) => ({ rewardId: sharesOf(player).hostRewards }),
  [CmdCode.WxReward]: (player, { rewardId }) => {
    const row = hostRewards.get(rewardId);
    const taken = sharesOf(player).hostRewards;
    if (!row || taken.includes(rewardId)) throw new Refusal('这份奖励已经领过了');
    taken.push(rewardId);
    return { rewardId, reward: grant(player, resolveGoods(row.reward)) };
  },
};

/** Actions of an invited friend that can change the progress of the inviter's tasks. */
const PROGRESS_ACTIONS: readonly ActionName[] = ['grade', 'hire', 'level', 'charge'];

export function start(world: World): void {
  world.events.on('happened', (player, what) => {
    if (PROGRESS_ACTIONS.includes(what) && memory(player).inviter) notifyInviter(player);
  });
  world.events.on('invited', (player, inviterId) => {
    const inviter = world.players.get(inviterId);
    if (canInvite(inviter, player)) bindInviter(player, inviter);
  });
}
