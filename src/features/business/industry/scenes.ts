import { IndustryScene1UI } from '#ui/industry/scene/IndustryScene1';
import { IndustryScene2UI } from '#ui/industry/scene/IndustryScene2';
import { IndustryScene3UI } from '#ui/industry/scene/IndustryScene3';
import { IndustryScene4UI } from '#ui/industry/scene/IndustryScene4';
import { IndustryScene5UI } from '#ui/industry/scene/IndustryScene5';
import { IndustryScene6UI } from '#ui/industry/scene/IndustryScene6';
import { IndustryScene7UI } from '#ui/industry/scene/IndustryScene7';
import { IndustryScene8UI } from '#ui/industry/scene/IndustryScene8';
import { createRoomClass } from './createRoomClass';

export class IndustryScene1 extends createRoomClass(IndustryScene1UI, 1) {}
/** Room of shop 2, the jeweller's. The seats at its two round tables are reserved for five particular characters. */
export class IndustryScene2 extends createRoomClass(IndustryScene2UI, 2, [31213, 31215]) {}
/** Room of shop 3, the teahouse. */
export class IndustryScene3 extends createRoomClass(IndustryScene3UI, 3) {}
/** Room of shop 4, the perfumery. */
export class IndustryScene4 extends createRoomClass(IndustryScene4UI, 4) {}
/** Room of shop 5, the patisserie. */
export class IndustryScene5 extends createRoomClass(IndustryScene5UI, 5) {}
/** Room of shop 6, the florist's. */
export class IndustryScene6 extends createRoomClass(IndustryScene6UI, 6) {}
/** Room of shop 7, the bookshop. */
export class IndustryScene7 extends createRoomClass(IndustryScene7UI, 7) {}
export class IndustryScene8 extends createRoomClass(IndustryScene8UI, 8) {}
