import { type DriverMethods, waitForViews } from './waitForViews';

type Player = DriverMethods<'tap' | 'type' | 'text' | 'views' | 'advance'>;

export const password = 'plum-petals-7';

/** Starts the game as a new player: accepts the terms on the first page, registers an account and logs in. */
export async function enter(game: Player, name = 'alin'): Promise<void> {
  await game.tap('btnOk');
  await signUp(game, name, 'check');
}

/** Registers an account, taps the controls in `first`, such as the checkbox for the terms, and enters the game. */
export const signUp = (game: Player, name: string, ...first: string[]): Promise<void> =>
  passLogin(game, name, ['labReg', 'btnLogin'], first);

/** Logs in with an existing account and enters the game. */
export const logInAgain = (game: Player, name = 'alin'): Promise<void> => passLogin(game, name, ['btnLogin'], []);

async function passLogin(game: Player, name: string, account: readonly string[], first: readonly string[]) {
  await game.type('inputUsername', name);
  await game.type('inputPassword', password);
  for (const control of account) await game.tap(control);
  // A cover blocks all taps until the server list has loaded.
  await waitForViews(game, async (views) => !views.includes('AccountDialog') && (await game.text('textDis')) !== '');
  for (const control of [...first, 'btnLogin']) await game.tap(control);
  await waitForViews(game, (views) => !views.includes('LoginView'));
}
