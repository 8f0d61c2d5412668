import { catFood } from '../catFood';
import { flowerTable, vaseOfRoses } from '../inside/flowers';
import { catBell, emptyCushion, luckyCat, wishForCat } from '../luckyCats';
import type { Rule } from './request';

/** Cats and flowers in the shops. */
export const guestRules: readonly Rule[] = [
  [/luckyCat\/cat\d$/, ({ number }) => luckyCat(number)],
  [/luckyCat\/cushion\d$/, ({ number }) => emptyCushion(number)],
  [/luckyCat\/wish$/, wishForCat],
  [/\/catFood-\d$/, ({ number }) => catFood(number)],
  [/^ui\/industry\/zcm_02_1$/, catBell],
  [/industryDecorate\/flower_01$/, vaseOfRoses],
  [/industry\/flowerTable$/, flowerTable],
];
