import { Accounts } from '#world/Accounts';
import { Clock } from '#world/Clock';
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
    store.close();
  }
}

function openStore(folder: string): Store {
  try {
    return new Store(folder, Date.now());
  } catch (error) {
    throw error instanceof FolderInUseError ? new UserError(error.message) : error;
  }
}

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
    Object.assign(role, { account: 'deleted', nickname: `已注销${role.playerId}`, visit: undefined });
    delete role.features.person;
    delete role.features.home;
  }
  const isOwn = (entry: any): boolean =>
    ids.includes(entry?.sender?.playerId) || (entry?.lines && entry.people?.some((id: number) => ids.includes(id)));
  // Chat messages have a sender, private chats two people.
  data.servers = JSON.parse(JSON.stringify(data.servers ?? {}), (_, value) =>
    Array.isArray(value) ? value.filter((entry) => !isOwn(entry)) : value,
  );
}
