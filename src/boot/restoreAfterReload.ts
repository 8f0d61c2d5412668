import { ViewMgr } from '#framework/view/ViewMgr';
import { AccountManager } from '#platform/login/AccountManager';
import type { LoginResult, ReplyCallback } from '#platform/sdk/SdkPlatform';
import type { LoginViewUI } from '#ui/platform/login/LoginView';
import type { Driver } from './driver';
import { openView } from './views';

const SESSION_KEY = 'comeBack';

interface SavedSession {
  readonly account: LoginResult;
  /**
   * Open views, the bottom one first. `args` is missing if JSON can't store the arguments: the view then opens with
   * sample arguments.
   */
  readonly views: readonly { readonly name: string; readonly args?: unknown }[];
}

/** Restores the login and the open views after the development server has reloaded the page. */
export function restoreAfterReload(driver: Driver): void {
  const note = sessionStorage.getItem(SESSION_KEY);
  import.meta.hot?.on('vite:beforeFullReload', saveSession);
  // Keep the note until everything is restored: the page may reload again before.
  if (note) void restoreSession(JSON.parse(note), driver).finally(() => sessionStorage.removeItem(SESSION_KEY));
}

function saveSession(): void {
  if (sessionStorage.getItem(SESSION_KEY)) return;
  const names = ViewMgr.it.getNameList().split(',');
  const account = AccountManager.it.getAccountInfo();
  if (!account || names.includes('LoginView')) return;
  const views = names.slice(1).map((name) => {
    const { args } = ViewMgr.it.getMediator(name)!;
    return { name, ...(isSerializable(args) && { args }) };
  });
  const { openId, token, userType } = account;
  sessionStorage.setItem(
    SESSION_KEY,
    JSON.stringify({ account: { openId, token, userType }, views } satisfies SavedSession),
  );
}

async function restoreSession({ account, views }: SavedSession, driver: Driver): Promise<void> {
  await driver.until(() => driver.views().includes('AccountDialog'));
  const reply = ViewMgr.it.getMediator('AccountDialog')!.args as ReplyCallback;
  ViewMgr.it.popByName('AccountDialog');
  reply(account);
  await driver.until(() => !!AccountManager.it.getLoginServer() && !!AccountManager.it.getRoles());
  // Don't tap the button: a notice may cover it.
  (ViewMgr.it.getMediator('LoginView')!.view as LoginViewUI).btnLogin.event('click');
  while (driver.views().includes('LoginView')) await driver.nextFrame();
  for (const { name, args } of views) await openView(name, args);
}

/** Whether a value contains only plain data, which can be stored as JSON: no functions and no class instances. */
function isSerializable(value: unknown): boolean {
  if (typeof value !== 'object' || value === null) return typeof value !== 'function' && typeof value !== 'bigint';
  const type = Object.getPrototypeOf(value);
  return (type === Object.prototype || type === Array.prototype) && Object.values(value).every(isSerializable);
}
