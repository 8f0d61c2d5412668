import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumber } from '#data/ref/constants';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ActivityDialogUI } from '#ui/marketing/ActivityDialog';
import { MarketingActivityOrderRefMgr } from '../MarketingRefs';
import { CELEBRATION_COST, celebrationPayRange } from '../MarketingRules';

const { MARKETING_POINT } = eCURRENCY_INITIAL_TYPE;

/** Dialog that starts a celebration, which turns marketing points into money. */
export class ActivityDialog extends view(ActivityDialogUI, eOpenRefId.marketing) {
  /** Refreshes the dialog when the player's marketing points or VIP level change. */
  protected override listens(): EventHandlers {
    return onAny([CmdCode.ItemBc, CmdCode.PlayerBc], this.updateUI);
  }

  protected override updateUI(): void {
    const { labActivityNum, btnActivity, imgRedPoint, uiScore1, uiScore2 } = this.ui;
    const points = ItemUtils.getResItemNum(MARKETING_POINT);
    const rows = MarketingActivityOrderRefMgr.it.getAllRefs();
    const [least, most] = celebrationPayRange(
      rows,
      GlobalData.player.vipLevel,
      FightUtil.getBuildingTotalDollarProfit(),
    );
    labActivityNum.text = `${MathUtil.brief(points)}/${getConstantRefNumber('maxMarketingPoint')}`;
    uiScore1.show(least);
    uiScore2.show(most);
    imgRedPoint.visible = points >= CELEBRATION_COST;
    btnActivity.gray = points < CELEBRATION_COST;
    btnActivity.clickHandler = () => this.celebrate(points);
  }

  private celebrate(points: number): void {
    if (!OpenMgr.checkTipsOpen(eOpenRefId.marketing)) return;
    if (points >= CELEBRATION_COST) void submit(this.ui.btnActivity, () => BuildingProxy.re.sendStartActivity());
    else {
      gameHooks.showTips(Language.p269);
      UIHelper.showItemGetWay(new ItemVO(MARKETING_POINT, CELEBRATION_COST), ActivityDialog.NAME);
    }
  }
}
