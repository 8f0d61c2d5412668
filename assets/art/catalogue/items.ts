import { known } from '../cast';
import { type GarmentKind, garmentIcon } from '../figure';
import { type IconName, iconArt, iconNames } from '../icons';
import { avatar } from '../people';
import { type Art, hash } from '../svg';
import { choose, type Rule } from './request';
import { iconFor } from './words';

const currencies: Record<string, IconName> = { '100001': 'money', '100002': 'diamond', '100005': 'ingot' };

/** A piece of clothing is 500000 + 1000 x its kind + a number; a suit has no kind. The icon shows what she wears. */
const CLOTHES = /^5(\d\d)(\d{3})$/;
const worn: Readonly<Record<number, GarmentKind>> = {
  3: 'coat',
  4: 'top',
  5: 'skirt',
  6: 'dress',
  7: 'socks',
  8: 'shoes',
  10: 'necklace',
  11: 'handheld',
  12: 'train',
};

function clothes(name: string): Art | undefined {
  const [, kind = '', number = ''] = CLOTHES.exec(name) ?? [];
  if (!number) return undefined;
  if (kind === '00') return garmentIcon('dress', `506${number}`);
  const garment = worn[Number(kind)];
  return garment ? garmentIcon(garment, name) : iconArt(kind === '09' ? 'ring' : 'hairpin');
}

/** The things of the bag: by name, else by their number. */
function item(name: string): Art {
  const icon = currencies[name] ?? iconNames.find((one) => one === name);
  if (icon) return iconArt(icon);
  const piece = clothes(name);
  if (piece) return piece;
  if (known(name)) return avatar(name);
  return hash(name) % 4
    ? iconArt(iconFor(name))
    : garmentIcon(choose<GarmentKind>(['dress', 'top', 'skirt', 'coat', 'shoes', 'handheld'], `${name} kind`), name);
}

export const itemRules: readonly Rule[] = [[/(^|\/)item\/[^/]+$/, ({ name }) => item(name)]];
