import { jobAuthority } from '#features/guilds/guild/GuildRules';
import { CmdMemberType } from '#protocol/net';
import { Accounts } from '#world/Accounts';
import { Clock } from '#world/Clock';
import type { Guild } from '#world/kit/guilds';
import { FolderInUseError } from '#world/lockFolder';
import { Store, type WorldData } from '#world/Store';
import { UserError } from './lib/UserError';

/** Resets the password of an account, or deletes the account. The game server that uses `folder` must not run. */
export async function run(
  [task, name]: readonly [task: string, name: string],
  { folder = '.world' } = {},
): Promise<void> {
  if (task !== 'password' && task !== 'delete')
    throw new UserError(`Unknown task "${task}". The tasks are "password" and "delete".`);
  const store = openStore(folder);
  try {
    if (!Object.hasOwn(store.data.accounts, name)) throw new UserError(`There is no account "${name}".`);
    const clock = new Clock(Date.now, store.data.clockAhead);
    const password = task === 'password' && (await new Accounts(store, clock).resetPassword(name));
    if (!password) deleteAccount(store.data, name);
    store.save();
    console.log(password ? `New password: ${password}` : `Deleted the account "${name}".`);
  } finally {
    await store.close();
  }
}

function openStore(folder: string): Store {
  try {
    return new Store(folder, Date.now());
  } catch (error) {
    throw error instanceof FolderInUseError ? new UserError(error.message) : error;
  }
}

const DELETED = 'deleted';

/**
 * Deletes an account with the player's names, texts and chat messages. The player's shops stay without an owner,
 * because friends and guilds refer to them.
 */
function deleteAccount(data: WorldData, name: string): void {
  delete data.accounts[name];
  const roles = data.players.filter(({ account }) => account.replace(/^\d+_/, '') === name);
  const ids = roles.map(({ playerId }) => playerId);
  for (const role of roles) {
    // No login leads to a role with this account.
    Object.assign(role, { account: DELETED, nickname: `已注销${role.playerId}`, visit: undefined });
    delete role.features.person;
    delete role.features.home;
  }
  for (const id of ids) replacePresident(data, id);
  const isOwn = (entry: any): boolean =>
    ids.includes(entry?.sender?.playerId) || (entry?.lines && entry.people?.some((id: number) => ids.includes(id)));
  // Chat messages have a sender, private chats two people.
  data.servers = JSON.parse(JSON.stringify(data.servers ?? {}), (_, value) =>
    Array.isArray(value) ? value.filter((entry) => !isOwn(entry)) : value,
  );
}

/**
 * If a player is president of a guild, makes another member president: real players before bots, then by job and
 * contribution.
 */
function replacePresident({ players, servers = {} }: WorldData, playerId: number): void {
  const guilds = Object.values(servers).flatMap((own) => (own.guilds as { guilds: Guild[] } | undefined)?.guilds ?? []);
  const led = guilds.find(({ members }) => members[playerId]?.job === CmdMemberType.PRESIDENT);
  if (!led) return;
  const accounts = new Map(players.map((player) => [player.playerId, player.account]));
  const [heir] = Object.entries(led.members)
    .map(([id, member]) => ({ member, account: accounts.get(Number(id)) }))
    .filter(({ account }) => account !== DELETED)
    .sort(
      (a, b) =>
        Number(!!b.account) - Number(!!a.account) ||
        jobAuthority(b.member.job) - jobAuthority(a.member.job) ||
        b.member.contribution - a.member.contribution,
    );
  if (!heir) return;
  heir.member.job = CmdMemberType.PRESIDENT;
  led.members[playerId]!.job = CmdMemberType.MEMBER;
}
