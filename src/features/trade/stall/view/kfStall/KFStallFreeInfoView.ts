import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { KFStallFreeInfoViewUI } from '#ui/stall/kfStall/KFStallFreeInfoView';
import { StallPlacesDialog } from './StallPlacesDialog';

/** Night market stall with several places, each open to every player. */
export class KFStallFreeInfoView extends view(KFStallFreeInfoViewUI, eOpenRefId.kfStall, StallPlacesDialog) {}
