import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { BigFourTabUI } from '#ui/bigFour/BigFourTab';

/** Tab of the contests view that leads to the pages where the player exchanges tokens for partners. */
export class BigFourTab extends view(BigFourTabUI, eOpenRefId.bigFour2) {}
