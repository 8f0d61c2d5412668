import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { PointerEvent } from '#engine/Stage';
import { ActivityProxy } from '#features/payments/monthCard/ActivityProxy';
import { MonthlyCardRefMgr } from '#features/payments/monthCard/MonthCardRefs';
import { cardStoryEffect } from '#features/payments/monthCard/MonthCardRules';
import { eMonthCardType } from '#framework/enums/activities';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { submit } from '#kit/view/tap';
import { MainlineMonthCardItemUI } from '#ui/mainline/item/MainlineMonthCardItem';

const SAVES = '#ff367a';
const EARNS = '#108700';

/** Shows how a monthly card helps in the story, and how much money the player can claim after buying the card. */
export class MainlineMonthCardItem extends MainlineMonthCardItemUI {
  setData(type: eMonthCardType.silver | eMonthCardType.gold): void {
    const { btnGo } = this;
    const { refId, name, icon, effect } = MonthlyCardRefMgr.it.getMonthlyCardRefById(type)!;
    const { j14, j15, j16, j17 } = Language.Lang;
    const { savedForYou, takeSaved } = Language;
    const isSilver = type === eMonthCardType.silver;
    const percent = cardStoryEffect({ effect }) / 100;
    this.card.show(refId, name, '');
    this.lbWhat.text = isSilver ? j14 : j15;
    this.lbEffect.text = `${isSilver ? '' : '+'}${percent}%`;
    this.lbEffect.color = isSilver ? SAVES : EARNS;

    const record = ActivityProxy.re.getMonthCard(refId);
    const [earned] = ItemUtils.server2itemList(record?.culReward ?? []);
    const canTake = record?.canTakeCulReward === true;
    const isIdle = !ActivityProxy.re.isMonthCardEnable(refId) || canTake;
    this.imgEarned.skin = earned?.getItemIcon() ?? PathUtil.getItem(icon);
    this.lbEarned.text = MathUtil.brief(earned?.count ?? 0);
    this.lbTips.text = canTake ? takeSaved : savedForYou;
    for (const part of [this.boxEarned, this.lbTips, btnGo]) part.visible = isIdle;
    this.lbActive.visible = !isIdle;
    btnGo.skin = `ui/kit/${canTake ? 'smallGold' : 'smallCoral'}.png`;
    btnGo.label = canTake ? j17 : j16;
    RPMgr.setIcon(canTake, btnGo);
    btnGo.clickHandler = (tap: PointerEvent) => {
      if (canTake) void submit(btnGo, () => ActivityProxy.re.sendMonthlyCardMainlineCulReward(refId));
      else GetWayMgr.it.pushMediatorOfId(eGetWayType.Monthly_Card, ['MainlineMonthCardDialog', isSilver ? 0 : 1], tap);
    };
  }
}
