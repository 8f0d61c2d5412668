/*
 * Merges eleven groups of SVG markup into one table and looks up an item's drawing there by icon
 * name. Should two groups share a name, the group spread later wins.
 */
import { type Art, art } from './svg';
import { books } from './things/books';
import { boxes } from './things/boxes';
import { feelings } from './things/feelings';
import { foods } from './things/foods';
import { gems } from './things/gems';
import { honours } from './things/honours';
import { lamps } from './things/lamps';
import { materials } from './things/materials';
import { papers } from './things/papers';
import { plants } from './things/plants';
import { wares } from './things/wares';

/** Item pictures, 100 x 100, by the item's `icon` in `ItemRef`. `catalogue/items.ts` draws all other items. */
const things: Readonly<Record<string, string>> = {
  ...books,
  ...boxes,
  ...feelings,
  ...foods,
  ...gems,
  ...honours,
  ...lamps,
  ...materials,
  ...papers,
  ...plants,
  ...wares,
};

export const bagItemArt = (name: string): Art | undefined => {
  const body = things[name];
  // Names that are not in the table give undefined rather than a blank picture.
  return body ? art(100, 100, body) : undefined;
};
