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
/** The seats at the two round tables are reserved for five particular characters. */
export class IndustryScene2 extends interior(IndustryScene2UI, 2, [31213, 31215]) {}
export class IndustryScene3 extends interior(IndustryScene3UI, 3) {}
export class IndustryScene4 extends interior(IndustryScene4UI, 4) {}
export class IndustryScene5 extends interior(IndustryScene5UI, 5) {}
export class IndustryScene6 extends interior(IndustryScene6UI, 6) {}
export class IndustryScene7 extends interior(IndustryScene7UI, 7) {}
export class IndustryScene8 extends interior(IndustryScene8UI, 8) {}
