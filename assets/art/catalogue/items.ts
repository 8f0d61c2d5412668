import { findPerson } from '../cast';
import { garmentIcon, suitIcon } from '../clothes/icons';
import { garmentKinds } from '../clothes/pieces';
import { type IconName, iconArt, iconNames } from '../icons';
import { findFixedParts } from '../looks';
import { avatar, roundAvatar } from '../people';
import { avatarFrameArt, chatBubble } from '../personal';
import { pet } from '../pets';
import { gold, lilac, mint, skyBlue } from '../solids';
import { type Art, art, circle, drawEach, group, hash, verticalGradient } from '../svg';
import { bagItemArt } from '../things';
import { plan } from '../things/plan';
import { vehicle } from '../vehicles';
import { personOfAvatar } from './kit';
import { choose, type PictureRule } from './request';
import { guessIcon } from './words';

const currencies: Record<string, IconName> = { '100001': 'money', '100002': 'diamond', '100005': 'ingot' };

/** Ids of clothes: 500000 + 1000 x kind + number of the outfit. Kind 0 is the whole outfit. */
const CLOTHES = /^5(\d\d)(\d{3})$/;

function clothes(name: string): Art | undefined {
  const [, kind = '', number = ''] = CLOTHES.exec(name) ?? [];
  if (!number) return undefined;
  const garment = garmentKinds[Number(kind) - 1];
  return garment ? garmentIcon(garment, name) : suitIcon(Number(number));
}

/** Colour variants of an icon, by the second part of the name: "ticket-gold". */
const tints: Record<string, string> = { gold, lilac, mint, sky: skyBlue };

/** Vehicles and pets. The bag shows their usual pictures, scaled to the size of an icon. */
const companions = [
  ['VehicleRef', vehicle],
  ['PetRef', pet],
] as const;

function fitted({ width, height, body }: Art): Art {
  const scale = ICON / Math.max(width, height);
  return art(ICON, ICON, group(body, { x: (ICON - width * scale) / 2, y: (ICON - height * scale) / 2, scale }));
}
const ICON = 100;

/** Avatars, avatar frames and chat bubbles, by id. */
const personal: readonly (readonly [RegExp, (name: string) => Art])[] = [
  [/^11\d{4}$/, (name) => roundAvatar(personOfAvatar(name))],
  [
    /^(?:12\d{4}|17\d{5})$/,
    (name) => {
      const { width, height, body } = avatarFrameArt(Number(name));
      return art(
        width,
        height,
        circle(width / 2, height / 2, width * 0.4, verticalGradient('#ffffff', '#ffe9d6')) + body,
      );
    },
  ],
  [
    /^(?:13\d{4}|18\d{5})$/,
    (name) => {
      const { width, height, body } = chatBubble(Number(name));
      return art(width, height, body + drawEach([52, 77, 102], (x) => circle(x, 58, 8, '#b98a78')));
    },
  ],
];

/** Blueprint for making a garment: "plan-503109". */
const PLAN = /^plan-/;

/** Picture of an item in the bag, by name or id. */
function item(name: string): Art {
  if (PLAN.test(name)) return plan(item(name.replace(PLAN, '')));
  const ware = bagItemArt(name);
  if (ware) return ware;
  const [kind, tint = ''] = name.split('-');
  const icon = currencies[name] ?? iconNames.find((one) => one === kind);
  if (icon) return iconArt(icon, tints[tint]);
  const piece = clothes(name);
  if (piece) return piece;
  if (findPerson(name)) return avatar(name);
  const own = personal.find(([pattern]) => pattern.test(name));
  if (own) return fitted(own[1](name));
  const companion = companions.find(([table]) => findFixedParts(table, name));
  if (companion) return fitted(companion[1](Number(name), findFixedParts(companion[0], name)));
  return hash(name) % 4 ? iconArt(guessIcon(name)) : garmentIcon(choose(garmentKinds, `${name} kind`), name);
}

export const itemPictureRules: readonly PictureRule[] = [[/(^|\/)(?:item|clothes)\/[^/]+$/, ({ name }) => item(name)]];
