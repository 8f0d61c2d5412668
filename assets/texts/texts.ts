import { attributes } from './attributes';
import { buildings } from './buildings';
import { buttons } from './buttons';
import { dialogs } from './dialogs';
import { email } from './email';
import { funcOpen } from './funcOpen';
import { items } from './items';
import { login } from './login';
import { mainCity } from './mainCity';
import { makeMoney } from './makeMoney';
import { maps } from './maps';
import { player } from './player';
import { shop } from './shop';
import { tasks } from './tasks';
import { units } from './units';

/** Every text of the interface by its short key. A feature's texts stand in a file of its own. */
export const texts = {
  ...units,
  ...mainCity,
  ...buttons,
  ...dialogs,
  ...login,
  ...items,
  ...maps,
  ...player,
  ...buildings,
  ...makeMoney,
  ...funcOpen,
  ...email,
  ...shop,
  ...tasks,
  ...attributes,
};
