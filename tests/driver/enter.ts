import type { Driver } from '../../src/boot/driver';

/** What both drivers do alike. */
type Player = { [K in 'tap' | 'type' | 'text' | 'views' | 'advance']: (...args: Parameters<Driver[K]>) => unknown };

/** Asks whether to try again when something on the way fails. */
const TROUBLE = 'CommonAlertDialog';

/** A new machine first makes every file that the game loads here. */
const PATIENCE = 90_000;

export const password = 'plum-petals-7';

/** From the first page into the game, as somebody who was never here. */
export async function enter(game: Player, name = 'alin'): Promise<void> {
  await game.tap('btnOk');
  await logIn(game, name, 'check');
}

/** Makes an account and takes it into the game. */
export const logIn = (game: Player, name: string, ...first: string[]): Promise<void> =>
  passLogin(game, name, ['labReg', 'btnLogin'], first);

/** Takes an account that was here before back into the game. */
export const comeBack = (game: Player, name = 'alin'): Promise<void> => passLogin(game, name, ['btnLogin'], []);

async function passLogin(game: Player, name: string, account: readonly string[], first: readonly string[]) {
  await game.type('inputUsername', name);
  await game.type('inputPassword', password);
  for (const control of account) await game.tap(control);
  // Until the servers are there, a veil lies over the page and takes the taps.
  await patiently(game, async (views) => !views.includes('AccountDialog') && (await game.text('textDis')) !== '');
  for (const control of [...first, 'btnLogin']) await game.tap(control);
  await patiently(game, (views) => !views.includes('LoginView'));
}

async function patiently(game: Player, holds: (views: string[]) => boolean | Promise<boolean>): Promise<void> {
  const start = performance.now();
  for (;;) {
    const views = (await game.views()) as string[];
    if (await holds(views)) return;
    if (views.includes(TROUBLE)) throw new Error(`The way into the game ends: ${await game.text(TROUBLE)}`);
    if (performance.now() - start > PATIENCE) throw new Error('The way into the game does not end.');
    // A frame at a time: what the servers answer takes real time, and a leap would count as their silence.
    await game.advance(0);
  }
}
