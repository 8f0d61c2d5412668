import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { BigFourPageUI } from '#ui/bigFour/BigFourPage';

/** Holds the exchange of partners. */
export class BigFourPage extends view(BigFourPageUI, eOpenRefId.bigFour2) {}
