import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { showCentred } from '#kit/list/fitList';
import type { CmdItemVO } from '#protocol/net';
import { MainlineDispatchResultViewUI } from '#ui/mainline/MainlineDispatchResultView';
import { StageEventRefMgr } from '../MainlineRefs';
import { MainlineCountdownView } from './MainlineCountdownView';

const A_ROW = 4;

/** Result of an errand, with the rewards if it succeeded. */
export class MainlineDispatchResultView extends view(
  MainlineDispatchResultViewUI,
  eOpenRefId.main,
  MainlineCountdownView,
)<readonly [eventId: number, success: boolean, rewards: readonly CmdItemVO[], closed: () => void]> {
  protected override updateUI(): void {
    const { imgResult, lbText, box, listItem } = this.ui;
    const [eventId, success, rewards, closed] = this.args;
    const row = StageEventRefMgr.it.getStageEventRefById(eventId);
    this.closed = closed;
    imgResult.skin = `ui/mainline/map/fontui_thread_img_${success ? 'success' : 'fail'}.png`;
    lbText.text = (success ? row?.successText : row?.loseText) ?? '';
    box.visible = rewards.length > 0;
    showCentred(listItem, ItemUtils.server2itemList(rewards), A_ROW);
    if (GlobalData.player.autoForward) this.setCloseTime();
  }
}
