import type { Driver } from '../../src/boot/driver';

/** What both drivers do alike. */
type Player = { [K in 'tap' | 'type' | 'views' | 'settle']: (...args: Parameters<Driver[K]>) => unknown };

/** From the first page into the game, as somebody who was never here. */
export async function enter(game: Player, name = 'alin'): Promise<void> {
  await game.tap('btnOk');
  await game.type('inputUsername', name);
  await game.type('inputPassword', 'petals');
  await game.tap('labReg');
  await game.tap('btnLogin');
  await game.tap('check');
  await game.tap('btnLogin');
  while (((await game.views()) as string[]).includes('LoginView')) await game.settle();
}
