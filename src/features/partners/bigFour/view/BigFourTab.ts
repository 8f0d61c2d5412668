import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { BigFourTabUI } from '#ui/bigFour/BigFourTab';

/** Exchange of tokens for partners, as a tab of the contests view. */
export class BigFourTab extends view(BigFourTabUI, eOpenRefId.bigFour2) {}
