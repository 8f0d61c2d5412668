import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { KFStallFreeInfoViewUI } from '#ui/stall/kfStall/KFStallFreeInfoView';
import { StallPlaces } from './StallPlaces';

/** Its places are for anybody. */
export class KFStallFreeInfoView extends view(KFStallFreeInfoViewUI, eOpenRefId.kfStall, StallPlaces) {}
