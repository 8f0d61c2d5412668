import { buttons } from './buttons';
import { dialogs } from './dialogs';
import { items } from './items';
import { login } from './login';
import { maps } from './maps';
import { player } from './player';
import { units } from './units';

/** Every text of the interface by its short key. A feature's texts stand in a file of its own. */
export const texts = {
  ...units,
  ...buttons,
  ...dialogs,
  ...login,
  ...items,
  ...maps,
  ...player,
};
