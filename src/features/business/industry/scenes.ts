import { IndustryScene1UI } from '#ui/industry/scene/IndustryScene1';
import { IndustryScene2UI } from '#ui/industry/scene/IndustryScene2';
import { IndustryScene3UI } from '#ui/industry/scene/IndustryScene3';
import { IndustryScene4UI } from '#ui/industry/scene/IndustryScene4';
import { IndustryScene5UI } from '#ui/industry/scene/IndustryScene5';
import { IndustryScene6UI } from '#ui/industry/scene/IndustryScene6';
import { IndustryScene7UI } from '#ui/industry/scene/IndustryScene7';
import { IndustryScene8UI } from '#ui/industry/scene/IndustryScene8';
import { interior } from './interior';

export class IndustryScene1 extends interior(IndustryScene1UI, 1) {}
/** Room of shop 2, the jeweller's. The seats at its two round tables are reserved for five particular characters. */
export class IndustryScene2 extends interior(IndustryScene2UI, 2, [31213, 31215]) {}
/** Room of shop 3, the teahouse. */
export class IndustryScene3 extends interior(IndustryScene3UI, 3) {}
/** Room of shop 4, the perfumery. */
export class IndustryScene4 extends interior(IndustryScene4UI, 4) {}
/** Room of shop 5, the patisserie. */
export class IndustryScene5 extends interior(IndustryScene5UI, 5) {}
/** Room of shop 6, the florist's. */
export class IndustryScene6 extends interior(IndustryScene6UI, 6) {}
/** Room of shop 7, the bookshop. */
export class IndustryScene7 extends interior(IndustryScene7UI, 7) {}
export class IndustryScene8 extends interior(IndustryScene8UI, 8) {}
