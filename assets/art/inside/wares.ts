import { food } from './wares/food';
import { pastimes } from './wares/pastimes';
import { scents } from './wares/scents';
import { wear } from './wares/wear';

/** Drawings of goods in shops, by name. */
export const wares = { ...wear, ...food, ...scents, ...pastimes };

export type WareName = keyof typeof wares;
