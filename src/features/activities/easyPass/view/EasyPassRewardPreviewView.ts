import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { CmdEnumActivityType } from '#protocol/net';
import { EasyPassRewardPreviewViewUI } from '#ui/easyPass/EasyPassRewardPreviewView';
import { EasyPassProxy } from '../EasyPassProxy';
import { previewRewards } from './previewRewards';

/** Lists the rewards of all levels of the season pass. */
export class EasyPassRewardPreviewView extends view(EasyPassRewardPreviewViewUI, eOpenRefId.easyPass) {
  protected override onInitUI(): void {
    bindActivity(this, CmdEnumActivityType.EasyPassActivity);
    const rows = EasyPassProxy.re.getRewardRefs();
    this.ui.list.array = previewRewards(rows.flatMap(({ baseReward, advancedReward }) => [baseReward, advancedReward]));
  }
}
