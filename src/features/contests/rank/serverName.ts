import { Language } from '#framework/Language';
import { AccountManager } from '#platform/login/AccountManager';

/** Name of a server, or its number if the server list doesn't contain it. */
export const serverName = (id: number): string => AccountManager.it.getServerById(id)?.name ?? `${id}${Language.x32}`;
