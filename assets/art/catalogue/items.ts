import { known } from '../cast';
import { garmentIcon, suitIcon } from '../clothes/icons';
import { garmentKinds } from '../clothes/pieces';
import { type IconName, iconArt, iconNames } from '../icons';
import { lookIn } from '../looks';
import { avatar } from '../people';
import { pet } from '../pets';
import { gold, lilac, mint, sky } from '../solids';
import { type Art, art, group, hash } from '../svg';
import { vehicle } from '../vehicles';
import { choose, type Rule } from './request';
import { iconFor } from './words';

const currencies: Record<string, IconName> = { '100001': 'money', '100002': 'diamond', '100005': 'ingot' };

/** A piece of clothing is 500000 + 1000 x its kind + a number; a suit has no kind. */
const CLOTHES = /^5(\d\d)(\d{3})$/;

function clothes(name: string): Art | undefined {
  const [, kind = '', number = ''] = CLOTHES.exec(name) ?? [];
  if (!number) return undefined;
  const garment = garmentKinds[Number(kind) - 1];
  return garment ? garmentIcon(garment, name) : suitIcon(Number(number));
}

/** "ticket-gold": things that look alike are told apart by their colour. */
const tints: Record<string, string> = { gold, lilac, mint, sky };

/** Vehicles and pets look in the bag as they do outside. */
const companions = [
  ['VehicleRef', vehicle],
  ['PetRef', pet],
] as const;

function fitted({ width, height, body }: Art): Art {
  const scale = ICON / Math.max(width, height);
  return art(ICON, ICON, group(body, { x: (ICON - width * scale) / 2, y: (ICON - height * scale) / 2, scale }));
}
const ICON = 100;

/** The things of the bag: by name, else by their number. */
function item(name: string): Art {
  const [thing, tint = ''] = name.split('-');
  const icon = currencies[name] ?? iconNames.find((one) => one === thing);
  if (icon) return iconArt(icon, tints[tint]);
  const piece = clothes(name);
  if (piece) return piece;
  if (known(name)) return avatar(name);
  const companion = companions.find(([table]) => lookIn(table, name));
  if (companion) return fitted(companion[1](Number(name), lookIn(companion[0], name)));
  return hash(name) % 4 ? iconArt(iconFor(name)) : garmentIcon(choose(garmentKinds, `${name} kind`), name);
}

export const itemRules: readonly Rule[] = [[/(^|\/)(?:item|clothes)\/[^/]+$/, ({ name }) => item(name)]];
