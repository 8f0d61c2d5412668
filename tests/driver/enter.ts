import { type Played, waitForViews } from './waitForViews';

type Player = Played<'tap' | 'type' | 'text' | 'views' | 'advance'>;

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
export const logInAgain = (game: Player, name = 'alin'): Promise<void> => passLogin(game, name, ['btnLogin'], []);

async function passLogin(game: Player, name: string, account: readonly string[], first: readonly string[]) {
  await game.type('inputUsername', name);
  await game.type('inputPassword', password);
  for (const control of account) await game.tap(control);
  // Until the servers are there, a veil lies over the page and takes the taps.
  await waitForViews(game, async (views) => !views.includes('AccountDialog') && (await game.text('textDis')) !== '');
  for (const control of [...first, 'btnLogin']) await game.tap(control);
  await waitForViews(game, (views) => !views.includes('LoginView'));
}
