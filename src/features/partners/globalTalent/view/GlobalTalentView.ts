import { GlobalData } from '#data/player/GlobalData';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { Spot } from '#kit/cell/Spot';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GlobalTalentViewUI } from '#ui/globalTalent/GlobalTalentView';
import { type GlobalTalentCityRef, GlobalTalentCityRefMgr } from '../GlobalTalentRefs';
import { RPGlobalTalentPath } from '../RPGlobalTalentPath';
import { btnBuyClickHandler } from './gifts';

/** Names the player level that unlocks a city. Empty if the city is already unlocked. */
const lockReason = ({ unlockLevelRefId }: GlobalTalentCityRef): string =>
  GlobalData.player.level >= unlockLevelRefId ? '' : StringUtil.format(Language.p47, unlockLevelRefId);

/** Overview of the four cities where the player makes friends and gives them gifts. */
export class GlobalTalentView extends view(GlobalTalentViewUI, eOpenRefId.globalTalent) {
  protected override listens(): EventHandlers {
    const { GlobalTalentCityList, GlobalTalentUnlockBc, GlobalTalentOpera, LevelUpBc } = CmdCode;
    return onAny([GlobalTalentCityList, GlobalTalentUnlockBc, GlobalTalentOpera, LevelUpBc], this.updateUI);
  }

  private get cities(): readonly (readonly [box: Spot, city: GlobalTalentCityRef])[] {
    const { boxCity1, boxCity2, boxCity3, boxCity4 } = this.ui;
    const boxes = [boxCity1, boxCity2, boxCity3, boxCity4];
    return GlobalTalentCityRefMgr.it.getRefs().flatMap((city, i) => (boxes[i] ? [[boxes[i], city] as const] : []));
  }

  protected override onInitUI(): void {
    const { btnFollow, btnAdd } = this.ui;
    for (const [box, city] of this.cities) {
      box.leadTo({
        enter: () => pushView(box, 'GlobalTalentCityView', city.refId),
        closed: () => lockReason(city),
        badge: RPGlobalTalentPath.cityPath(city.refId),
      });
    }
    btnFollow.on('click', this, () => pushView(btnFollow, 'GlobalTalentFollowDialog'));
    btnAdd.on('click', this, btnBuyClickHandler);
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid111, this.ui.boxCity4);
  }

  protected override updateUI(): void {
    for (const [box, city] of this.cities) {
      box.lbSpot.text = city.name;
      box.refresh();
    }
  }
}
