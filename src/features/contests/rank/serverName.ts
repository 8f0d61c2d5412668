import { Language } from '#framework/Language';
import { AccountManager } from '#platform/login/AccountManager';

export const serverName = (id: number): string => AccountManager.it.getServerById(id)?.name ?? `${id}${Language.x32}`;
